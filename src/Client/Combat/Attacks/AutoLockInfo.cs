using Engine;
using Lockstep.Math;

/// <summary>What counts most when an attack chooses its opponent.</summary>
public enum LockingPreference
{
    UseDefault,
    Angle,
    Distance,
}

/// <summary>Whom an attack turns to by itself.</summary>
[Data]
public class AutoLockInfo
{
    /// <summary>How far to either side an opponent may stand, in degrees.</summary>
    public LFloat lockInAngle;
    public LFloat lockInDistance;
    public LockingPreference lockingPreference;
}
