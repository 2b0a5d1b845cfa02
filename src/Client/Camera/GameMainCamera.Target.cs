using Engine;

// A still image of the battle, such as for the background of a panel.
public partial class GameMainCamera
{
    private RenderTarget? targetTex;
    private bool targetTexChanged;

    /// <summary>In frames.</summary>
    private int targetTexDelay;

    /// <summary>Renders one frame to a texture and stops the camera; null restarts it on the screen.</summary>
    public void SetRenderTarget(RenderTarget? tex)
    {
        if (camera is not { } shown)
            return;
        targetTex = tex;
        targetTexChanged = true;
        if (tex == null)
        {
            targetTexDelay = 0;
            ApplyRenderTarget();
            return;
        }
        targetTexDelay = 1;
        shown.Target = tex;
        shown.Render();
        shown.Target = null;
    }

    /// <summary>A picture of one battle doesn't stop the camera of the next.</summary>
    private void ForgetRenderTarget() => (targetTex, targetTexChanged, targetTexDelay) = (null, false, 0);

    private void ApplyRenderTarget()
    {
        if (!targetTexChanged || camera is not { } shown)
            return;
        if (targetTexDelay-- >= 1)
            return;
        shown.Target = targetTex;
        shown.Enabled = targetTex == null;
        targetTexChanged = false;
        targetTex = null;
    }
}
