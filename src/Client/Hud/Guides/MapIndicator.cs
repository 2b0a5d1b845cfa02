using Engine;

/// <summary>Shows an arrow at a character's feet that points to its next fight, while no opponent is near.</summary>
public class MapIndicator : Component
{
    public float visDisToTarget = 10f;
    public float invisDisToTarget = 8f;
    public float invisDisToOpponent = 5f;

    /// <summary>The minimum time in seconds between showing and hiding the arrow.</summary>
    public float visChangeInterval = 2f;

    /// <summary>Keeps the arrow horizontal.</summary>
    public bool ignoreHeight = true;

    private Remembered<FightableCharacter> guided;

    /// <summary>The arrow: the first child.</summary>
    private SceneObject? indicator;
    private Transform? targetPoint;

    /// <summary>The target's character; null if the target is only a place.</summary>
    private Remembered<FightableCharacter> targetCharacter;
    private float nextVisChangeTime;
    private float sqrVisDisToTarget;
    private float sqrInvisDisToTarget;

    public void Setup(FightableCharacter? owner)
    {
        guided = owner;
        nextVisChangeTime = 0f;
    }

    protected override void OnCreated()
    {
        sqrVisDisToTarget = visDisToTarget * visDisToTarget;
        sqrInvisDisToTarget = invisDisToTarget * invisDisToTarget;
        indicator = Transform.ChildCount > 0 ? Transform.GetChild(0).SceneObject : null;
    }

    /// <summary>Runs after the owner has moved, so that the arrow stays at its feet.</summary>
    protected override void OnLateFrame()
    {
        if (guided.OrNone() is not { } owner || !indicator.IsAlive())
            return;
        if (!IsTargetValid())
            SetupTarget();
        bool isWanted = targetPoint.IsAlive() && UpdateIndicator(owner, targetPoint);
        if (isWanted == indicator.ActiveSelf || World.Clock.Time <= nextVisChangeTime)
            return;
        indicator.SetActive(isWanted);
        nextVisChangeTime = World.Clock.Time + visChangeInterval;
    }

    /// <summary>
    /// Only living characters last: other targets are looked up again in each frame, in case one appears.
    /// </summary>
    private bool IsTargetValid() => targetCharacter.OrNone() is { isDead: false, SceneObject.ActiveInHierarchy: true };

    private void SetupTarget()
    {
        targetPoint = Room.current?.GetIndicationPoint();
        targetCharacter = targetPoint?.GetComponent<FightableCharacter>();
    }

    /// <summary>Rotates the arrow; false if it should be hidden.</summary>
    private bool UpdateIndicator(FightableCharacter owner, Transform target)
    {
        Room.StatusData status = RoomStatic.status;
        if (
            !owner.SceneObject.ActiveInHierarchy
            || !status.mapIndicatorEnabled
            || !GameSettings.mapIndicator
            || status.isBattleEnded
        )
            return false;
        Vector3 way = target.Position - owner.Transform.Position;
        Vector3 direction = ignoreHeight ? way.ClearY() : way;
        if (direction == Vector3.Zero)
            direction = owner.Transform.Forward;
        Transform.SetPose(owner.Transform.Position, Quaternion.LookRotation(direction));
        return way.SqrMagnitude >= sqrInvisDisToTarget
            && way.SqrMagnitude >= sqrVisDisToTarget
            && FactionManager.Instance.FindOpponent(owner, invisDisToOpponent, CharacterFindMode.Closest) == null;
    }
}
