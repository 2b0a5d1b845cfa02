using Engine;

/// <summary>A sound that starts at a given time in a state.</summary>
[Data]
public class AudioInfo : BaseAudioInfo
{
    /// <summary>Used if <see cref="startTime"/> is 0.</summary>
    public int startFrame;
    public float startTime;

    /// <summary>The sound continues after the state, if that ends at <see cref="keepAfterFrame"/> or later.</summary>
    public bool keepOnEnd;
    public int keepAfterFrame;

    [Unread]
    public bool pauseOnGamePaused;
}
