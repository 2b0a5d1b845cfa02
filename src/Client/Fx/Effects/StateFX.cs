using Engine;

/// <summary>An effect that starts at a given time in a state.</summary>
[Data]
public class StateFX : BaseFX
{
    /// <summary>Used if <see cref="startTime"/> isn't above 0.</summary>
    public int startFrame;
    public float startTime;

    /// <summary>The effect continues after the state, if that ends at <see cref="keepAfterFrame"/> or later.</summary>
    public bool keepOnEnd;
    public int keepAfterFrame;
}
