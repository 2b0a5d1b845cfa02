namespace Engine;

public enum UiEventKind
{
    /// <summary>Touches go to widgets: the areas of panels, the one drawn last first.</summary>
    Panels,

    /// <summary>Touches go to colliders in the scene, the nearest first.</summary>
    World,
}

/// <summary>Lets the player touch what a camera shows. Only cameras with this component draw screen panels.</summary>
public sealed class UiCamera : Component
{
    public UiEventKind Kind { get; set; }

    /// <summary>The layers that can be touched, one bit for each: -1 for all, 0 for none.</summary>
    public int EventMask { get; set; } = -1;

    /// <summary>The frame around the control selected by keyboard; its anchors need no target.</summary>
    public SceneObject? SelectionMark { get; set; }

    public Camera? Camera => SceneObject.GetComponent<Camera>();

    protected internal override void OnEnabled() => World.Ui.Add(this);

    protected internal override void OnDisabled() => World.Ui.Remove(this);
}
