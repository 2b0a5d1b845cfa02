using Engine;
using Lockstep.Math;

/// <summary>How a character parries, with the effects and sounds for it.</summary>
[Data]
public class ParryData
{
    public enum Target
    {
        Attacker,
        Self,
        Both,
    }

    /// <summary>Degrees, around the front.</summary>
    public LFloat parryAngle = LFloat.f180;

    /// <summary>Who is pushed back. An attacker who isn't doesn't show its effects either.</summary>
    public Target affectedTarget;
    public BaseFX[]? fxOnAttacker;
    public BaseFX[]? fxOnSelf;
    public BaseAudioInfo[]? audioOnAttacker;
    public BaseAudioInfo[]? audioOnSelf;
}
