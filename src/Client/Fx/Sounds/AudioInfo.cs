using Engine;

/// <summary>A sound at a certain moment of a state.</summary>
[Data]
public class AudioInfo : BaseAudioInfo
{
    /// <summary>Counts where <see cref="startTime"/> is 0.</summary>
    public int startFrame;
    public float startTime;

    /// <summary>The sound may outlast the state, if that ends in this frame or later.</summary>
    public bool keepOnEnd;
    public int keepAfterFrame;

    [Unread]
    public bool pauseOnGamePaused;
}
