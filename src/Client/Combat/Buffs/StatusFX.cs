using Engine;

namespace StatusEffectNameSpace;

/// <summary>What shows on a character while a status effect runs.</summary>
[Data]
public class StatusFX : BaseFX
{
    /// <summary>The visual effect stays when the status effect ends.</summary>
    public bool keepOnEnd;
}

/// <summary>What sounds on a character while a status effect runs.</summary>
[Data]
public class StatusAudio : BaseAudioInfo
{
    /// <summary>The sound continues when the status effect ends.</summary>
    public bool keepOnEnd;
}

/// <summary>A visual effect that replaces the usual one on characters of one class.</summary>
[Data]
public class ClassifiedFX
{
    public string fxClass = "";
    public StatusFX fx = new();
}
