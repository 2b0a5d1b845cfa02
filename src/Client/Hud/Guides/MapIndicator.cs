using Engine;

/// <summary>Shows a character the way to its next fight with an arrow at its feet, as long as none is near.</summary>
public class MapIndicator : Component
{
    public float visDisToTarget = 10f;
    public float invisDisToTarget = 8f;
    public float invisDisToOpponent = 5f;

    /// <summary>Seconds that it stays shown or hidden at least.</summary>
    public float visChangeInterval = 2f;

    /// <summary>The arrow points along the ground.</summary>
    public bool ignoreHeight = true;

    private FightableCharacter? owner;

    /// <summary>The arrow: the first child.</summary>
    private SceneObject? indicator;
    private Transform? targetPoint;

    /// <summary>Who is there, if it is somebody.</summary>
    private FightableCharacter? targetCharacter;
    private float nextVisChangeTime;
    private float sqrVisDisToTarget;
    private float sqrInvisDisToTarget;

    public void Setup(FightableCharacter? owner)
    {
        this.owner = owner;
        nextVisChangeTime = 0f;
    }

    protected override void OnCreated()
    {
        sqrVisDisToTarget = visDisToTarget * visDisToTarget;
        sqrInvisDisToTarget = invisDisToTarget * invisDisToTarget;
        indicator = Transform.ChildCount > 0 ? Transform.GetChild(0).SceneObject : null;
    }

    /// <summary>After its owner has moved, so that it stays at his feet.</summary>
    protected override void OnLateFrame()
    {
        if (!owner.IsAlive() || !indicator.IsAlive())
            return;
        if (!IsTargetValid())
            SetupTarget();
        bool isWanted = targetPoint.IsAlive() && UpdateIndicator(owner, targetPoint);
        if (isWanted == indicator.ActiveSelf || World.Clock.Time <= nextVisChangeTime)
            return;
        indicator.SetActive(isWanted);
        nextVisChangeTime = World.Clock.Time + visChangeInterval;
    }

    /// <summary>Opponents come first: a mere place counts until the next frame, in which one may have appeared.</summary>
    private bool IsTargetValid() =>
        targetCharacter.IsAlive() && !targetCharacter.isDead && targetCharacter.SceneObject.ActiveInHierarchy;

    private void SetupTarget()
    {
        targetPoint = Room.current?.GetIndicationPoint();
        targetCharacter = targetPoint?.GetComponent<FightableCharacter>();
    }

    /// <summary>Turns the arrow; false when it should be hidden.</summary>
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
