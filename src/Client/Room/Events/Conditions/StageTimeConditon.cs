/*
 * Latches nothing: each evaluation asks RbcStageTime.IsNow again with the two bounds set here.
 */
using Lockstep.Math;

namespace EventHandler;

/// <inheritdoc cref="RbcStageTime"/>
public class StageTimeConditon : BaseCondition
{
    public LFloat minTimeInclusive;
    public LFloat maxTimeExclusive;

    public override void Init() { }

    public override bool Evaluate() => RbcStageTime.IsNow(minTimeInclusive, maxTimeExclusive);
}
