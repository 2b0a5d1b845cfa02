namespace Engine;

public enum UiEventKind
{
    /// <summary>Touches go to widgets: the areas of panels, the one drawn last first.</summary>
    Panels,

    /// <summary>Touches go to colliders in the scene, the nearest first.</summary>
    World,
}

/// <summary>Lets what a camera shows take touches. Only such cameras show screen panels.</summary>
public sealed class UiCamera : Component
{
    public UiEventKind Kind { get; set; }

    /// <summary>A bit for each layer that takes touches: -1 for all, 0 for none.</summary>
    public int EventMask { get; set; } = -1;

    /// <summary>Laid around the control that the player has reached with the Tab key: a widget whose ties name no target.</summary>
    public SceneObject? SelectionMark { get; set; }

    public Camera? Camera => SceneObject.GetComponent<Camera>();

    protected internal override void OnEnabled() => World.Ui.Add(this);

    protected internal override void OnDisabled() => World.Ui.Remove(this);
}
