/*
 * Checks effects that take control of a fighter: stun, freeze, immunity, and those that lend it a
 * status, an opponent or invincibility. The tests register effect templates by name and configure
 * them, make a fighter, apply the effects with Add and then look at the fighter while they run and
 * after they end. Add reports whether an effect was accepted, so a refusal shows as false.
 */
using Engine;
using StatusEffectNameSpace;

/// <summary>Effects that stun or freeze a character, or make it immune.</summary>
public class ControlLogicTests : BuffTest
{
    /// <summary>
    /// Lets any state change to Dizzy and to nothing else, so a change to Run is refused while an
    /// effect with this rule is running.
    /// </summary>
    private static readonly Vantrels.TransitionRule onlyDizzy = new() { fromStates = ["*"], toStates = ["Dizzy"] };

    [Fact]
    public void A_stunned_character_stays_where_it_was_put()
    {
        var stun = AddEffect<StunLogic>("Stun");
        (stun.stunState, stun.transitionRules) = ("Dizzy", [onlyDizzy]);
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Stun");
        fighter.ChangeStateByName("Run");
        Assert.Equal(("Dizzy", true), (fighter.GetCurrentStateName(), fighter.IsBlocked()));
        fighter.RemoveStatusEffect("Stun");
        // Ending the stun lifts the rule but picks no new state, so the fighter stays in Dizzy
        // until another change is asked for.
        Assert.Equal("Dizzy", fighter.GetCurrentStateName());
        fighter.ChangeStateByName("Run");
        Assert.Equal("Run", fighter.GetCurrentStateName());
    }

    [Fact]
    public void A_frozen_character_goes_on_with_a_state_of_its_own()
    {
        var freeze = AddEffect<FreezeLogic>("Frozen");
        (freeze.nextState, freeze.transitionRules) = ("Run", [onlyDizzy]);
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Frozen");
        Assert.True(fighter.locked);
        // The rule would refuse Run, so it has to be gone before the ending effect moves the
        // fighter to nextState.
        fighter.RemoveStatusEffect("Frozen");
        Assert.Equal((false, "Run"), (fighter.locked, fighter.GetCurrentStateName()));

        // A pause outlasts the effect.
        Add(fighter, "Frozen");
        // Two holders now lock the fighter, the effect and this call, and it comes free when the
        // second lets go as well.
        fighter.LockCharacterAI(true);
        fighter.RemoveStatusEffect("Frozen");
        Assert.True(fighter.locked);
        fighter.LockCharacterAI(false);
        Assert.False(fighter.locked);

        // When the character despawns, its state machine stops before its effects end.
        fighter.ChangeStateByName("Idle");
        Add(fighter, "Frozen");
        fighter.fsm!.SetActive(false);
        fighter.RemoveAllStatusEffects();
        Assert.Equal("Idle", fighter.GetCurrentStateName());
    }

    [Fact]
    public void Immunity_lasts_as_long_as_one_of_its_effects()
    {
        AddEffect("Burn");
        foreach (string name in (string[])["Charm", "Ward"])
            AddEffect<ImmnueBuffsLogic>(name).immnueBuffs = ["Burn", ""];
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Charm");
        Add(fighter, "Ward");
        // Charm and Ward both block Burn, so Ward alone must still refuse it. A plain flag cleared
        // by Charm would let Burn in too early.
        fighter.RemoveStatusEffect("Charm");
        Assert.False(Add(fighter, "Burn"));
        fighter.RemoveStatusEffect("Ward");
        Assert.True(Add(fighter, "Burn"));
    }

    [Fact]
    public void An_effect_gives_its_status_and_its_opponent_back()
    {
        AddEffect<CharacterStatusLogic>("Confusion").statusMask = CharacterStatusMask.Confusing;
        AddEffect<LockMakerAsOpponentLogic>("Taunt");
        AddEffect<OverrideInvincibleLogic>("Guard").invincibleStatus = InvincibleStatusMask.Invincible;
        (FightableCharacter fighter, FightableCharacter other) = (MakeFighter(), MakeFighter("Other"));
        foreach (string name in (string[])["Confusion", "Taunt", "Guard"])
            Add(fighter, name, other);
        // Wipes the mask while Guard is running; the next update must set Invincible again.
        fighter.invincibleStatusMask = InvincibleStatusMask.None;
        Update(fighter);
        Assert.True(fighter.ContainsStatus(CharacterStatusMask.Confusing));
        Assert.True(fighter.ContainsInvincibleStatus(InvincibleStatusMask.Invincible));
        Assert.Same(other, fighter.lockedOpponent);

        fighter.RemoveAllStatusEffects();
        Assert.False(fighter.ContainsStatus(CharacterStatusMask.Confusing));
        Assert.False(fighter.ContainsInvincibleStatus(InvincibleStatusMask.Invincible));
        Assert.Null(fighter.lockedOpponent);
    }
}
