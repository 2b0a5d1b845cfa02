using Engine;
using Lockstep.Collision2D;
using Lockstep.Logic;
using Lockstep.Math;

/// <summary>Lets its object fall as a <see cref="CRigidbody"/>. Its constants are those of all such bodies.</summary>
public class TestRigidbody : Component
{
    public CRigidbody CRigidbody { get; } = new();

    /// <summary>Where the body is.</summary>
    public CTransform2D CTransform2D => CRigidbody.transform2D;

    public LFloat G;
    public LFloat MinSleepSpeed = LFloat.EN2;
    public LFloat FloorFriction = 3;
    public LFloat Mass = LFloat.one;

    /// <summary>Not used, but present in scene data.</summary>
    public LFloat resetYSpd = LFloat.EN2;

    /// <summary>The impulse that <see cref="AddImpulse"/> applies.</summary>
    public LVector3 force;

    public void AddImpulse() => CRigidbody.AddImpulse(force);

    public void ResetSpeed(LFloat ySpeed) => CRigidbody.ResetSpeed(ySpeed);

    protected override void OnStart()
    {
        CTransform2D.Pos3 = Transform.Position.ToLVector3();
        CRigidbody.DoStart();
    }

    protected override void OnFrame()
    {
        CRigidbody.G = G;
        CRigidbody.MinSleepSpeed = MinSleepSpeed;
        CRigidbody.FloorFriction = FloorFriction;
        CRigidbody.Mass = Mass;
        CRigidbody.DoUpdate(World.Clock.Delta.ToLFloat());
        Transform.Position = CTransform2D.Pos3.ToVector3();
    }
}
