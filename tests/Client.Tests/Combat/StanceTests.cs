/*
 * Checks how blows wear down a fighter's resilience, when the stance breaks and when the
 * resilience returns. OnResilienceDamage returns true for the blow that uses up the rest; this
 * puts the fighter into breakResilienceState, or into Injury if that is empty. Leaving that state
 * fills the resilience up again, and so does time after a blow that didn't break it.
 */
using Engine;

/// <summary>The resilience of a fighter's stance, which hits lower besides the HP.</summary>
public class StanceTests : FsmTest
{
    private readonly FightableCharacter fighter;
    private readonly Damage damage;

    public StanceTests()
    {
        fighter = MakeFigure(
                """
                "CharacterBaseState Idle": { "name": "Idle" },
                "CharacterBaseState Reel": { "name": "Reel" },
                "CharacterBaseState Injury": { "name": "Injury" }
                """,
                components: """
                "FightableCharacter": { "resilience": 10, "breakResilienceState": "Reel" }, "Damage": {},
                """
            )
            .GetComponent<FightableCharacter>()!;
        fighter.fsm!.ChangeInitState();
        damage = fighter.GetComponent<Damage>()!;
        QuietRoom.Make(fighter);
    }

    [Theory]
    [InlineData("Reel", "Reel")]
    [InlineData("", "Injury")]
    public void Breaks_when_nothing_is_left_and_is_back_after_its_state(string named, string entered)
    {
        fighter.breakResilienceState = named;
        // The factor 2 turns 10 into 20, so a blow of 12 leaves 8. The break ends the doubling,
        // and the maximum is 10 again.
        fighter.StratChangeResilienceState(2f);
        Assert.False(damage.OnResilienceDamage(0f, null));
        Assert.False(damage.OnResilienceDamage(12f, null));
        Assert.Equal((8f, "Idle"), (fighter.resilience, fighter.GetCurrentStateName()));

        Assert.True(damage.OnResilienceDamage(8f, null));
        Assert.Equal((0f, 10f, entered), (fighter.resilience, fighter.maxResilience, fighter.GetCurrentStateName()));
        // With nothing left, a further blow can't break the stance a second time.
        Assert.False(damage.OnResilienceDamage(8f, null));
        fighter.ChangeStateByName("Idle");
        Assert.Equal(10f, fighter.resilience);
    }

    [Theory]
    [InlineData("Reel", "Reel")]
    [InlineData("", "Injury")]
    public void Stays_broken_when_it_breaks_in_that_state(string named, string entered)
    {
        fighter.breakResilienceState = named;
        // The fighter is already in the state that the break leads to. The break mustn't count as
        // leaving it, or the resilience would be back at 10 at once.
        fighter.ChangeStateByName(entered);
        Assert.True(damage.OnResilienceDamage(10f, null));
        Assert.Equal((0f, entered), (fighter.resilience, fighter.GetCurrentStateName()));
    }

    [Theory]
    [InlineData(true, 6f)]
    [InlineData(false, 10f)]
    public void Takes_longer_to_come_back_after_each_blow(bool isTrigger, float expected)
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        // Two updates outlast this interval, one doesn't. A blow from a trigger collider starts
        // the wait anew, so 10 - 4 = 6 remains; with the other collider the second update restores
        // 10.
        settings.battleFormulaOptions.revertResilienceInterval = 0.09f;
        BoxCollider blow = new SceneObject("Blow").AddComponent<BoxCollider>();
        blow.IsTrigger = isTrigger;
        fighter.OnFixedUpdate();
        damage.OnResilienceDamage(4f, blow);
        fighter.OnFixedUpdate();
        Assert.Equal(expected, fighter.resilience);
    }
}
