using Engine;

/// <summary>
/// A player's sounds of running, dodging and dying, for other rooms. Those of the game are in the player's states.
/// </summary>
[Data]
public class PlayerAudioInfo
{
    public AudioInfo[] runAudioInfos = [];
    public AudioInfo[] dodgeAudioInfos = [];
    public AudioInfo[] deadAudioInfos = [];
}
