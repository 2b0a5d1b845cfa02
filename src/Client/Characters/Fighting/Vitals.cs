/*
 * Carries out requested changes of HP, SP and TP in fixed steps: check whether a change is
 * allowed, clamp it, enter the chain, store the new value, then notify. The notifications go
 * through the character's virtual methods, such as OnHPChanged and OnDamaged, whose base versions
 * call back into the methods of the same names here, so a subclass can extend or replace a step.
 * Listeners may request further changes before the first one has returned, and all three kinds of
 * change share one chain for that. Death is determined in TellHP, once the HP are stored, and
 * carried out in Die.
 */
using Engine;

/// <summary>Changes a character's HP, SP and TP, and informs the fight and the HUD of it.</summary>
public sealed class Vitals(FightableCharacter character)
{
    /// <summary>The effect that a floating text shows for each flag of a change. The first match wins.</summary>
    private static readonly (ChangeStatus status, HPChangeEffect effect)[] effects =
    [
        (ChangeStatus.Crit, HPChangeEffect.Crit),
        (ChangeStatus.BackAttack, HPChangeEffect.BackAttack),
        (ChangeStatus.BreakAttack, HPChangeEffect.BreakAttack),
        (ChangeStatus.BreakTP, HPChangeEffect.BreakTP),
        (ChangeStatus.HitBlood, HPChangeEffect.HitBlood),
        (ChangeStatus.RecSPOnKill, HPChangeEffect.RecSPOnKill),
        (ChangeStatus.RecHPOnDam, HPChangeEffect.RecHPOnDam),
        (ChangeStatus.RecHPOnBlo, HPChangeEffect.RecHPOnBlo),
        (ChangeStatus.RecSPOnDam, HPChangeEffect.RecSPOnDam),
        (ChangeStatus.RecSPOnBlo, HPChangeEffect.RecSPOnBlo),
        (ChangeStatus.RecSPCommon, HPChangeEffect.RecSPCommon),
        (ChangeStatus.RecTPCommon, HPChangeEffect.RecTPCommon),
    ];

    /// <summary>
    /// Each Begin that returns true needs exactly one End. That is why End stands in a finally
    /// block, where it also runs if a listener throws.
    /// </summary>
    private readonly ChangeChain chain = new("Changes of HP, SP or TP");

    private bool IsSelfPlayer => RoomStatic.IsSelfPlayer(character as Player);

    /// <inheritdoc cref="FightableCharacter.ChangeHP(int, FightableCharacter?, ChangeStatus, string?, bool, int)"/>
    public int ChangeHP(
        int amount,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int minHP
    )
    {
        if (!character.interactive || character.isDead || RoomStatic.status.isBattleEnded)
            return 0;
        // A parry arrives as a change of 0 and would leave no trace below, so its text is shown
        // before the test that rejects such changes.
        if (amount == 0 && status == ChangeStatus.Parry)
            Show(HPChangeArgs.Make(HPChangeEffect.Parry, HPChangeValueType.None, 0));

        int lastHP = character.curHP;
        int newHP = Add(lastHP, amount, minHP, character.maxHP);
        // Begin comes last because it opens the chain: if a later condition failed after it, the
        // method would return without reaching End. When Begin refuses, nothing has been stored
        // yet.
        if (amount == 0 || newHP == lastHP || !chain.Begin(character))
            return 0;
        try
        {
            character.curHP = newHP;
            int change = newHP - lastHP;
            character.OnHPPreChanged(status, change);
            // A listener may have killed the character with a change of its own, which has then sent all notifications.
            if (!character.isDead)
                TellHP(amount, change, maker, status, buffName, ignoreDeadState, lastHP);
            // The result is the change after clamping. With 30 HP, an amount of -50 and a minHP of
            // 0, it is -30, whereas OnDamaged receives the full -50.
            return change;
        }
        finally
        {
            chain.End();
        }
    }

    public void ChangeSP(int amount, ChangeStatus status)
    {
        int lastSP = character.curSP;
        int newSP = Add(lastSP, amount, 0, character.maxSP);
        // The lock blocks losses and gains of SP alike. As in ChangeHP, Begin is tested last so
        // that no open chain is left behind.
        if (!CanChange(amount) || character.isSPLocked || newSP == lastSP || !chain.Begin(character))
            return;
        try
        {
            character.curSP = newSP;
            character.OnSPChanged(newSP - lastSP, status);
        }
        finally
        {
            chain.End();
        }
    }

    public void ChangeTP(int amount, ChangeStatus status)
    {
        int lastTP = character.curTP;
        int newTP = Add(lastTP, amount, 0, character.maxTP);
        if (!CanChange(amount) || newTP == lastTP || !chain.Begin(character))
            return;
        try
        {
            character.curTP = newTP;
            character.OnTPChanged(newTP - lastTP, status);
        }
        finally
        {
            chain.End();
        }
    }

    public void Kill(bool ignoreDeadState)
    {
        // The loss equals the current HP, so it takes the normal path through ChangeHP and its
        // checks. If the HP are already 0, the amount is 0 and nothing happens, so no death is
        // announced a second time.
        if (character.SceneObject.ActiveInHierarchy)
            character.ChangeHP(-character.curHP, null, ChangeStatus.KillSilently, null, ignoreDeadState, minHP: 0);
    }

    // The common part of the character's methods of the same names.

    public void OnHPChanged() => character.TellHeadInfo(static (info, self) => info.SetHP(self.curHP, self.maxHP));

    public void OnDamaged(
        FightableCharacter? attacker,
        int value,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState
    )
    {
        // The flag suppresses just the text. The broadcast and the handling of death below still
        // happen.
        if ((status & ChangeStatus.KillSilently) == 0)
            Show(
                HPChangeArgs.Make(ToEffect(status), ToDamageType(attacker, status), value, buffName, valueValid: true)
            );
        Messenger.Broadcast(MessengerEvents.ON_CHARACTER_DAMAGED, attacker, character, value);
        // TellHP has set isDead before this call, so the flag already tells whether this very
        // change was the deadly one.
        if (character.isDead)
            Die(attacker, ignoreDeadState);
        else if (character.SceneObject.ActiveInHierarchy)
            character.ShowDamageColor();
    }

    public void OnTreated(double value, ChangeStatus status, string? buffName)
    {
        HPChangeValueType type = IsSelfPlayer ? HPChangeValueType.Treat : HPChangeValueType.Ignore;
        Show(HPChangeArgs.Make(ToEffect(status), type, value, buffName, valueValid: true));
    }

    public void OnSPChanged(int changeValue, ChangeStatus status)
    {
        Show(HPChangeArgs.Make(ToEffect(status), HPChangeValueType.PlayerSP, changeValue));
        Guard.Tell(character.onSPChanged, status);
    }

    /// <summary>Shows a change of the TP. A gradual loss gets no floating text.</summary>
    public void OnTPChanged(int changeValue, ChangeStatus status)
    {
        character.TellHeadInfo(static (info, self) => info.SetTP(self.curTP, self.maxTP));
        // A change without a status gets no text either. Whatever the text does, the head info and
        // the listeners are informed.
        if (status != ChangeStatus.None && (status != ChangeStatus.RecTPCommon || changeValue > 0))
            Show(HPChangeArgs.Make(ToEffect(status), HPChangeValueType.PlayerTP, changeValue));
        Guard.Tell(character.onTPChanged, status);
    }

    public static HPChangeEffect ToEffect(ChangeStatus status)
    {
        // A status can hold several flags, and the order of the table decides between them: Crit
        // together with BackAttack gives Crit.
        foreach ((ChangeStatus known, HPChangeEffect effect) in effects)
        {
            if ((status & known) != 0)
                return effect;
        }
        return HPChangeEffect.None;
    }

    /// <summary>
    /// The sum within the limits. If they cross, the lower one wins. A loss from below the lower limit changes nothing, nor
    /// does a gain from above the upper one.
    /// </summary>
    private static int Add(int value, int amount, int min, int max)
    {
        // The sum is formed as a long so that a huge amount is clamped instead of overflowing.
        // With limits 0 and 100, 50 plus 80 gives 100.
        int sum = (int)Math.Max(min, Math.Min(max, (long)value + amount));
        // This keeps a value that is already outside the limits from jumping the wrong way. At 120
        // of 100, a gain of 10 clamps to 100, but the larger value, 120, is kept. At 5 with a
        // minimum of 10, a loss of 3 clamps to 10, but 5 is kept.
        return amount < 0 ? Math.Min(value, sum) : Math.Max(value, sum);
    }

    private bool CanChange(int amount) => amount != 0 && character.interactive && !character.isDead;

    private void TellHP(
        int amount,
        int change,
        FightableCharacter? maker,
        ChangeStatus status,
        string? buffName,
        bool ignoreDeadState,
        int lastHP
    )
    {
        // Set before the notifications, since OnDamaged chooses between death and the damage color
        // by it. A minHP of 1 or more therefore keeps a blow from killing.
        character.isDead = character.curHP < 1;
        character.OnHPChanged(change);
        if (change < 0)
            character.OnDamaged(maker, amount, status, buffName, ignoreDeadState, lastHP);
        else
            character.OnTreated(change, status, buffName);
    }

    private HPChangeValueType ToDamageType(FightableCharacter? attacker, ChangeStatus status)
    {
        // The view of this machine's player decides: damage that they deal is classed by its
        // flags, damage that they only take is PlayerDamage, and damage between others is Ignore.
        if (!RoomStatic.IsSelfPlayer(attacker as Player))
            return IsSelfPlayer ? HPChangeValueType.PlayerDamage : HPChangeValueType.Ignore;
        if ((status & ChangeStatus.Crit) != 0)
            return HPChangeValueType.PlayerCrit;
        if ((status & ChangeStatus.BackAttack) != 0)
            return HPChangeValueType.PlayerBackAttack;
        return (status & ChangeStatus.BreakAttack) != 0
            ? HPChangeValueType.PlayerBreakAttack
            : HPChangeValueType.PlayerAttack;
    }

    private void Die(FightableCharacter? attacker, bool ignoreDeadState)
    {
        // The state of death is entered before onDead is raised, so its listeners find the
        // character already sent there, unless the caller took over that step.
        if (!ignoreDeadState)
            character.damageCom?.TransiteToDefaultDeadState();
        if (character.isFloatingCharInfoEnabled)
            Messenger.Broadcast(MessengerEvents.ON_ENABLE_FLOATING_CHAR_INFO, character, false);
        Guard.Tell(
            character.onDead,
            (attacker, character),
            static (tell, death) => tell(death.attacker, death.character)
        );
    }

    private void Show(HPChangeArgs args) => character.BroadcasHPFloatingText(args);
}
