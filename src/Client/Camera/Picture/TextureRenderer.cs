/*
 * Blits renderTexture over the camera's picture, or the source itself when there is none; without
 * a camera on its object the component disables itself.
 */
using Engine;

/// <summary>Makes its camera show a texture.</summary>
public class TextureRenderer : Component, IImageEffect
{
    [NotData]
    public RenderTarget? renderTexture;

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target) =>
        graphics.Blit(renderTexture.OrNone() ?? source, target);

    protected override void OnCreated()
    {
        if (GetComponent<Camera>() != null)
            return;
        Log.Warning("TargetCamera no Camera compotent");
        Enabled = false;
    }
}
