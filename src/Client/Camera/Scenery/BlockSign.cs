/*
 * Writes the scene time to the renderer's first shared material at each enabling, so signs that
 * share this material restart together. Without a renderer or material it only logs a warning.
 */
using Engine;

/// <summary>Restarts the animation of a sign's shader whenever the sign appears.</summary>
public class BlockSign : Component
{
    private Material? mat;

    protected override void OnCreated()
    {
        if (GetComponent<Renderer>() is not { } renderer)
            Log.Warning($"{UIUtils.GetFullPath(SceneObject)}: have no render");
        else if ((mat = renderer.SharedMaterials.FirstOrDefault()) == null)
            Log.Warning($"{UIUtils.GetFullPath(SceneObject)}: have no Material");
    }

    protected override void OnEnabled() => mat?.SetFloat("_StartTime", World.SceneTime);
}
