using Engine;

// A picture of the battle that stays, such as behind a panel.
public partial class GameMainCamera
{
    private RenderTarget? targetTex;
    private bool targetTexChanged;

    /// <summary>In frames.</summary>
    private int targetTexDelay;

    /// <summary>Leaves the camera's last picture there; null brings it back to the screen.</summary>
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
