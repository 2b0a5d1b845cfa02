using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>
/// Changes bonuses of the character in proportion to another value, such as more attack with fewer HP.
/// </summary>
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

    /// <summary>Whether HP are counted in points or as a fraction of the maximum. Other attributes ignore it.</summary>
    public enum ValueType
    {
        Value,
        Ratio,
    }

    public enum ValueSource
    {
        Max,
        Current,

        /// <summary>For HP, what is missing to the maximum.</summary>
        Changed,
    }

    /// <summary>A bonus, and how much of the other value it gets.</summary>
    [Data]
    public class TargetAttrItem
    {
        public Attr targetAttr;
        public LFloat coefficient;

        /// <summary>The most that the attribute may change, up or down.</summary>
        public LFloat maxLimit;

        /// <summary>
        /// The ratio of the last change. It outlasts the effect, but not the character's life, so that the next application gives no bonus until the
        /// ratio changes.
        /// </summary>
        [NotData]
        public LFloat lastRaio;
    }

    /// <summary>The conditions for the change, of which one that holds is enough.</summary>
    public LogicConditionBase[] conditions = [];
    public TargetAttrItem[] targetAttrItems = [];
    public ListenAttribute listenAttr;
    public ValueType valueType;
    public ValueSource valueSource;

    private readonly CharacterEnhancement enhancement = new();

    /// <summary>The life of the character in which the effect was last applied.</summary>
    private int life;

    public override void OnStart()
    {
        if (targetAttrItems.Length == 0)
            return;
        if (effectData is { } row)
            Take(row);
        conditions.HandleInit(character!, statusEffect!);
        enhancement.Reset();
        if (life == character!.SceneObject.Life)
            return;
        life = character.SceneObject.Life;
        Array.ForEach(targetAttrItems, static item => item.lastRaio = LFloat.zero);
    }

    public override bool OnUpdate()
    {
        if (targetAttrItems.Length == 0)
            return false;
        conditions.UpdateStatus(character!);
        // An effect that was removed in this step is still updated once.
        if (!statusEffect!.isRunning || !conditions.AnyHolds(character!, ConditionArgs.INVALID))
            return true;
        foreach (TargetAttrItem item in targetAttrItems)
            Update(item);
        return true;
    }

    public override void OnFinish() => character!.UnregisterEnhancement(statusEffect!.name);

    /// <summary>Takes over coefficients and limits. The row may have fewer of them than the logic, or more.</summary>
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
        enhancement[Enum.GetName(item.targetAttr)!] = ratio < 0 ? -size : size;
        character.RegisterEnhancement(statusEffect.name, enhancement);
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
