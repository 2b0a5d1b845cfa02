using Engine;

/// <summary>An effect at a certain moment of a state.</summary>
[Data]
public class StateFX : BaseFX
{
    /// <summary>Counts where <see cref="startTime"/> isn't above 0.</summary>
    public int startFrame;
    public float startTime;

    /// <summary>The effect may outlast the state, if that ends in this frame or later.</summary>
    public bool keepOnEnd;
    public int keepAfterFrame;
}
