using Engine;
using Lockstep.Math;

/// <summary>Looks for a target, and holds while its distance meets the comparison.</summary>
public partial class DistanceToTargetTrigger : BaseTrigger
{
    public enum TargetType
    {
        Opponent,
        Friend,

        /// <summary>Where the character's life began.</summary>
        BornPos,
        RealPlayer,

        /// <summary>The end of a line of waypoints, which is never found.</summary>
        MoveLineEndPoint,
        Food,
        Monster,
    }

    public enum CompareMode
    {
        Equal,
        LessThan,
        GreaterThan,
        LessThanOrEqual,
        GreaterThanOrEqual,
        BetweenInclusive,
        BetweenExclusive,
    }

    /// <summary>Which of several targets counts.</summary>
    public enum CheckMode
    {
        Closest,

        /// <summary>The last one whose distance suits; of foods the first one.</summary>
        Any,

        /// <summary>The last one, if all their distances suit.</summary>
        All,
        Farthest,
    }

    private LFloat sqrDistance;
    private LFloat sqrMaxDistance;

    public TargetType targetType;
    public CompareMode compareMode;
    public CheckMode checkMode;
    public LFloat distance;

    /// <summary>The upper bound of the distance for the two <c>Between</c> modes.</summary>
    public LFloat maxDistance;

    [Unread]
    public int moveLineID;

    /// <summary>The kind of food to look for. <see cref="CheckMode.Closest"/> takes any kind.</summary>
    public EFoodType findFoodType;

    /// <summary>The character who looks for targets.</summary>
    public FightableCharacter? characer { get; private set; }

    /// <summary>The target that the last look found.</summary>
    public GameplayObject? compareTarget { get; private set; }

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        sqrDistance = distance * distance;
        sqrMaxDistance = maxDistance * maxDistance;
        characer ??= machine.GetComponent<FightableCharacter>();
    }

    public override bool Evaluate(Vantrels machine)
    {
        if (characer == null)
            return false;
        if (targetType == TargetType.BornPos)
            return Compare(characer.initialPosition);
        compareTarget = GetTarget(machine);
        if (compareTarget == null || !Compare(compareTarget.transform3D.position))
            return false;
        TrySetCharacterTarget();
        return true;
    }

    /// <summary>Locks the found character as the opponent to fight, even if it is a friend.</summary>
    protected virtual void TrySetCharacterTarget()
    {
        if (compareTarget is FightableCharacter found)
            characer!.SetLockedOppponent(found);
    }

    private bool Compare(LVector3 place)
    {
        LFloat square = (characer!.transform3D.position - place).sqrMagnitude;
        return compareMode switch
        {
            CompareMode.Equal => square == sqrDistance,
            CompareMode.LessThan => square < sqrDistance,
            CompareMode.GreaterThan => square > sqrDistance,
            CompareMode.LessThanOrEqual => square <= sqrDistance,
            CompareMode.GreaterThanOrEqual => square >= sqrDistance,
            CompareMode.BetweenInclusive => square >= sqrDistance && square <= sqrMaxDistance,
            CompareMode.BetweenExclusive => square > sqrDistance && square < sqrMaxDistance,
            _ => false,
        };
    }
}
