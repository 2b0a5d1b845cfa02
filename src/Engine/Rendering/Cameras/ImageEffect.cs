namespace Engine;

/// <summary>A component beside a camera that is called before and after each of its pictures.</summary>
public interface ICameraListener
{
    /// <summary>Called before drawing: may set values for this picture, or render other cameras.</summary>
    void OnBeforeRender(Camera camera) { }

    /// <summary>Called after drawing: restores what was set only for this picture.</summary>
    void OnAfterRender(Camera camera) { }
}

/// <summary>A component beside a renderer that is called before a camera draws it.</summary>
public interface IDrawListener
{
    /// <summary>May still move the object, change its materials, or let another camera draw something for it.</summary>
    void OnBeforeDraw(Camera camera);
}

/// <summary>A component beside a camera that changes its finished picture. Several follow each other in component order.</summary>
public interface IImageEffect
{
    /// <summary>Draws the source into the target with <see cref="Graphics.Blit"/>, in passes if needed.</summary>
    void OnImage(Graphics graphics, RenderTarget source, RenderTarget target);

    /// <summary>The effect adds a glow of its own, so the built-in one is left out.</summary>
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
