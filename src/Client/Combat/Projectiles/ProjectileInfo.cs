using Engine;
using Lockstep.Math;

/// <summary>A projectile that an attack or a status effect launches.</summary>
[Data]
public class ProjectileInfo
{
    public SceneObject? projectile;

    /// <summary>The frame of the animation.</summary>
    public int startFrame;

    /// <summary>Launched <see cref="maxLoopTimes"/> times in all, instead of once.</summary>
    public bool loop;
    public int maxLoopTimes;
    public int loopIntervalFrame;

    internal int LaunchCount => loop ? maxLoopTimes : 1;

    // In the local space of the launch point.
    public LVector3 offset;
    public LVector3 rotation;

    public bool placeOnGround;

    /// <summary>Status effects launch it where the character stands, not at its launch point.</summary>
    public bool generateOnSelfPos;
}
