namespace Engine;

/// <summary>
/// Shows the renderers below it, such as particles or a figure, at its depth among the panel's widgets and within the
/// panel's clip region.
/// </summary>
public sealed class RendererWidget : Widget
{
    private readonly List<Renderer> renderers = [];
    private int seenTreeVersion = -1;
    private DrawSlot slot;

    internal int PlaceInPanel { get; set; }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        foreach (Renderer renderer in renderers)
            renderer.Slot = null;
        seenTreeVersion = -1;
    }

    internal void Place(int firstQueue, ClipRange? clip)
    {
        var wanted = new DrawSlot(firstQueue + PlaceInPanel * Panel.QueueStep, clip);
        if (wanted == slot && seenTreeVersion == Transform.TreeVersion)
            return;
        slot = wanted;
        seenTreeVersion = Transform.TreeVersion;
        renderers.Clear();
        SceneObject.GetComponentsInChildren(renderers, includeInactive: true);
        foreach (Renderer renderer in renderers)
            renderer.Slot = slot;
    }
}
