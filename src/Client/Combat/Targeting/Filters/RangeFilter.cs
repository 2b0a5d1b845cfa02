using Engine;

/// <summary>Keeps only characters with a value within bounds, and can sort them by it.</summary>
public abstract class RangeFilter : CharacterBaseFilter
{
    public bool useToSort;

    // Both bounds are inclusive.
    public double minValue;
    public double maxValue;
    public bool enableMin;
    public bool enableMax;

    public override void DoFilter(FightableCharacter owner, List<FightableCharacter> list) =>
        list.RemoveAll(candidate => IsValueOutOfRange(GetRangeValue(owner, candidate)));

    public abstract double GetRangeValue(FightableCharacter owner, FightableCharacter candidate);

    public bool IsValueOutOfRange(double value) => enableMin && value < minValue || enableMax && value > maxValue;

    /// <summary>Sorts until the first characters are in place. Equal ones may change their order.</summary>
    public void Sort(FightableCharacter owner, List<FightableCharacter> list, SortMode mode, int count)
    {
        Comparison<FightableCharacter>? comparison = mode switch
        {
            SortMode.Min => (a, b) => IsInOrder(a, b) ? -1 : 1,
            SortMode.Max => (a, b) => IsInOrder(a, b) ? 1 : -1,
            SortMode.Random => static (_, _) => SimulationRandom.Range(0, 2),
            _ => null,
        };
        if (comparison != null)
            Lists.BubbleSort(list, comparison, count);

        bool IsInOrder(FightableCharacter a, FightableCharacter b) =>
            GetRangeValue(owner, a) <= GetRangeValue(owner, b);
    }
}
