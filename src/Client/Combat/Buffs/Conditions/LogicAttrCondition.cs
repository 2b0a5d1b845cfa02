/*
 * Measures one attribute of a character, as points or as a share of its maximum, and compares it
 * with a threshold. Init runs first and replaces the configured threshold with the one from the
 * effect's data, if there is any. Evaluate then reads the character afresh on each call and leaves
 * the comparison to Comparison.Holds.
 */
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Compares the character's HP, SP or TP.</summary>
public class LogicAttrCondition : LogicConditionBase
{
    /// <summary>
    /// Comparison.Holds gets these members as numbers, so their order must stay as it is there,
    /// from 0 for Equal to 4 for GreaterOrEqual.
    /// </summary>
    public enum CompareType
    {
        Equal,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual,
    }

    public enum AttrName
    {
        HP,
        SP,
        TP,
    }

    public enum AttrValue
    {
        Current,
        Max,
    }

    public enum ValueType
    {
        /// <summary>The value is a fraction of the maximum.</summary>
        Ratio,
        Value,
    }

    public CompareType compareType;
    public AttrName attrName;
    public AttrValue attrValue;
    public ValueType valueType;
    public LFloat value;

    /// <summary>The condition may hold for a character without any HP left.</summary>
    public bool checkEvenDying;

    public override bool canInvertResult => false;

    public override void Init(FightableCharacter character)
    {
        if (effectData is not { } row)
            return;
        value = attrName switch
        {
            AttrName.HP => row.attrConValueHP,
            AttrName.SP => row.attrConValueSP,
            AttrName.TP => row.attrConValueTP,
            _ => value,
        };
    }

    public override bool Evaluate(FightableCharacter character, ConditionArgs args)
    {
        if (character.curHP < 1 && !checkEvenDying)
            return false;
        (LFloat current, LFloat max) = attrName switch
        {
            AttrName.HP => (character.curHP, character.maxHP),
            AttrName.SP => (character.curSP, character.maxSP),
            AttrName.TP => (character.curTP, character.maxTP),
            _ => (0, 0),
        };
        LFloat measured = attrValue == AttrValue.Max ? max : current;
        if (valueType == ValueType.Ratio)
        {
            // Avoids a division by zero; the condition fails whatever the comparison is.
            if (max == 0)
                return false;
            // With 30 of 120 HP this gives 0.25, so Less with a value of 0.3 holds. With
            // AttrValue.Max the result is 1.
            measured /= max;
        }
        return Comparison.Holds(measured, (int)compareType, value);
    }
}
