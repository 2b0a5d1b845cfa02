/*
 * Carries out the steps of an attack that deal no blow themselves: layer, walking, turning, skill
 * show, status effects and buffs. DoAction calls them in each update, so each step checks whether
 * its frame has just come or its window is open. Some changes outlast their frame: the layer is
 * restored from originLayer, which Init saves, and buffs are removed through the target stored in
 * their AttackBuffInfo.
 */
using Engine;
using Lockstep.Math;

// What an attack does by the frames of its animation, beside striking.
public partial class AttackStateEx
{
    public void DoLayerOverride()
    {
        if (!overrideLayer || fightableCharacter == null)
            return;
        if (IsFrameJustMatched(layerInfo.startFrame))
            fightableCharacter.SceneObject.Layer =
                layerInfo.layer == LayerInfo.Layer.Float ? GameLayer.ID.Float : GameLayer.ID.Default;
        // An end not after the start leaves the layer changed until UndoChanges restores it.
        if (layerInfo.startFrame < layerInfo.endFrame && IsFrameJustMatched(layerInfo.endFrame))
            fightableCharacter.SceneObject.Layer = originLayer;
    }

    public void DoFreeMove(Vantrels machine)
    {
        // The end frame is excluded: start 5 and end 12 allow walking in frames 5 to 11. Init
        // overwrites moveSpeed with GetRealTimeSpeed, so a template's speed has no effect.
        if (enableFreeMove && IsInWindow(freeMove.startFrame, freeMove.endFrame))
            fightableCharacter?.OnFreeMove(freeMove.moveSpeed, freeMove.faceToMoveDir);
    }

    public virtual void DoFaceToTarget()
    {
        // The locked opponent can be lost during the attack, so it is checked in each update,
        // before LookAt uses it.
        if (
            autoLockTarget
            && faceToTarget.enabled
            && Targeting.IsValid(context?.lockedTarget)
            && IsInWindow(faceToTarget.startFrame, faceToTarget.endFrame)
        )
            moveAgent?.LookAt(context!.lockedTarget!.transform3D);
    }

    public void DoSkillShow()
    {
        if (skillShow.enabled && IsFrameJustMatched(skillShow.startFrame))
            fightableCharacter?.OnStartSkillShow(skillShow.shadeDuration, skillShow.potraitDelay);
        if (assistSkillShow.enabled && IsFrameJustMatched(assistSkillShow.startFrame))
            fightableCharacter?.OnStartAssistSkillShow(name, assistSkillShow.potraitDelay);
    }

    /// <summary>Adds the status effects that the tables bind to these frames of the state.</summary>
    public void DoStatusEffect(Vantrels machine) =>
        fightableCharacter?.GenerateStatusEffectByStateName(
            name,
            WeaponSlot,
            prevAnimFrame,
            curAnimFrame,
            fightableCharacter
        );

    public virtual void HandleAttackBuffInfo(AttackBuffInfo info)
    {
        if (!IsFrameJustMatched(info.startFrame))
            return;
        // The target is stored because ClearAttackBuffs must reach the same character later, even
        // if GetAttackTarget gives another by then. An unlisted type gives null, which ends the
        // method below.
        info.target = info.targetType switch
        {
            AttackBuffInfo.Target.Self => fightableCharacter,
            AttackBuffInfo.Target.Owner => fightableCharacter!.GetOwner(),
            AttackBuffInfo.Target.AIAttackTarget => GetAttackTarget(),
            _ => null,
        };
        if (!info.target.IsAlive())
            return;
        if (info.loadPlayerEffectDataFromConfig)
            info.target.AddBuff(
                info.effectName,
                fightableCharacter!.GetBuffLevelByStateName(name),
                BuffType.PlayerSkillBuff,
                fightableCharacter.SceneObject,
                triggerBuffName: null,
                loosely: false
            );
        else
            info.target.AddStatusEffect(info.effectName, fightableCharacter!.SceneObject);
    }

    public virtual void ClearAttackBuffs()
    {
        foreach (AttackBuffInfo info in attackBuffInfos)
        {
            // Without removeOnEnd the effect is left to run on after the attack.
            if (info.removeOnEnd && info.target.IsAlive())
                info.target.RemoveStatusEffect(info.effectName);
        }
    }

    private void DoAttackBuffs()
    {
        foreach (AttackBuffInfo info in attackBuffInfos)
            HandleAttackBuffInfo(info);
    }

    /// <summary>An end below 1 stands for the end of the state.</summary>
    private bool IsInWindow(int start, int end) => curAnimFrame >= start && (end < 1 || curAnimFrame < end);
}
