using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The ball: it rolls, bounces, and counts when it reaches a goal.</summary>
public class KickBall : KickBody
{
    // With a single move per step, a fast ball could pass through a wall.
    private const int MovesPerStep = 2;

    private static readonly LFloat grip = 0.975f;
    private static readonly LFloat bounce = 1.8f;
    private static readonly LFloat topSpeed = 17;

    private LVector3 velocity;

    /// <summary>Raised when the ball touches a goal.</summary>
    public event Action<KickBall, KvColliderProxy>? CameHome;

    /// <summary>The speed that a ball gets when a player runs into it.</summary>
    public LFloat pushSpeed = 7;

    /// <summary>The speed that a ball gets from a pillar.</summary>
    public LFloat pillarSpeed = 13;

    public void Kick(LVector3 way, LFloat speed)
    {
        velocity = way * speed;
        SoundManager.PlayAt(speed > pushSpeed ? "event:/Smash" : "event:/Step", Transform.Position);
    }

    public override void Restart()
    {
        base.Restart();
        transform3D.rotation = LQuaternion.identity;
        velocity = LVector3.zero;
    }

    /// <summary>Puts the ball at a random place near the middle.</summary>
    public void Return()
    {
        LVector3 place = transform3D.position;
        transform3D.position = new(
            SimulationRandom.Range(-3, (LFloat)3),
            place.y,
            SimulationRandom.Range(-5, (LFloat)5)
        );
        velocity = LVector3.zero;
    }

    public override void OnFixedUpdate()
    {
        if (velocity.magnitude > topSpeed)
            velocity.Normalize(topSpeed);
        LVector3 way = velocity * LockstepManager.DeltaTime;
        for (int i = 0; i < MovesPerStep; i++)
            Move(way / MovesPerStep);
        velocity *= grip;
        Roll(way);
    }

    protected override void OnBlocked(LVector3 normal) => Reflect(normal, bounce);

    protected override void OnContact(KvColliderProxy other, ECollisionEvent type)
    {
        if (type == ECollisionEvent.Enter && other.IsTrigger)
            CameHome?.Invoke(this, other);
        if (type == ECollisionEvent.Exit || other.IsTrigger)
            return;
        LVector3 away = Flat(transform3D.position - other.KvTransform.position).normalized;
        if (other.GetComponent<KickBall>() is { } ball)
            Share(ball, away);
        else if (other.GetComponent<Kicker>() != null && LVector3.Dot(velocity, away) < pushSpeed)
            Kick(away, pushSpeed);
        else if (other.Collider is Capsule)
            Kick(away, pillarSpeed);
    }

    /// <summary>Two equal balls exchange their speeds along the line between them.</summary>
    private void Share(KickBall other, LVector3 away)
    {
        LFloat approach = LVector3.Dot(velocity - other.velocity, away);
        if (approach >= 0)
            return;
        velocity -= away * approach;
        other.velocity += away * approach;
    }

    private void Reflect(LVector3 normal, LFloat strength)
    {
        LFloat approach = LVector3.Dot(velocity, normal);
        if (approach < 0)
            velocity -= normal * (approach * strength);
    }

    private void Roll(LVector3 way)
    {
        if (way == LVector3.zero)
            return;
        LVector3 axis = LVector3.Cross(LVector3.up, way).normalized;
        LFloat angle = way.magnitude / Body.radius * LMath.Rad2Deg;
        transform3D.Rotate(axis, angle, TransformSpace.World);
    }
}
