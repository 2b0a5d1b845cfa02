using Engine;

/// <summary>
/// Renders another camera's view with a replacement shader, and only objects whose shaders have the same "RenderType"
/// tag.
/// </summary>
internal sealed class SelectiveCamera(string name) : SideCamera(name)
{
    private const string Tag = "RenderType";

    /// <summary>Returns whether anything was drawn.</summary>
    /// <param name="picture">The viewer's picture. Its depth hides objects here as well.</param>
    public bool Render(Camera viewer, RenderTarget picture, Shader shader, LayerMask layers, RenderTarget target)
    {
        viewer.World.Graphics.CopyDepth(picture, target);
        Camera camera = Follow(viewer, target, layers);
        camera.Clear = CameraClear.Nothing;
        (camera.ReplacementShader, camera.ReplacementTag) = (shader, Tag);
        return camera.Render();
    }
}
