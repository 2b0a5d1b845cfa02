/*
 * Turns a configured value into a whole-number change of HP, SP or TP. Init takes the value from
 * the effect's data row, if there is one. On Execute, GetValue may replace it according to the
 * target's buffs, and CalcChange uses it as an amount or multiplies it by a source, such as the
 * maximum or the damage in ActionArgs. HP then goes through ChangeHP, which scales healing; SP and
 * TP are changed directly.
 */
using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Changes the HP, SP or TP of its targets. Shields don't absorb the damage.</summary>
public class ChangeAttrAction : LogicActionBase
{
    public enum AttrName
    {
        HP,
        SP,
        TP,
    }

    public enum ValueType
    {
        Ratio,
        Value,
    }

    /// <summary>The value that a ratio refers to.</summary>
    public enum ValueSource
    {
        Current,
        Max,
        Damage,
        ActualDamage,
        AttackerAttack,
        MakerAttack,
    }

    /// <summary>Another value while a certain buff runs, for each of its stacks.</summary>
    [Data]
    public class BuffCorrection
    {
        public string buffName = "";
        /// <summary>
        /// Caps the stacks that count; below 1 the entry is ignored.
        /// </summary>
        public int maxAccumulatedTimes;
        public LFloat correctedValue;
    }

    public AttrName attrName;
    public ValueType valueType;
    public ValueSource valueSource;

    /// <summary>A ratio of damage refers to all blows since the effect last acted, not only to the last one.</summary>
    public bool accumulated;
    /// <summary>
    /// A factor or a plain amount, depending on valueType; negative values take away.
    /// </summary>
    public LFloat value;

    /// <summary>Shows on the character that has the effect.</summary>
    public BaseFX triggerFX = new();
    public bool useBuffCorrection;
    public BuffCorrection[] specifiedBuffs = [];

    public override void Init(FightableCharacter character)
    {
        if (effectData is not { } row)
            return;
        value = attrName switch
        {
            AttrName.HP => row.attrActValueHP,
            AttrName.SP => row.attrActValueSP,
            AttrName.TP => row.attrActValueTP,
            _ => value,
        };
    }

    public override void Execute(FightableCharacter character, ActionArgs args)
    {
        LFloat step = GetValue(character);
        // The HP branch already applies its change here and yields what ChangeHPDefensively
        // returns. SP and TP only yield the requested change, which is applied below.
        int change = attrName switch
        {
            AttrName.HP => ChangeHP(character, CalcChange(step, character.curHP, character.maxHP, args)),
            AttrName.SP => CalcChange(step, character.curSP, character.maxSP, args),
            AttrName.TP => CalcChange(step, character.curTP, character.maxTP, args),
            _ => 0,
        };
        if (attrName == AttrName.SP)
            character.ChangeSP(change, ChangeStatus.RecSPCommon);
        else if (attrName == AttrName.TP)
            character.ChangeTP(change, ChangeStatus.RecTPCommon);
        if (change != 0 && ownerObject.IsAlive())
            triggerFX.PlayOnce(ownerObject);
    }

    public override BattleEventFlag GetBattleAttrRecordFlag() =>
        base.GetBattleAttrRecordFlag()
        | (ShoulRecordAccumulatedDamage() ? BattleEventFlag.OnDamaged : BattleEventFlag.None);

    /// <summary>
    /// The pattern covers both damage sources, so accumulated and Ratio are required for either.
    /// These are the cases in which CalcChange reads the totals.
    /// </summary>
    public bool ShoulRecordAccumulatedDamage() =>
        accumulated && valueType == ValueType.Ratio && valueSource is ValueSource.Damage or ValueSource.ActualDamage;

    /// <summary>
    /// Looks for the buffs on the target, not on the owner of the effect. Matching entries add up
    /// and together replace the value.
    /// </summary>
    private LFloat GetValue(FightableCharacter character)
    {
        LFloat corrected = LFloat.zero;
        bool isCorrected = false;
        foreach (BuffCorrection correction in specifiedBuffs)
        {
            if (
                !useBuffCorrection
                || correction.maxAccumulatedTimes < 1
                || character.GetStatusEffect(correction.buffName) is not { } buff
            )
                continue;
            // The +1 counts the first stack: with a cap of 3 and a correctedValue of 0.5,
            // accumulatedTimes 1 gives 1.0, and 5 gives 1.5.
            corrected +=
                correction.correctedValue * Math.Min(correction.maxAccumulatedTimes, buff.accumulatedTimes + 1);
            // A flag is needed because corrections that add up to zero still replace the value.
            isCorrected = true;
        }
        return isCorrected ? corrected : value;
    }

    private int CalcChange(LFloat step, int current, int max, ActionArgs args)
    {
        if (valueType == ValueType.Value)
            return step.ToInt();
        int source = valueSource switch
        {
            ValueSource.Current => current,
            ValueSource.Max => max,
            ValueSource.Damage => accumulated ? args.totalDamage : args.damage,
            ValueSource.ActualDamage => accumulated ? args.totalActualDamage : args.actualDamage,
            ValueSource.AttackerAttack => args.attackerAttack,
            ValueSource.MakerAttack => args.makerAttack,
            _ => 0,
        };
        // A ratio of -0.25 with a maximum of 1000 gives -250.
        return (step * source).ToInt();
    }

    private int ChangeHP(FightableCharacter character, int change)
    {
        LFloat healing = LFloat.one + character.enhancement.addHPCoefficientEnh;
        // Only gains are scaled: a coefficient of 0.5 turns 100 into 150, while losses pass
        // unchanged.
        if (change >= 1 && healing > 0)
            change = (healing * change).ToInt();
        // The owner stands in when the effect's maker is gone or isn't a FightableCharacter.
        FightableCharacter? maker =
            statusEffect?.maker.OrNone()?.GetComponent<FightableCharacter>()
            ?? ownerObject.OrNone()?.GetComponent<FightableCharacter>();
        return character.ChangeHPDefensively(
            change,
            maker,
            ChangeStatus.None,
            statusEffect?.name,
            ignoreDeadState: false,
            minHP: 0
        );
    }
}
