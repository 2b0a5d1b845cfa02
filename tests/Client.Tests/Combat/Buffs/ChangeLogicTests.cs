/*
 * Checks effects that change points, absorb damage or alter the strength of a fighter, and that
 * all of it ends with the effect. Tests configure logics on templates, add them to a fighter and
 * count updates, 20 of which make a second. Values that differ by level come with StatusEffectData
 * and the rest from the template. Results are read from the points, from the fighter's summed
 * enhancement, or from messages noted in Calls.
 */
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Effects that heal, harm, strengthen and protect.</summary>
public class ChangeLogicTests : BuffTest
{
    private static CharacterEnhancement Bonus(LFloat attackValue) => new() { attackValueEnh = attackValue };

    /// <summary>
    /// Returns the numbers of the updates, counted from 1, in which the value changed. It is read
    /// anew before each update, so changes made between updates aren't noticed.
    /// </summary>
    private static string Changes(FightableCharacter fighter, Func<FightableCharacter, int> read, int updates)
    {
        List<int> changed = [];
        for (int update = 1; update <= updates; update++)
        {
            int before = read(fighter);
            Update(fighter);
            if (read(fighter) != before)
                changed.Add(update);
        }
        return string.Join(' ', changed);
    }

    [Fact]
    public void Points_change_at_once_and_then_by_interval()
    {
        var heal = AddEffect<ChangeHPLogic>("Regen", 3f);
        var tough = AddEffect<ChangeTPLogic>("Tough", 3f);
        // The interval comes from the template, while the amount and the time come with the data
        // below.
        heal.interval = tough.interval = 1;
        FightableCharacter fighter = MakeFighter();
        (fighter.curHP, fighter.maxTP) = (500, 1000);
        fighter.AddStatusEffect(
            new StatusEffectData
            {
                name = "Regen",
                time = 3,
                changeHP = LFloat.FromRaw(1000),
            },
            null
        );
        // The first change comes at once and the others at full seconds. The last one coincides
        // with the end after 60 updates and must not be lost.
        Assert.Equal("1 20 40 60", Changes(fighter, who => who.curHP, 70));
        // Raw 1000 is a ratio of 0.1, so four changes of 100 lead from 500 to 900.
        Assert.Equal((900, ""), (fighter.curHP, Running(fighter)));

        fighter.AddStatusEffect(
            new StatusEffectData
            {
                name = "Tough",
                time = 3,
                changeTP = LFloat.FromRaw(1000),
            },
            null
        );
        // TP also change in the second update, unlike HP.
        Assert.Equal("1 2 20 40 60", Changes(fighter, who => who.curTP, 70));
    }

    /// <summary>
    /// The drain stops at the minimum of 10, so 12 loses 2 instead of 5, and 10 loses nothing.
    /// </summary>
    [Theory]
    [InlineData(12, 10)]
    [InlineData(10, 10)]
    [InlineData(40, 35)]
    public void A_drain_leaves_something(int before, int after)
    {
        var drain = AddEffect<ChangeSPLogic>("Drain");
        (drain.value, drain.valueAsPercentage, drain.minRemainingSP) = (-5, false, 10);
        drain.option = ChangeSPLogic.Option.ChangeOnce;
        FightableCharacter fighter = MakeFighter();
        (fighter.maxSP, fighter.curSP) = (100, before);
        Add(fighter, "Drain");
        // Three updates show that ChangeOnce drains a single time: 40 ends at 35, not at 25.
        Update(fighter, 3);
        Assert.Equal(after, fighter.curSP);
    }

    [Fact]
    public void A_shield_comes_before_resistance_and_ends_when_it_is_used_up()
    {
        // A burn costs 0.05 * 1000 = 50 HP, in updates 1, 20, 40, 60 and 80.
        var burn = AddEffect<ChangeHPLogic>("Burn");
        (burn.value, burn.interval) = (-0.05f, 1);
        var shield = AddEffect<ShieldLogic>("Shield");
        // Without this the lifecycle would be Forever, and the empty shield would stay in the
        // list.
        shield.GetComponent<StatusEffectEx>()!.lifecycle = StatusEffect.Lifecycle.AllLogicDone;
        FightableCharacter fighter = MakeFighter();
        fighter.RegisterEnhancement("Armour", new() { damResistEnh = 0.2f });
        // Listeners are shared by the whole process, so this one has to be removed before the test
        // ends.
        Callback<FightableCharacter, HPChangeArgs> read = (_, text) => Calls.Add($"{text.effect} {text.value}");
        Messenger.AddListener(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, read);
        fighter.AddStatusEffect(new StatusEffectData { name = "Shield", damageCounteraction = 0.2f }, null);
        Add(fighter, "Burn");
        Update(fighter, 59);
        Assert.Equal((1000, "Shield Burn"), (fighter.curHP, Running(fighter)));
        // Three burns took 150 of the 0.2 * 1000 = 200 points. If the resistance of 0.2 came
        // first, they would have taken only 120 and left 80.
        Assert.Equal(50, fighter.GetStatusEffect("Shield")!.shieldLogic!.remainShield);
        // The burn in update 60 uses up the last 50 points, and the shield leaves.
        Update(fighter, 2);
        Assert.Equal((1000, "Burn"), (fighter.curHP, Running(fighter)));
        Update(fighter, 19);
        Messenger.RemoveListener(MessengerEvents.ON_CHANGE_HP_FLOATING_TEXT, read);
        // The burn in update 80 meets no shield any more, so now the resistance counts: 50 * 0.8 =
        // 40.
        Assert.Equal(960, fighter.curHP);
        Assert.Equal("Absorb 0, Absorb 0, Absorb 0, Absorb 0, None -40", TakeCalls());
    }

    /// <summary>
    /// Both shields hold 0.1 * 1000 = 100 points. Old gives all of its 100, New the remaining 30,
    /// and so 70 are left. The damage that gets through is 0 and the resisted part is the full 130.
    /// </summary>
    [Fact]
    public void The_oldest_shield_takes_a_hit_first()
    {
        foreach (string name in (string[])["Old", "New"])
            AddEffect<ShieldLogic>(name).value = 0.1f;
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Old");
        Add(fighter, "New");
        Assert.Equal(0, fighter.CorrectDamage(130, out int resisted));
        Assert.Equal(
            (130, 0, 70),
            (
                resisted,
                fighter.GetStatusEffect("Old")!.shieldLogic!.remainShield,
                fighter.GetStatusEffect("New")!.shieldLogic!.remainShield
            )
        );
        fighter.RemoveAllStatusEffects();
        Assert.Equal(130, fighter.CorrectDamage(130, out _));
    }

    [Fact]
    public void Strength_depends_on_conditions_and_stacks()
    {
        var rage = AddEffect<EnhancementLogic>("Rage");
        var effect = rage.GetComponent<StatusEffectEx>()!;
        effect.duplicateDealType = StatusEffect.DuplicateDealType.Accumulate;
        rage.enhancement = Bonus(10);
        var weak = rage.SceneObject.AddComponent<LogicAttrCondition>();
        (weak.compareType, weak.value) = (LogicAttrCondition.CompareType.Less, 0.3f);
        rage.conditions = [weak];
        FightableCharacter fighter = MakeFighter(maxHP: 100);
        List<LFloat> strengths = [];
        void Look(int hp)
        {
            fighter.curHP = hp;
            Update(fighter);
            strengths.Add(fighter.enhancement.attackValueEnh);
        }
        // Effects look at the HP only when they are updated, so Look sets them, updates once and
        // notes the strength. The second Add raises the bonus from 10 to 20, and both stacks go
        // and come back together as the HP cross the limit.
        Add(fighter, "Rage");
        Look(30);
        Look(29);
        Add(fighter, "Rage");
        Look(29);
        Look(31);
        Look(20);
        Assert.Equal([0, 10, 20, 0, 20], strengths);
        fighter.RemoveAllStatusEffects();
        Assert.Equal(0, fighter.enhancement.attackValueEnh);
    }

    /// <summary>An effect that has ended is still updated in the same step, which mustn't apply it again.</summary>
    [Fact]
    public void What_an_effect_gave_goes_with_it()
    {
        var remover = AddEffect<TriggerActionLogic>("Cleanser");
        // Triggers as soon as it is ready, with no event needed, so the removal happens within the
        // first update.
        remover.triggerOnAvailable = true;
        var removal = remover.SceneObject.AddComponent<RemoveBuffAction>();
        removal.buffNames = ["Power", "Guard", "Pain"];
        remover.actions = [removal];
        AddEffect<EnhancementLogic>("Power").enhancement = Bonus(10);
        AddEffect<OverrideInvincibleLogic>("Guard").invincibleStatus = InvincibleStatusMask.Invincible;
        var pain = AddEffect<AlterAttributeLogic>("Pain");
        pain.targetAttrItems = [new() { coefficient = 1, maxLimit = 9 }];
        FightableCharacter fighter = MakeFighter();
        // The Cleanser is added first, so that it ends the others before their own turn in that
        // update comes.
        foreach (string name in (string[])["Cleanser", "Power", "Guard", "Pain"])
            Add(fighter, name);
        Update(fighter);
        Assert.Equal("Cleanser", Running(fighter));
        Assert.Equal(
            (0, InvincibleStatusMask.None),
            (fighter.enhancement.attackValueEnh, fighter.invincibleStatusMask)
        );
    }

    /// <summary>
    /// The strength is the lost share of HP times the coefficient, and the limit holds in both
    /// directions. At 800 HP it is 0.2 * 0.5 = 0.1. At 100 HP it would be 0.9 * 0.5 = 0.45 and is
    /// cut to 0.3, or to -0.3 with a negative coefficient.
    /// </summary>
    [Theory]
    [InlineData(1000, 0.5f, 0f)]
    [InlineData(400, 0.5f, 0.3f)]
    [InlineData(100, 0.5f, 0.3f)]
    [InlineData(100, -0.5f, -0.3f)]
    [InlineData(800, 0.5f, 0.1f)]
    public void Lost_HP_give_strength(int hp, float coefficient, float attack)
    {
        var fury = AddEffect<AlterAttributeLogic>("Fury");
        fury.valueSource = AlterAttributeLogic.ValueSource.Changed;
        fury.valueType = AlterAttributeLogic.ValueType.Ratio;
        fury.targetAttrItems =
        [
            new()
            {
                targetAttr = AlterAttributeLogic.Attr.attackEnh,
                coefficient = coefficient,
                maxLimit = 0.3f,
            },
        ];
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Fury");
        fighter.curHP = hp;
        Update(fighter, 2);
        Assert.Equal((LFloat)attack, fighter.enhancement.attackEnh);
    }

    /// <summary>
    /// The bonus needs all three at once: the owner attacks, with a skill, from behind. Each of the
    /// last three cases breaks one of these.
    /// </summary>
    [Theory]
    [InlineData(true, AttackType.SkillAttack, AttackDetailFlag.BackAttack, true)]
    [InlineData(false, AttackType.SkillAttack, AttackDetailFlag.BackAttack, false)]
    [InlineData(true, AttackType.PhysicalAttack, AttackDetailFlag.BackAttack, false)]
    [InlineData(true, AttackType.SkillAttack, AttackDetailFlag.CritAttack, false)]
    public void Some_strength_is_for_certain_hits(
        bool isAttacking,
        AttackType attackType,
        AttackDetailFlag details,
        bool holds
    )
    {
        var backstab = AddEffect<BattleEnhancementLogic>("Backstab");
        backstab.enhancement = Bonus(10);
        backstab.attackType = AttackFlag.NormalSkill;
        backstab.attackDetailType = AttackDetailFlag.BackAttack;
        backstab.assistChainID = 7;
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Backstab");
        Callback<int> note = id => Calls.Add($"{id}");
        Messenger.AddListener(MessengerEvents.ON_ASSIST_CHAIN_TRIGGERED, note);
        var total = new CharacterEnhancement();
        // Both rounds use the same total, yet the result is 10 and not 20, and the chain is
        // announced once instead of twice.
        for (int i = 0; i < 2; i++)
        {
            var attack = new AttackInfo { attackType = attackType };
            fighter.CalcBattleEnhancement(isAttacking, attack, fighter, details, total, out _, out _);
        }
        Messenger.RemoveListener(MessengerEvents.ON_ASSIST_CHAIN_TRIGGERED, note);
        Assert.Equal((holds ? 10 : 0, holds ? "7" : ""), (total.attackValueEnh.ToInt(), TakeCalls()));
    }

    [Fact]
    public void Buffs_last_longer_with_a_bonus()
    {
        AddEffect("Haste", 10f);
        var longer = AddEffect<ExtraBuffTimeBonusLogic>("Longer");
        longer.GetComponent<StatusEffectEx>()!.duplicateDealType = StatusEffect.DuplicateDealType.Accumulate;
        longer.extraBuffTimeBonus = [new() { buffName = "Haste", bonus = 0.2f }];
        FightableCharacter fighter = MakeFighter();
        // The bonus has to be there before Haste is added. Two stacks give 2 * 0.2 = 0.4, so 10
        // seconds become 14.
        Add(fighter, "Longer");
        Add(fighter, "Longer");
        Add(fighter, "Haste");
        Assert.Equal(14, fighter.GetStatusEffect("Haste")!.remainDuration);
        // One removal takes both stacks, so no part of the bonus stays.
        fighter.RemoveStatusEffect("Longer");
        Assert.Equal(0, fighter.GetExtraBuffTimeBonus("Haste"));
    }
}
