using Engine;

/// <summary>
/// Chooses among all fighting characters in the room by their HP. For other rooms; the game itself calls
/// <see cref="Targeting"/>.
/// </summary>
[Data]
public class CharacterHPFilter
{
    public enum TargetType
    {
        None,
        Friend,
        Opponent,
        Any,
    }

    public enum FilterMode
    {
        All,
        Random,
        Min,
        Max,
    }

    public enum CompareMode
    {
        Equal,
        LessThan,
        GreaterThan,
        LessThanOrEqual,
        GreaterThanOrEqual,
    }

    /// <summary>A bound for a candidate's HP.</summary>
    [Data]
    public class CompareCondition
    {
        public CompareMode mode;
        public float value;

        /// <summary>The value is a fraction of the maximum HP.</summary>
        public bool valueAsPercentage;
    }

    private FightableCharacter? fightableCharacter;

    /// <summary>How far the filter looks; 0 for any distance.</summary>
    public float searchRadius;

    /// <summary>How many characters are chosen; 0 for all.</summary>
    public int targetCount;
    public TargetType targetType;
    public CompareCondition[] compareConditions = [];

    /// <summary>Which characters stay in the list if there are too many.</summary>
    public FilterMode filterMode;

    /// <summary>Null for an owner that can't fight.</summary>
    public List<FightableCharacter>? DoFilter(Transform transform)
    {
        fightableCharacter ??= transform.GetComponent<FightableCharacter>();
        if (fightableCharacter == null)
            return null;
        List<FightableCharacter> found = RoomStatic
            .GetFightableCharacters()
            .FindAll(candidate => IsValid(transform, candidate));
        Select(found);
        return found;
    }

    public bool IsValid(Transform transform, FightableCharacter candidate) =>
        candidate.IsValid()
        && IsInReach(transform, candidate)
        && IsOnRightSide(fightableCharacter!.faction, candidate.faction)
        && Array.TrueForAll(compareConditions, condition => CheckCompareCondition(candidate, condition));

    public bool CheckCompareCondition(FightableCharacter candidate, CompareCondition condition)
    {
        float hp = condition.valueAsPercentage ? candidate.GetHpRatio() : candidate.curHP;
        return condition.mode switch
        {
            CompareMode.Equal => hp == condition.value,
            CompareMode.LessThan => hp < condition.value,
            CompareMode.GreaterThan => hp > condition.value,
            CompareMode.LessThanOrEqual => hp <= condition.value,
            CompareMode.GreaterThanOrEqual => hp >= condition.value,
            _ => false,
        };
    }

    /// <summary>Shortens a list to as many as are wanted.</summary>
    public void Select(List<FightableCharacter> list)
    {
        if (targetCount <= 0 || targetCount >= list.Count)
            return;
        Comparison<FightableCharacter>? comparison = filterMode switch
        {
            FilterMode.Random => static (_, _) => SimulationRandom.Range(0, 2),
            FilterMode.Min => static (a, b) => a.curHP <= b.curHP ? -1 : 1,
            FilterMode.Max => static (a, b) => a.curHP <= b.curHP ? 1 : -1,
            _ => null,
        };
        if (comparison != null)
            Lists.BubbleSort(list, comparison);
        list.RemoveRange(targetCount, list.Count - targetCount);
    }

    private bool IsInReach(Transform transform, FightableCharacter candidate) =>
        searchRadius == 0f
        || Targeting.DistanceToBody(SimulatedPlace.Of(transform).Position, candidate) <= searchRadius;

    private bool IsOnRightSide(int own, int other) =>
        own != 0
        && other != 0
        && (targetType == TargetType.Any || targetType == (own == other ? TargetType.Friend : TargetType.Opponent));
}
