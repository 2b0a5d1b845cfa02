/*
 * Turns the changes timed by ChangePointsLogic into healing or damage. The base class decides in
 * OnUpdate when a change is due and calls Change, which computes a signed amount from the chosen
 * base value. Amounts from zero up go straight to ChangeHP, while losses pass through Harm.
 */
using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>Heals or harms the character.</summary>
public class ChangeHPLogic : ChangePointsLogic
{
    public enum Option
    {
        ChangeByInterval,
        ChangeOnce,
    }

    public enum CalcBy
    {
        MaxHP,
        CurrentHP,
        MakerAttack,
    }

    public CalcBy calcBy;
    public Option option;

    /// <summary>The first hit that takes HP ends the change.</summary>
    public bool stopOnDamaged;

    /// <summary>How many HP a loss leaves at least.</summary>
    public int minRemainingHP;

    /// <summary>The effect that shows with every change.</summary>
    public BaseFX triggerFX = new();

    /// <summary>Templates may have it, without effect.</summary>
    [Unread]
    public BaseAudioInfo triggerAudio = new();
    public bool useDamResist = true;

    /// <summary>
    /// Read once in OnStart, so later changes of the maker's attack don't alter a running effect.
    /// It is 0 if the maker isn't alive then, which makes changes by MakerAttack 0 too.
    /// </summary>
    private int makerAttack;
    private bool isStopped;

    protected override bool ChangesOnce => option == Option.ChangeOnce;

    public override void OnStart()
    {
        base.OnStart();
        makerAttack = maker.IsAlive() ? maker.attack : 0;
        isStopped = false;
        if (stopOnDamaged)
            character!.onDamaged += OnDamaged;
    }

    public override void OnFinish()
    {
        if (stopOnDamaged)
            character!.onDamaged -= OnDamaged;
    }

    /// <summary>
    /// Once stopped, the base isn't updated, so a change that falls due in the same step is
    /// dropped.
    /// </summary>
    public override bool OnUpdate() => !isStopped && base.OnUpdate();

    public void OnDamaged(FightContext context) => isStopped = true;

    /// <summary>
    /// The base uses this for the starting value and for the share of each stack added or removed.
    /// </summary>
    protected override LFloat GetChange(StatusEffectData row) => row.changeHP;

    protected override void Change()
    {
        triggerFX.PlayOnce(owner!);
        int baseValue = calcBy switch
        {
            CalcBy.MaxHP => character!.maxHP,
            CalcBy.CurrentHP => character!.curHP,
            CalcBy.MakerAttack => makerAttack,
            _ => 0,
        };
        // A value of 0.25 with 1000 max HP gives 250, and a heal bonus of 0.5 raises that to 375.
        // The sign then picks the path.
        int amount = ((LFloat.one + GetHealBonus()) * CalcAmount(baseValue)).ToInt();
        if (amount >= 0)
            character!.ChangeHP(amount, maker, ChangeStatus.None, statusEffect!.name, ignoreDeadState: false, minHP: 0);
        else
            Harm(-amount);
    }

    /// <summary>
    /// Only effects of the Heal type get a bonus. The sum is floored at zero, so negative
    /// coefficients can't shrink the healing.
    /// </summary>
    private LFloat GetHealBonus()
    {
        if (statusEffect!.effectDamageType != EffectDamageType.Heal)
            return LFloat.zero;
        CharacterEnhancement enhancement = character!.enhancement;
        return LMath.Max(LFloat.zero, enhancement.healCoefficientEnh + enhancement.addHPCoefficientEnh);
    }

    /// <summary>Shields absorb damage before the character's resistance reduces it.</summary>
    private void Harm(int damage)
    {
        damage = character!.CorrectDamage(damage, out _);
        // A resistance of 0.25 turns 200 damage into 150, and one of 1 or more leaves 0 instead of
        // turning damage into healing. A negative resistance raises the damage.
        if (useDamResist)
            damage = (LMath.Max(LFloat.zero, LFloat.one - character.enhancement.damResistEnh) * damage).ToInt();
        character.ChangeHPDefensively(
            -damage,
            maker,
            ChangeStatus.None,
            statusEffect!.name,
            ignoreDeadState: false,
            minRemainingHP
        );
    }
}
