using Engine;

/// <summary>
/// Chooses among all fighting characters in the room: first by side, then by status effects, distance and HP. For other
/// rooms; the game itself calls <see cref="Targeting"/>.
/// </summary>
[Data]
public class CharacterFilter
{
    public enum FilterCombinMode
    {
        All,

        /// <summary>One of the combined filters is enough.</summary>
        Any,
    }

    private readonly List<FightableCharacter> characters = [];
    private FightableCharacter? fightableCharacter;

    public FactionFilter factionFilter = new();
    public TargetTypeFilter targetTypeFilter = new();
    public StatusFilter statusFilter = new();
    public DistanceFilter distanceFilter = new();
    public HPFilter hPFilter = new();
    public FilterCombinMode combinMode;
    public SortMode sortMode;

    /// <summary>How many characters are chosen; 0 for all.</summary>
    public uint targetCount;

    private CharacterBaseFilter[] baseFilters => [factionFilter, targetTypeFilter];

    private CharacterBaseFilter[] combinedFilters => [statusFilter, distanceFilter, hPFilter];

    /// <summary>The filter by whose values candidates are sorted.</summary>
    [NotData]
    public RangeFilter? sortFilter
    {
        get => combinedFilters.OfType<RangeFilter>().FirstOrDefault(static filter => filter.useToSort);
        set
        {
            foreach (RangeFilter filter in combinedFilters.OfType<RangeFilter>())
                filter.useToSort = filter == value;
        }
    }

    /// <summary>Null for an owner that can't fight. The next call refills the same list.</summary>
    public List<FightableCharacter>? DoFilter(Transform transform)
    {
        fightableCharacter ??= transform.GetComponent<FightableCharacter>();
        if (fightableCharacter is not { } owner)
            return null;
        characters.Clear();
        characters.AddRange(RoomStatic.GetFightableCharacters().Where(static candidate => candidate.IsValid()));
        FilterByAll(owner, baseFilters);
        if (combinMode == FilterCombinMode.All)
            FilterByAll(owner, combinedFilters);
        else if (combinMode == FilterCombinMode.Any)
            FilterByAny(owner, combinedFilters);
        if (targetCount > 0 && targetCount < characters.Count)
            KeepFirst(owner, (int)targetCount);
        return characters;
    }

    private void FilterByAll(FightableCharacter owner, CharacterBaseFilter[] filters)
    {
        foreach (CharacterBaseFilter filter in filters)
        {
            if (filter.enable)
                filter.DoFilter(owner, characters);
        }
    }

    private void FilterByAny(FightableCharacter owner, CharacterBaseFilter[] filters)
    {
        var accepted = new List<FightableCharacter>();
        foreach (CharacterBaseFilter filter in filters)
        {
            if (!filter.enable)
                continue;
            List<FightableCharacter> left = [.. characters];
            filter.DoFilter(owner, left);
            accepted.AddRange(left);
        }
        if (Array.Exists(filters, static filter => filter.enable))
            Lists.Refill(characters, accepted.Distinct());
    }

    private void KeepFirst(FightableCharacter owner, int count)
    {
        if (sortMode == SortMode.Random)
            Lists.Shuffle(characters);
        else
            sortFilter?.Sort(owner, characters, sortMode, count);
        characters.RemoveRange(count, characters.Count - count);
    }
}
