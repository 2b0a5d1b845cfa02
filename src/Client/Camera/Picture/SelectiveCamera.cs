using Engine;

/// <summary>
/// Looks beside another camera, but sees only things whose shaders bear the tag of a shader that stands in for theirs.
/// </summary>
internal sealed class SelectiveCamera(string name) : SideCamera(name)
{
    private const string Tag = "RenderType";

    /// <summary>Tells whether there was anything to see.</summary>
    /// <param name="picture">The viewer's: what stands before something there hides it here too.</param>
    public bool Render(Camera viewer, RenderTarget picture, Shader shader, LayerMask layers, RenderTarget target)
    {
        viewer.World.Graphics.CopyDepth(picture, target);
        Camera camera = Follow(viewer, target, layers);
        camera.Clear = CameraClear.Nothing;
        (camera.ReplacementShader, camera.ReplacementTag) = (shader, Tag);
        return camera.Render();
    }
}
