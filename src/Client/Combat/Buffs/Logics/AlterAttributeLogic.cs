using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Lets some of the character's strengths follow another value, such as attack that grows as HP fall.</summary>
public class AlterAttributeLogic : CharacterBaseLogic
{
    public enum Attr
    {
        attackValueEnh,
        attackEnh,
        defenceValueEnh,
        defenceEnh,
        attackSpeedEnh,
        damResistEnh,
        moveSpeedEnh,
        skillCDRecEnh,
        healCoefficientEnh,
        addHPCoefficientEnh,
    }

    public enum ListenAttribute
    {
        HP,
        Defence,
        Attack,
    }

    /// <summary>Whether HP are counted as points or as a share. Other attributes ignore it.</summary>
    public enum ValueType
    {
        Value,
        Ratio,
    }

    public enum ValueSource
    {
        Max,
        Current,

        /// <summary>The part of the value that is missing.</summary>
        Changed,
    }

    [Data]
    public class TargetAttrItem
    {
        public Attr targetAttr;
        public LFloat coefficient;

        /// <summary>The most that the attribute may change, up or down.</summary>
        public LFloat maxLimit;

        /// <summary>Stays from one application to the next: the character gets nothing anew before it changes.</summary>
        [NotData]
        public LFloat lastRaio;
    }

    /// <summary>The conditions for the change, of which one that holds is enough.</summary>
    public LogicConditionBase[] conditions = [];
    public TargetAttrItem[] targetAttrItems = [];
    public ListenAttribute listenAttr;
    public ValueType valueType;
    public ValueSource valueSource;

    private readonly CharacterEnhancement enh = new();

    public override void OnStart()
    {
        if (targetAttrItems.Length == 0)
            return;
        if (effectData is { } row)
            Take(row);
        conditions.HandleInit(character!, statusEffect!);
        enh.Reset();
    }

    public override bool OnUpdate()
    {
        if (targetAttrItems.Length == 0)
            return false;
        conditions.UpdateStatus(character!);
        // An effect that was ended in this step is still asked once.
        if (!statusEffect!.isRunning || !conditions.AnyHolds(character!, ConditionArgs.INVALID))
            return true;
        foreach (TargetAttrItem item in targetAttrItems)
            Update(item);
        return true;
    }

    public override void OnFinish() => character!.UnregisterEnhancement(statusEffect!.name);

    /// <summary>The row may have fewer entries, or more.</summary>
    private void Take(StatusEffectData row)
    {
        for (int i = 0; i < targetAttrItems.Length; i++)
        {
            if (i < row.alterCoefficients.Count)
                targetAttrItems[i].coefficient = row.alterCoefficients[i];
            if (i < row.alterMaxLimits.Count)
                targetAttrItems[i].maxLimit = row.alterMaxLimits[i];
        }
    }

    private void Update(TargetAttrItem item)
    {
        LFloat ratio = GetSource() * item.coefficient;
        if (ratio == item.lastRaio)
            return;
        item.lastRaio = ratio;
        LFloat size = LMath.Min(LMath.Abs(item.maxLimit), LMath.Abs(ratio));
        character!.UnregisterEnhancement(statusEffect!.name);
        enh[Enum.GetName(item.targetAttr)!] = ratio < 0 ? -size : size;
        character.RegisterEnhancement(statusEffect.name, enh);
    }

    private LFloat GetSource()
    {
        CharacterEnhancement total = character!.enhancement;
        return listenAttr switch
        {
            ListenAttribute.HP => GetHP(character.maxHP, character.curHP),
            ListenAttribute.Attack => Enhance(character.attack, total.attackEnh, total.attackValueEnh),
            ListenAttribute.Defence => Enhance(character.defence, total.defenceEnh, total.defenceValueEnh),
            _ => LFloat.zero,
        };
    }

    private LFloat GetHP(LFloat max, LFloat current)
    {
        if (max <= 0)
            return LFloat.zero;
        if (valueSource == ValueSource.Max)
            return max;
        LFloat hp = valueSource == ValueSource.Current ? current : max - current;
        return valueType == ValueType.Ratio ? hp / max : hp;
    }

    private LFloat Enhance(int plain, LFloat ratio, LFloat extra) =>
        valueSource == ValueSource.Max ? plain : LMath.Max(LFloat.zero, LFloat.one + ratio) * plain + extra;
}
