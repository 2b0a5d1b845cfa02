/*
 * Checks which fighters of a room a CharacterFilter or a CharacterHPFilter picks for an owner, and
 * in what order. The constructor fills the room with four fighters, and the expected strings rest
 * on their places, HP and factions. Filter configures a fresh CharacterFilter and runs it from the
 * owner's transform; Names joins what is found into one string, so an assertion checks membership
 * and order together.
 */
using Engine;

/// <summary>Filters that choose among the fighters of a room.</summary>
public class CharacterFilterTests : WorldTest
{
    private readonly FightableCharacter owner;

    /// <summary>The owner stands at 0; A, B and C follow at 1, 2 and 3.</summary>
    public CharacterFilterTests()
    {
        QuietRoom.Make();
        owner = Add("Owner", hp: 7, faction: 1);
        Add("A", hp: 5, faction: 1);
        Add("B", hp: 9, faction: 2);
        Add("C", hp: 9, faction: 2);
    }

    private static FightableCharacter Add(string name, int hp, int faction)
    {
        var figure = new SceneObject(name);
        // Place and network ID come from the number of fighters already in the room, so both are
        // read before AddCharacter: the owner gets x 0 and ID 1, C gets x 3 and ID 4.
        figure.Transform.Position = new(RoomStatic.GetFightableCharacters().Count, 0f, 0f);
        var fighter = figure.AddComponent<FightableCharacter>();
        (fighter.maxHP, fighter.curHP, fighter.faction) = (10, hp, faction);
        fighter.networkID = RoomStatic.GetFightableCharacters().Count + 1;
        RoomStatic.AddCharacter(fighter);
        return fighter;
    }

    /// <summary>
    /// A null result throws here, so it cannot pass for an empty selection.
    /// </summary>
    private static string Names(IEnumerable<FightableCharacter>? found) =>
        string.Join(' ', found!.Select(static fighter => fighter.SceneObject.Name));

    private string Filter(Action<CharacterFilter> set)
    {
        var filter = new CharacterFilter();
        set(filter);
        return Names(filter.DoFilter(owner.Transform));
    }

    [Fact]
    public void Filters_that_are_off_leave_everybody()
    {
        Assert.Equal("Owner A B C", Filter(static _ => { }));
        // An origin that is no fighter gives null, not an empty list.
        Assert.Null(new CharacterFilter().DoFilter(new SceneObject("Stone").Transform));
    }

    [Theory]
    [InlineData(TargetTypeFilter.TargetType.Friend, "Owner A")]
    [InlineData(TargetTypeFilter.TargetType.Opponent, "B C")]
    [InlineData(TargetTypeFilter.TargetType.Self, "Owner")]
    public void Sides_count_first(TargetTypeFilter.TargetType type, string left) =>
        Assert.Equal(
            left,
            Filter(filter => (filter.targetTypeFilter.enable, filter.targetTypeFilter.targetType) = (true, type))
        );

    /// <summary>
    /// Distances 1 to 2 admit A and B, bounds included; a share of at most 0.7 admits Owner (7 of
    /// 10) and A (5 of 10). Only A passes both.
    /// </summary>
    [Theory]
    [InlineData(CharacterFilter.FilterCombinMode.All, "A")]
    [InlineData(CharacterFilter.FilterCombinMode.Any, "A B Owner")]
    public void All_filters_decide_or_one_of_them(CharacterFilter.FilterCombinMode mode, string left) =>
        Assert.Equal(
            left,
            Filter(filter =>
            {
                filter.combinMode = mode;
                (filter.distanceFilter.enable, filter.hPFilter.enable) = (true, true);
                (filter.distanceFilter.enableMin, filter.distanceFilter.minValue) = (true, 1);
                (filter.distanceFilter.enableMax, filter.distanceFilter.maxValue) = (true, 2);
                (filter.hPFilter.enableMax, filter.hPFilter.maxValue) = (true, 0.7);
            })
        );

    [Theory]
    [InlineData(SortMode.None, "Owner")]
    [InlineData(SortMode.Min, "A")]
    [InlineData(SortMode.Max, "C")] // Of the two best the second.
    public void One_target_is_the_first_in_order(SortMode mode, string left) =>
        Assert.Equal(
            left,
            Filter(filter =>
            {
                // The HP filter serves as the sort key alone and is not enabled, so it orders the
                // fighters but drops nobody.
                filter.sortFilter = filter.hPFilter;
                (filter.sortMode, filter.targetCount) = (mode, 1);
            })
        );

    /// <summary>
    /// All four have more than 0.4 of their HP, so side, radius and the two places decide. Radius 0
    /// sets no limit, while 0.5 reaches only the owner itself. Friend has two candidates for two
    /// places and is expected in the order of the room, not of HP.
    /// </summary>
    [Theory]
    [InlineData(CharacterHPFilter.TargetType.None, 0f, "")]
    [InlineData(CharacterHPFilter.TargetType.Any, 0f, "A Owner")]
    [InlineData(CharacterHPFilter.TargetType.Any, 0.5f, "Owner")]
    [InlineData(CharacterHPFilter.TargetType.Opponent, 0f, "B C")]
    [InlineData(CharacterHPFilter.TargetType.Friend, 0f, "Owner A")]
    public void The_weakest_are_chosen_by_side_and_distance(
        CharacterHPFilter.TargetType type,
        float radius,
        string left
    )
    {
        var filter = new CharacterHPFilter
        {
            targetType = type,
            searchRadius = radius,
            targetCount = 2,
            filterMode = CharacterHPFilter.FilterMode.Min,
            compareConditions =
            [
                new()
                {
                    mode = CharacterHPFilter.CompareMode.GreaterThan,
                    value = 0.4f,
                    valueAsPercentage = true,
                },
            ],
        };
        Assert.Equal(left, Names(filter.DoFilter(owner.Transform)));
    }
}
