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

    /// <summary>Reverses the change at the end.</summary>
    public bool resetOnEnd;
    public SceneObject?[] objects = [];

    protected override void OnActivatedInternal() => objects.SetActive(mode == Mode.Enable);

    protected override void OnFinishedInternal()
    {
        if (resetOnEnd)
            objects.SetActive(mode != Mode.Enable);
    }
}
