using Lockstep.Math;

/// <summary>The end of a character: it lies there for a while, then its life is over.</summary>
public class DeadStateEx : CharacterBaseState
{
    /// <summary>At least so many seconds; negative for none at all.</summary>
    public LFloat duration;
}
