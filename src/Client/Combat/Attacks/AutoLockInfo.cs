using Engine;
using Lockstep.Math;

/// <summary>What counts most when an attack chooses its opponent.</summary>
public enum LockingPreference
{
    UseDefault,
    Angle,
    Distance,
}

/// <summary>How an attack chooses the opponent that it turns to.</summary>
[Data]
public class AutoLockInfo
{
    /// <summary>How far to either side an opponent may stand, in degrees.</summary>
    public LFloat lockInAngle;
    public LFloat lockInDistance;
    public LockingPreference lockingPreference;
}
