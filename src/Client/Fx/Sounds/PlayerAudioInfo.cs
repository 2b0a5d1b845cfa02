using Engine;

/// <summary>What a player sounds like.</summary>
[Data]
public class PlayerAudioInfo
{
    public AudioInfo[] runAudioInfos = [];
    public AudioInfo[] dodgeAudioInfos = [];
    public AudioInfo[] deadAudioInfos = [];
}
