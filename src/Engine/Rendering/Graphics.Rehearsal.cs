namespace Engine;

/// <summary>A component that gives objects other shaders while the game runs.</summary>
public interface IShaderChanger
{
    /// <summary>The renderers that it may change, and the shaders that they get.</summary>
    IEnumerable<(Renderer Renderer, Shader? Shader)> FindLaterShaders();
}

public sealed partial class Graphics
{
    private Renderer[] rehearsed = [];
    private (Renderer Renderer, Shader? Shader)[] restyled = [];
    private bool hasLamps;
    private bool shouldRehearse;
    private bool isWithoutScene;

    /// <summary>
    /// Lets the next frame draw everything that the scenes and the loaded templates contain, scaled to nothing. The back
    /// end then has its shaders, textures and meshes ready before it appears, instead of stopping the picture for them.
    /// </summary>
    public void Rehearse() => shouldRehearse = true;

    private void BeginRehearsal()
    {
        if (!shouldRehearse || Reader == null)
            return;
        shouldRehearse = false;
        DrawWaitingCameras();
        rehearsed = FindAll<Renderer>();
        restyled = [.. FindAll<IShaderChanger>().SelectMany(static changer => changer.FindLaterShaders())];
        hasLamps = FindAll<PointLight>().Length > 0;
    }

    /// <summary>
    /// Draws the sky and the passes of cameras that wait for their turn, such as the winner's. The running ones cover it.
    /// </summary>
    private void DrawWaitingCameras()
    {
        isWithoutScene = true;
        foreach (Camera camera in world.FindAll<Camera>(includeInactive: true))
        {
            if (!camera.IsRunning && camera.Target == null && camera.GetComponent<UiCamera>() == null)
                Draw(camera);
        }
        isWithoutScene = false;
    }

    private void EndRehearsal()
    {
        rehearsed = [];
        restyled = [];
    }

    /// <summary>Adds one piece of each kind to a camera's picture.</summary>
    private void AddRehearsed(CameraView view)
    {
        if (rehearsed.Length == 0)
            return;
        var samples = new SampleList(view.Pieces);
        foreach (Renderer renderer in rehearsed)
        {
            if (IsShown(renderer, view.Camera))
                samples.Add(renderer);
        }
        foreach ((Renderer renderer, Shader? shader) in restyled)
        {
            if (shader.IsAlive() && IsShown(renderer, view.Camera))
                samples.Add(renderer, shader);
        }
        // Shaders for pictures with lamps serve those without them, too.
        if (hasLamps)
            view.Consider(new(view.Eye, Range: 1f, Color.Black, Intensity: 0f, Weight: 0f));
    }

    private T[] FindAll<T>()
        where T : class
    {
        List<T> found = [.. world.FindAll<T>(includeInactive: true)];
        foreach (SceneObject template in world.Templates.Roots)
            template.GetComponentsInChildren(found, includeInactive: true);
        return [.. found];
    }
}
