using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A circle that shrinks, stage by stage; scripts hear who is outside.</summary>
public class SurviveMode : Component
{
    /// <summary>The radius.</summary>
    public LFloat circleLength;

    /// <summary>Seconds between two stages.</summary>
    public LFloat intervalTime = 30;
    public LFloat intervalLength = 30;
    public LFloat speed = 3;
    public SceneObject? circleFX;
    public string centerName = "CenterPos";

    public void OnFixedUpdate() { }
}
