using Engine;

/// <summary>Switches objects on or off.</summary>
public class RoomEnableObjectBehavior : RoomBehaviorRepeatable
{
    public enum Mode
    {
        Enable,
        Disable,
    }

    public Mode mode;

    /// <summary>The end switches them the other way.</summary>
    public bool resetOnEnd;
    public SceneObject?[] objects = [];

    protected override void OnActivatedInternal() => objects.SetActive(mode == Mode.Enable);

    protected override void OnFinishedInternal()
    {
        if (resetOnEnd)
            objects.SetActive(mode != Mode.Enable);
    }
}
