using Engine;

namespace StatusEffectNameSpace;

/// <summary>What shows on a character while a status effect runs.</summary>
[Data]
public class StatusFX : BaseFX
{
    /// <summary>What is shown or heard outlasts the status effect.</summary>
    public bool keepOnEnd;
}

/// <summary>What sounds on a character while a status effect runs.</summary>
[Data]
public class StatusAudio : BaseAudioInfo
{
    /// <summary>What is shown or heard outlasts the status effect.</summary>
    public bool keepOnEnd;
}

/// <summary>What shows on characters of one class instead.</summary>
[Data]
public class ClassifiedFX
{
    public string fxClass = "";
    public StatusFX fx = new();
}
