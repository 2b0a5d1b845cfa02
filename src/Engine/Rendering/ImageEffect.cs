namespace Engine;

/// <summary>A component beside a camera that hears before each of its pictures, to draw what that one needs.</summary>
public interface ICameraListener
{
    void OnBeforeRender(Camera camera);
}

/// <summary>A component beside a camera that changes its finished picture. Several follow each other in component order.</summary>
public interface IImageEffect
{
    /// <summary>Fills the target from the source with <see cref="Graphics.Blit"/>, over other targets if need be.</summary>
    void OnImage(Graphics graphics, RenderTarget source, RenderTarget target);
}

/// <summary>One pass of a material over the camera's picture.</summary>
public sealed class ImageEffect : Component, IImageEffect
{
    public Material? Material { get; set; }
    public int Pass { get; set; }

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target) =>
        graphics.Blit(source, target, Material, Pass);
}
