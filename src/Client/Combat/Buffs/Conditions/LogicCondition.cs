using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

public enum ConditionType
{
    None,
    ValueCondition,
    BuffCondition,
    BattleCondition,
}

/// <summary>One of three simple conditions, or none.</summary>
[Data]
public class LogicCondition
{
    public ConditionType type;
    public ValueCondition valueCondition = new();
    public BuffCondition buffCondition = new();
    public BattleCondition battleCondition = new();

    public bool Check(FightableCharacter character, CheckArgs? args) =>
        type switch
        {
            ConditionType.None => true,
            ConditionType.ValueCondition => valueCondition.Check(character),
            ConditionType.BuffCondition => buffCondition.Check(character),
            ConditionType.BattleCondition => battleCondition.Check(character, args),
            _ => false,
        };
}

/// <summary>Compares the character's HP or SP with a fraction of their maximum.</summary>
[Data]
public class ValueCondition
{
    public enum ValueType
    {
        HP,
        SP,
    }

    public enum CompareType
    {
        Equal,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual,
    }

    public ValueType valueType;
    public CompareType compareType;
    public LFloat targetRatio;

    /// <summary>The condition may hold for a character without any HP left.</summary>
    public bool checkEvenDying;

    public bool Check(FightableCharacter character) =>
        (character.curHP > 0 || checkEvenDying)
        && GetPoints(character).Max != 0
        && Comparison.Holds(GetCurrentRatio(character), (int)compareType, targetRatio);

    public LFloat GetCurrentRatio(FightableCharacter character)
    {
        (LFloat current, LFloat max) = GetPoints(character);
        return current / max;
    }

    private (LFloat Current, LFloat Max) GetPoints(FightableCharacter character) =>
        valueType switch
        {
            ValueType.HP => (character.curHP, character.maxHP),
            ValueType.SP => (character.curSP, character.maxSP),
            _ => (1, 1),
        };
}

/// <summary>Checks whether a debuff or a blocking effect runs on the character.</summary>
[Data]
public class BuffCondition
{
    public enum Type
    {
        AnyDebuff,
        AnyBlockBuff,
    }

    public Type type;

    public bool Check(FightableCharacter character) =>
        type switch
        {
            Type.AnyDebuff => character.ContainsDebuff(),
            Type.AnyBlockBuff => character.IsBlocked(),
            _ => false,
        };
}

/// <summary>Checks what has happened in the fight.</summary>
[Data]
public class BattleCondition
{
    public enum Type
    {
        OnParried,
    }

    public Type type;

    public bool Check(FightableCharacter character, CheckArgs? args) =>
        type == Type.OnParried && args is { isParried: true };
}

/// <summary>The arguments of a <see cref="BattleCondition"/>.</summary>
public class CheckArgs
{
    public bool isParried;

    public void Reset() => isParried = false;
}
