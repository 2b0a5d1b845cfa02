using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A circle that shrinks in stages. Scripts are notified when players leave or enter it. It only works on the room's own
/// object.
/// </summary>
public class SurviveMode : Component
{
    // The second argument of the event "OnSelfInCircle"; the first is a player's id or 0.
    private const int OutOfCircle = 0;
    private const int BackInCircle = 1;
    private const int StageBegins = 3;

    private const float SmallestScale = 0.1f;

    private readonly HashSet<int> outCirclePlayerIDs = [];
    private SceneObject rootFX = null!;
    private KvTransform? centerPos;
    private LFloat nextLength;

    /// <summary>Simulated seconds since the first step, so that the circle is the same on every client.</summary>
    private LFloat time;
    private LFloat nextTime;

    /// <summary>The current radius. At 0 the circle stops shrinking, and all players are outside.</summary>
    public LFloat circleLength;

    /// <summary>Seconds between two stages.</summary>
    public LFloat intervalTime = 30;

    /// <summary>How much smaller the radius becomes in each stage.</summary>
    public LFloat intervalLength = 30;

    /// <summary>How fast the radius shrinks, in units per second.</summary>
    public LFloat speed = 3;

    /// <summary>The effect that shows the circle, made for a radius of 1.</summary>
    public SceneObject? circleFX;

    /// <summary>The name of the object in the centre, which needs a <see cref="KvTransform"/>.</summary>
    public string centerName = "CenterPos";

    public void OnFixedUpdate()
    {
        ShrinkCircle();
        if (centerPos.IsAlive())
            CheckSurviveMode(centerPos.position);
    }

    public void ShrinkCircle()
    {
        if (circleLength <= LFloat.zero)
            return;
        if (circleLength > nextLength)
        {
            circleLength = LMath.Max(circleLength - speed * LockstepManager.DeltaTime, nextLength);
            ShowRadius(circleLength == LFloat.zero ? SmallestScale : circleLength.ToFloat());
        }
        time += LockstepManager.DeltaTime;
        if (time < nextTime)
            return;
        nextLength = LMath.Max(nextLength - intervalLength, LFloat.zero);
        nextTime += intervalTime;
        Messenger.Broadcast(MessengerEvents.ON_SELF_IN_CIRCLE, 0, StageBegins);
    }

    protected override void OnCreated()
    {
        nextTime = intervalTime;
        nextLength = circleLength;
        rootFX = circleFX.OrNone()?.Copy() ?? new("Circle");
        rootFX.Transform.AttachToParent(Transform);
    }

    protected override void OnStart()
    {
        centerPos = RoomStatic.FindSceneObject(centerName)?.GetComponent<KvTransform>();
        if (centerPos == null)
            return;
        rootFX.Transform.Position = centerPos.position.ToVector3();
        ShowRadius(circleLength.ToFloat());
    }

    private void CheckSurviveMode(LVector3 center)
    {
        foreach (Player player in BaseRoom.current?.GetAllPlayers() ?? [])
        {
            if (!player.IsAlive() || player.isDead || player.playerData.isMonster)
                continue;
            bool isInside =
                circleLength > LFloat.zero
                && (player.transform3D.position - center).sqrMagnitude <= circleLength * circleLength;
            if (isInside ? outCirclePlayerIDs.Remove(player.playerID) : outCirclePlayerIDs.Add(player.playerID))
                Messenger.Broadcast(
                    MessengerEvents.ON_SELF_IN_CIRCLE,
                    player.playerID,
                    isInside ? BackInCircle : OutOfCircle
                );
        }
    }

    private void ShowRadius(float radius) => rootFX.Transform.LocalScale = new(radius, 1f, radius);
}
