/*
 * Keeps the stacks of one effect and works out the time that is left. OnStart puts in the first
 * stack, and Merge adds others through Accumulate and then aligns their times. OnUpdate ages them
 * in UpdateStacks before it updates the logics, and OnFinish empties the list.
 */
using Lockstep;
using Lockstep.Math;

namespace StatusEffectNameSpace;

// An effect that accumulates has several stacks, each with a time of its own.
public partial class StatusEffect
{
    /// <summary>The oldest comes first.</summary>
    private readonly List<InnerData> innerDataList = [];

    public bool DecreaseAccumulationAvailable() => accumulateDurationType == AccumulateDurationType.UseSelfDuration;

    /// <summary>Takes one off the count, unless only the first stack is left.</summary>
    public void AccumulationDecrease(InnerData data)
    {
        // The count leaves out the first stack. With three stacks it goes from 2 to 1 to 0, and
        // the last one to end takes nothing from the logics, which keep their basic share.
        if (accumulatedTimes < 1)
            return;
        OnAccumulationDecrease(data);
        foreach (BaseSubLogic logic in subLogics)
            logic.OnAccumulationDecrease(data);
    }

    /// <summary>Takes one stack out of the effect.</summary>
    public void DeclineAccumulation(InnerData data)
    {
        // With the other duration types the count stays as it is until the next start.
        if (DecreaseAccumulationAvailable())
            AccumulationDecrease(data);
        innerDataList.Remove(data);
    }

    /// <summary>The stack that ends first; of equal ones the later.</summary>
    public InnerData? GetMinRemainDurationInnerData() => FindLeast(static stack => stack.remainDuration);

    /// <inheritdoc cref="GetMinRemainDurationInnerData"/>
    public InnerData? GetMinDurationInnerData() => FindLeast(static stack => stack.duration);

    private InnerData? FindLeast(Func<InnerData, LFloat> timeOf)
    {
        InnerData? least = null;
        foreach (InnerData stack in innerDataList)
        {
            if (least == null || timeOf(stack) <= timeOf(least))
                least = stack;
        }
        return least;
    }

    private InnerData AddInnerData()
    {
        // The stack keeps its row, so a logic can later subtract the share it added, even if
        // effectData holds another row by then.
        var stack = new InnerData
        {
            lifecycle = lifecycle,
            effectData = effectData,
            owner = this,
        };
        ResetTime(stack);
        innerDataList.Add(stack);
        return stack;
    }

    private void ResetTime(InnerData stack) => stack.duration = stack.remainDuration = GetAdjustedDuration(this);

    private void Accumulate()
    {
        InnerData stack = AddInnerData();
        OnAccumulate(stack);
        foreach (BaseSubLogic logic in subLogics)
            logic.OnAccumulate(stack);
    }

    /// <summary>
    /// Runs even when the limit let no stack join, so UseLastDuration still renews all times. With
    /// UseFirstDuration, stacks with 2 and 5 seconds left both get 2.
    /// </summary>
    private void AlignTimes()
    {
        switch (accumulateDurationType)
        {
            case AccumulateDurationType.UseFirstDuration when GetMinRemainDurationInnerData() is { } first:
                LFloat shortest = first.remainDuration;
                innerDataList.ForEach(stack => stack.remainDuration = shortest);
                break;
            case AccumulateDurationType.UseLastDuration:
                innerDataList.ForEach(ResetTime);
                break;
        }
    }

    /// <summary>True while any stack is left.</summary>
    private bool UpdateStacks()
    {
        remainDuration = maxDuration = LFloat.zero;
        // The index moves on only past a stack that stays, since a removal shifts the next one
        // into its place.
        for (int i = 0; i < innerDataList.Count; )
        {
            InnerData stack = innerDataList[i];
            if (!Advance(stack))
            {
                DeclineAccumulation(stack);
                continue;
            }
            remainDuration += stack.remainDuration;
            maxDuration += stack.duration;
            i++;
        }
        return innerDataList.Count > 0;
    }

    private static bool Advance(InnerData stack)
    {
        // Stacks of Once and AllLogicDone drop out in their first update. AllLogicDone effects run
        // on without any, as OnUpdate ignores time for them.
        if (stack.lifecycle is not (Lifecycle.Duration or Lifecycle.DurationOrDone))
            return stack.lifecycle == Lifecycle.Forever;
        stack.remainDuration -= LockstepManager.DeltaTime;
        return stack.remainDuration > 0;
    }
}
