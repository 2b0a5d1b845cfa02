/*
 * In each simulation step, OnFixedUpdate turns the held keys into a turn, a move through KickBody
 * and perhaps a kick. OnFrame only shows the result with clips and never changes the simulation.
 * The two share kickLeft, which is both the pause before the next kick and the sign that the
 * kicking clip should play.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The figure that a person steers. It reads only the inputs in the frames.</summary>
public class Kicker : KickBody
{
    private const string KickClip = "Attack1";
    private const float FadeTime = 0.12f;

    /// <summary>The speed, in units a second, at which the running clip looks right.</summary>
    private const float RecordedPace = 4.5f;

    private static readonly LFloat kickTime = 0.4f;

    private ClipPlayer? clips;
    private Footwork? feet;
    /// <summary>
    /// Seconds until the next kick is possible, from kickTime down to zero.
    /// </summary>
    private LFloat kickLeft;

    public LFloat speed = 6;
    public LFloat kickSpeed = 15;
    public LFloat kickReach = 1.9f;

    public InputManager Inputs { get; private set; } = new();

    public LVector3 Facing => transform3D.forward;

    public override void Restart()
    {
        base.Restart();
        transform3D.rotation = LQuaternion.identity;
        kickLeft = 0;
        // A new manager forgets keys held in the last round, so whoever uses Inputs must ask for
        // it again after a restart.
        Inputs = new();
    }

    public override void OnFixedUpdate()
    {
        // Moving comes before kicking, so a kick in the same step uses the new position and
        // direction. The test for zero matters because a zero vector has no direction to look in.
        if (Inputs.IsDirectionArrowDown() && Inputs.MoveDir != LVector3.zero)
        {
            transform3D.LookRotation(Inputs.MoveDir);
            Move(Inputs.MoveDir.normalized * (speed * LockstepManager.DeltaTime));
        }
        // Held at zero from below, or the exact comparison in the next line could miss it. While
        // the key stays down, kicks repeat about every 0.4 seconds.
        kickLeft = LMath.Max(kickLeft - LockstepManager.DeltaTime, LFloat.zero);
        if (kickLeft == 0 && Inputs.IsBattleKeyDown(BattleKeyType.Attack))
            Kick();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        clips = SceneObject.GetComponentInChildren<ClipPlayer>();
        feet = clips == null ? null : new(clips, RecordedPace);
    }

    protected override void OnFrame()
    {
        bool kicks = kickLeft > 0;
        // Comparing with false also skips a figure without clips, where the result is null.
        if (kicks && clips?.IsPlaying(KickClip) == false)
            clips.CrossFade(KickClip, FadeTime);
        // Still called during a kick, but with isShown off, so that the footwork gives way to the
        // kicking clip.
        feet?.Follow(World.Clock.Delta, isShown: !kicks);
    }

    /// <summary>
    /// Nothing to do here: KickBall handles the contact between a ball and a figure.
    /// </summary>
    protected override void OnContact(KvColliderProxy other, ECollisionEvent type) { }

    /// <summary>Kicks every ball that is in reach and in front of the figure.</summary>
    private void Kick()
    {
        kickLeft = kickTime;
        foreach (KvColliderProxy body in KvPhysicsManager.instance.collisionSystem.Colliders)
        {
            LVector3 way = Flat(body.KvTransform.position - transform3D.position);
            // In front means less than 90 degrees to either side; the figure's own body, at
            // distance zero, gives a product of 0 and drops out. Facing counts double in the
            // direction, so a ball almost at the side leaves at about 27 degrees from straight
            // ahead.
            if (way.magnitude < kickReach && LVector3.Dot(way, Facing) > 0)
                body.GetComponent<KickBall>()?.Kick((way.normalized + Facing * 2).normalized, kickSpeed);
        }
    }
}
