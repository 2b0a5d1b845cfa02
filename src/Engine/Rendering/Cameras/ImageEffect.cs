namespace Engine;

/// <summary>A component beside a camera that hears of each of its pictures.</summary>
public interface ICameraListener
{
    /// <summary>The place to set what this picture needs, or to draw it with other cameras.</summary>
    void OnBeforeRender(Camera camera) { }

    /// <summary>The place to set back what was only for this picture.</summary>
    void OnAfterRender(Camera camera) { }
}

/// <summary>A component beside a renderer that hears when a camera is about to draw it.</summary>
public interface IDrawListener
{
    /// <summary>May still move the object, change its materials, or let another camera draw something for it.</summary>
    void OnBeforeDraw(Camera camera);
}

/// <summary>A component beside a camera that changes its finished picture. Several follow each other in component order.</summary>
public interface IImageEffect
{
    /// <summary>Fills the target from the source with <see cref="Graphics.Blit"/>, over other targets if need be.</summary>
    void OnImage(Graphics graphics, RenderTarget source, RenderTarget target);

    /// <summary>Makes bright things glow in its own way, so the picture shall not glow by itself as well.</summary>
    bool BringsGlow => false;
}

/// <summary>One pass of a material over the camera's picture.</summary>
public sealed class ImageEffect : Component, IImageEffect
{
    public Material? Material { get; set; }
    public int Pass { get; set; }

    public void OnImage(Graphics graphics, RenderTarget source, RenderTarget target) =>
        graphics.Blit(source, target, Material, Pass);
}
