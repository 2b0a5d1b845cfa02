using Engine;
using Lockstep.Logic;
using Lockstep.Math;

/// <summary>Lets its object fall as a <see cref="CRigidbody"/>. Its constants are those of all such bodies.</summary>
public class TestRigidbody : Component
{
    private readonly CRigidbody body = new();

    public LFloat G;
    public LFloat MinSleepSpeed = LFloat.EN2;
    public LFloat FloorFriction = 3;
    public LFloat Mass = LFloat.one;

    /// <summary>Not used, but present in scene data.</summary>
    public LFloat resetYSpd = LFloat.EN2;

    /// <summary>The impulse that <see cref="AddImpulse"/> applies.</summary>
    public LVector3 force;

    public void AddImpulse() => body.AddImpulse(force);

    public void ResetSpeed(LFloat ySpeed) => body.ResetSpeed(ySpeed);

    protected override void OnStart()
    {
        body.transform2D.Pos3 = Transform.Position.ToLVector3();
        body.DoStart();
    }

    protected override void OnFrame()
    {
        CRigidbody.G = G;
        CRigidbody.MinSleepSpeed = MinSleepSpeed;
        CRigidbody.FloorFriction = FloorFriction;
        body.Mass = Mass;
        body.DoUpdate(World.Clock.Delta.ToLFloat());
        Transform.Position = body.transform2D.Pos3.ToVector3();
    }
}
