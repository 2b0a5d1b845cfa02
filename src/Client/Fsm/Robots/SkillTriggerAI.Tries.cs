/*
 * TryAttack tests the normal attack against the distance of the nearest opponent. TrySkill first
 * checks SP and the frame, then lets TryUpdateChangeToSkill test one slot after another. Both take
 * their ranges from GetSkillDistanceInfo, and need player and skillTrigger to be set.
 */
using Engine;
using Lockstep.Math;

// Checks whether an attack or a skill is possible now, and stores it in changeToSkill.
public partial class SkillTriggerAI
{
    public bool TryAttack()
    {
        SkillInitiativeData attack = skillTrigger!.AttackSkill;
        if (
            !attack.IsValid()
            || SkillDataManager.GetSkillAIData(attack.stateName, player!) is not { } hint
            || GetSkillDistanceInfo(hint) is not { } distance
            || FactionManager.Instance.FindOpponent(player, distance.max, CharacterFindMode.Closest) == null
        )
            return false;
        // Copied only after all checks, so a failed attempt leaves the earlier content alone.
        changeToSkill.CopyFrom(attack);
        return true;
    }

    public bool TrySkill(int frame)
    {
        if (!IsSPEnough(requiredSP) || !CheckFrames(skillTrigger!.skillFrames, frame, time: 0f))
            return false;
        // The first slot that passes wins, so the order of the indices is their priority.
        foreach (int slot in orderedSkillIndicies)
        {
            if (TryUpdateChangeToSkill(slot))
                return true;
        }
        return false;
    }

    public bool IsSPEnough(float sp) =>
        player!.ContainsStatus(CharacterStatusMask.IgnoreSPConsumption) || sp <= player.curSP;

    /// <summary>
    /// Fills changeToSkill before testing it, so its content counts only if this returns true.
    /// </summary>
    public bool TryUpdateChangeToSkill(int slot) =>
        SkillDataManager.GetEquippedSkillData(slot, player!, changeToSkill)
        && skillTrigger!.TransfromSkill(changeToSkill)
        && skillTrigger.IsSkillCastable(changeToSkill)
        && SkillDataManager.GetSkillAIData(changeToSkill.skillID) is { } hint
        && IsOpponentInReach(hint)
        && !hint.noBuffs.Exists(player!.ContainsStatusEffect)
        && (!hint.checkHP || player.GetHpRatio() < hint.hpLessThan);

    /// <summary>
    /// With three entries, level 1 takes the second and level 5 the last; without entries there is
    /// no range.
    /// </summary>
    public SkillAIData.DistanceInfo? GetSkillDistanceInfo(SkillAIData hint) =>
        hint.distanceByStrategyLevels.Count == 0
            ? null
            : hint.distanceByStrategyLevels[Math.Min(player!.strategyLevel, hint.distanceByStrategyLevels.Count - 1)];

    private bool IsOpponentInReach(SkillAIData hint)
    {
        // Without any opponent only a skill that needs no target passes, and its range isn't
        // checked.
        if (FactionManager.Instance.FindOpponent(player, float.MaxValue, CharacterFindMode.Closest) is not { } opponent)
            return !hint.needTarget;
        Vector3 place = player!.transform3D.position.ToVector3();
        float distance = Vector3.Distance(opponent.transform3D.position.ToVector3(), place);
        return GetSkillDistanceInfo(hint) is { } reach && distance >= reach.min && distance <= reach.max;
    }
}
