using Engine;

/// <summary>Draws the renderers below its object directly in front of a widget, or directly behind it.</summary>
public class UISpecialEffect : Component
{
    private Renderer[]? renderers;
    private int targetQueue;

    public Widget? refUI;
    public DepthMode depthMode;

    public enum DepthMode
    {
        InFrontOfUI,
        InBackOfUI,
    }

    /// <param name="preview">Whether to change shared materials instead of copies, as an editor does.</param>
    public void UpdateQueue(bool preview)
    {
        if (refUI.OrNone()?.DrawCall is not { } drawCall)
            return;
        int queue = drawCall.RenderQueue + (depthMode == DepthMode.InFrontOfUI ? 1 : -1);
        if (queue == targetQueue)
            return;
        targetQueue = queue;
        renderers ??= SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true);
        foreach (Renderer renderer in renderers)
        {
            if (!renderer.IsAlive())
                continue;
            foreach (Material? material in preview ? renderer.SharedMaterials : renderer.Materials)
                material.OrNone()?.RenderQueue = queue;
        }
    }

    protected override void OnLateFrame() => UpdateQueue(preview: false);
}
