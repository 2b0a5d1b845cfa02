using Engine;

/// <summary>A player's sounds.</summary>
[Data]
public class PlayerAudioInfo
{
    public AudioInfo[] runAudioInfos = [];
    public AudioInfo[] dodgeAudioInfos = [];
    public AudioInfo[] deadAudioInfos = [];
}
