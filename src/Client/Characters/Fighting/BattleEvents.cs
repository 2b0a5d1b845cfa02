/*
 * Every hit is written into a FightContext, which the delegates on the character receive while
 * Attacking or Attacked points to it. Damage correction, buffs, state changes and grass use other
 * delegates of the character, or of the maker when a buff is about to be added. The listeners
 * registered here get none of these events, only the reset. Handlers run synchronously and may
 * cause further hits, so both hit methods mark their context as in use until their handlers have
 * returned.
 */
using Engine;
using Lockstep.Math;

/// <summary>Records a character's last hits, dealt and taken, and calls the listeners of its battle events.</summary>
public sealed class BattleEvents(FightableCharacter character)
{
    /// <summary>
    /// Told of resets only, in the order of registration.
    /// </summary>
    private readonly List<ICharactertListener> listeners = [];

    public FightContext Attacking { get; private set; } = new();
    public FightContext Attacked { get; private set; } = new();

    public void OnAttacking(
        FightableCharacter defender,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        // A nested hit gets its own context, and the outer one is put back at the end. Once all
        // have returned, the property therefore shows the outer hit, not the nested one. The same
        // object serves later hits, so a handler that keeps it will see its values change.
        FightContext usual = Attacking;
        Attacking = Begin(usual);
        Attacking.character = defender;
        Attacking.selfState = attackStateName;
        Attacking.opponentState = defender.GetCurrentStateName();
        Attacking.Write(by: character, attackType, attackSkillType, damage, actualDamage, status);
        Tell(character.onAttacking, Attacking);
        Attacking.isInUse = false;
        Attacking = usual;
    }

    public void OnAttacked(
        FightableCharacter attacker,
        string attackStateName,
        AttackType attackType,
        AttackSkillType attackSkillType,
        int damage,
        int actualDamage,
        ChangeStatus status
    )
    {
        FightContext usual = Attacked;
        Attacked = Begin(usual);
        Attacked.character = attacker;
        Attacked.selfState = character.GetCurrentStateName();
        Attacked.opponentState = attackStateName;
        Attacked.Write(by: attacker, attackType, attackSkillType, damage, actualDamage, status);
        if (RoomStatic.IsSelfPlayer(attacker as Player))
            Guard.Run(GameMainCamera.Instance, static camera => camera.StartBattleCamera(null));
        Tell(character.onAttacked, Attacked);
        // A hit that took nothing reaches onAttacked only. For the others onDamaged follows, with
        // the same context still in use.
        if (actualDamage >= 1)
            Tell(character.onDamaged, Attacked);
        Attacked.isInUse = false;
        Attacked = usual;
    }

    public int CorrectDamage(int damage, out int resistedDamage)
    {
        (int corrected, string? buffName) = Guard.Ask(
            character.damageCorrector,
            (damage, buffName: (string?)null),
            static (correct, value) =>
            {
                // The handler changes both values in place, so it can name the buff that took the
                // damage.
                correct(ref value.damage, ref value.buffName);
                return value;
            }
        );
        // With 50 damage corrected to 30, 20 is resisted and no text appears; corrected to 0, 50
        // is resisted and the absorb text shows. A correction upwards makes this negative.
        resistedDamage = damage - corrected;
        if (corrected == 0 && resistedDamage > 0)
            character.BroadcasHPFloatingText(
                HPChangeArgs.Make(HPChangeEffect.Absorb, HPChangeValueType.None, 0, buffName, valueValid: true)
            );
        return corrected;
    }

    public bool AddAttackStatusEffect(string effectName, int level, LFloat effectTime, FightableCharacter? maker)
    {
        bool isAdded = character.AddBuff(
            effectName,
            level,
            effectTime,
            BuffType.None,
            maker.OrNone()?.SceneObject,
            triggerBuffName: null,
            loosely: true
        );
        // The result doesn't depend on this: the effect counts as added even if its maker is gone
        // and can't be told.
        if (isAdded && maker.IsAlive() && character.GetStatusEffect(effectName) is { } effect)
            maker.OnAddAttackingBuff(effectName, effect.effectType);
        return isAdded;
    }

    public bool AddBuffWithDamage(
        string effectName,
        double buffDamage,
        FightableCharacter? maker,
        out bool armorJustBroken
    )
    {
        // Set first, because the chain below may stop before the damage is dealt.
        armorJustBroken = false;
        // The order matters: a living maker supplies the level, the chance is tested only for a
        // known effect, and the damage comes before the buff. If the buff is then refused, the
        // result is false although the damage was dealt and armorJustBroken may be true.
        return maker.IsAlive()
            && StatusEffectDataManager.GetStatusEffectData(effectName, maker.GetBuffLevel()) is { } data
            && SimulationRandom.TestRatio(data.triggerRatio)
            && character.MakeBuffDamage(maker, effectName, buffDamage, out armorJustBroken)
            && character.AddBuff(
                effectName,
                maker.GetBuffLevel(),
                BuffType.None,
                maker.SceneObject,
                triggerBuffName: null,
                loosely: false
            );
    }

    /// <summary>
    /// Asks the maker's handlers, whereas OnBuffAdded tells those of the character that received
    /// the buff.
    /// </summary>
    public void OnBuffAdding(SceneObject? maker, string buffName, StatusEffectType type) =>
        Guard.Tell(ToFighter(maker)?.onBuffAdding, character, buffName, type);

    public void OnBuffAdded(
        SceneObject? maker,
        string buffName,
        StatusEffectType type,
        string? triggerBuffName,
        bool showFloatingText
    )
    {
        if (showFloatingText && HPChangeArgs.Make(buffName, triggerBuffName) is { } text)
            Messenger.Broadcast(MessengerEvents.ON_ADD_BUFF_FLOATING_TEXT, character, text);
        Guard.Tell(character.onBuffAdded, ToFighter(maker), buffName, type);
    }

    public void OnStateChanged(BaseState newState, BaseState? previousState)
    {
        // Cleared before the handlers run, so that whatever they add for the new state stays.
        character.attackingEnhancement.Reset();
        StateFlag type = newState is AttackStateEx ? StateFlag.AttackState : 0;
        Guard.Tell(
            character.onNewState,
            (newState.name, character.mainWeaponType, type, before: previousState?.name ?? ""),
            static (tell, now) => tell(now.name, now.mainWeaponType, now.type, now.before)
        );
    }

    public void OnEnterGrass()
    {
        if (!character.IsInCloakGrass())
            Guard.Tell(character.onEnterGrass);
    }

    public void OnExitGrass()
    {
        // Expects the count from before the departure: with two overlapping patches, leaving the
        // first finds 2 and stays silent, leaving the second finds 1 and tells.
        if (character.GetInGrassCount() == 1)
            Guard.Tell(character.onExitGrass);
    }

    public void Register(ICharactertListener listener)
    {
        // A second entry would get each reset twice, and Unregister would remove just one of them.
        if (!listeners.Contains(listener))
            listeners.Add(listener);
    }

    public void Unregister(ICharactertListener listener) => listeners.Remove(listener);

    /// <summary>Clears the hits of the previous life.</summary>
    public void Reset()
    {
        Attacking.character = null;
        Attacked.character = null;
        // Goes through a copy, since a listener that unregisters during the reset would otherwise
        // break the loop.
        foreach (ICharactertListener listener in listeners.ToArray())
            listener.OnReset();
    }

    /// <summary>
    /// A listener may cause the next hit. That gets a context of its own, so that the other listeners still see the
    /// first.
    /// </summary>
    private static FightContext Begin(FightContext usual)
    {
        FightContext context = usual.isInUse ? new() : usual;
        context.isInUse = true;
        return context;
    }

    private static void Tell(FightableCharacter.BattleEventHandler? listeners, FightContext context) =>
        Guard.Tell(listeners, context, static (tell, context) => tell(context));

    private static FightableCharacter? ToFighter(SceneObject? maker) =>
        maker.OrNone()?.GetComponent<FightableCharacter>();
}
