namespace StatusEffectNameSpace;

public partial class StatusEffect
{
    public bool DecreaseAccumulationAvailable() => accumulateDurationType == AccumulateDurationType.UseSelfDuration;

    /// <summary>Takes one off the count, unless only the first stack is left.</summary>
    public void AccumulationDecrease(InnerData data) { }

    /// <summary>Takes a stack out.</summary>
    public void DeclineAccumulation(InnerData data) { }

    /// <summary>Of equal ones the later.</summary>
    public InnerData? GetMinRemainDurationInnerData() => null;

    /// <inheritdoc cref="GetMinRemainDurationInnerData"/>
    public InnerData? GetMinDurationInnerData() => null;
}
