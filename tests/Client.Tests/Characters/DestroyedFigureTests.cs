/*
 * Checks that a figure which is destroyed in the middle of its work leaves nothing behind on
 * others. The states given to the base class, together with a launched aura, are three ways to put
 * the effect Glow on an opponent until the giver is done. A second test covers claims on food and
 * grass. Each test sets up the tie first, then calls Destroy and reads the other side.
 */
using Engine;
using Lockstep.Math;

/// <summary>A figure that is destroyed takes back what it gave to others, like one that returns to its pool.</summary>
public class DestroyedFigureTests()
    : ProjectileTest(
        states: """
        , "StatusEffectState Sing": { "name": "Sing", "animationStates": ["/Move"], "detectionRadius": 3, "effectName": "Glow",
          "targetType": "Opponent", "removeOnEnd": true },
        "AttackStateAI Curse": { "name": "Curse", "animationStates": ["/Move"], "enableSign": true,
          "signInfo": { "startFrame": 1, "endFrame": 30, "targetMode": "AttackTarget", "baseFX": { "stateFXName": "Sign" } },
          "attackBuffInfos": [{ "startFrame": 1, "targetType": "AIAttackTarget", "effectName": "Glow", "removeOnEnd": true }] }
        """
    )
{
    /// <summary>
    /// The search goes over the whole world by the start of the name, so it also finds a copy whose
    /// name has something appended.
    /// </summary>
    private bool HasSign =>
        Array.Exists(World.FindAll<Transform>(), static item => item.SceneObject.Name.StartsWith("Sign"));

    /// <summary>
    /// The destruction is carried through without another Step, so an effect that is gone
    /// afterwards ended because of its giver and not because fight frames went by.
    /// </summary>
    private void Destroy(Player player)
    {
        player.SceneObject.Destroy();
        World.FinishSimulatedStep();
    }

    [Theory]
    [InlineData("Sing")]
    [InlineData("Curse")]
    [InlineData("Idle")] // Its aura gives the effect.
    public void What_it_gave_until_its_end_ends(string state)
    {
        // Effect and sign are registered first, because the states refer to them only by name.
        AddEffect("Glow");
        World.Assets.Add("Sign", Template.Read(World, "{}", "Sign"));
        Player giver = Add(2);
        // At a distance of 2 the opponent is inside the detectionRadius of 3 that both the song
        // and the aura use.
        Player other = Add(Self, z: 2f);
        Begin();
        giver.ChangeStateByName(state);
        // The aura is a projectile owned by the giver. Its duration of 1000 is far longer than the
        // test, so it cannot run out by itself.
        if (state == "Idle")
            Launch(
                Shell(
                    """ "duration": 1000, "detectionRadius": 3, "effectName": "Glow", "targetType": "OwnerOpponent", "removeOnEnd": true """,
                    "ProjectileStatusEffectState"
                ),
                giver
            );
        // Five steps are past startFrame 1 and well before endFrame 30, so the curse is still
        // running and its sign still stands.
        Step(5);
        // This confirms that the effect arrived and that only the curse has a sign. Without it the
        // check after the destruction would also pass if nothing had ever been given.
        Assert.Equal((true, state == "Curse"), (other.ContainsStatusEffect("Glow"), HasSign));
        Destroy(giver);
        Assert.Equal((false, false), (other.ContainsStatusEffect("Glow"), HasSign));
        // The projectile that carried the aura must go with its owner too.
        Assert.Empty(Flying);
    }

    [Fact]
    public void Its_food_and_its_grass_are_free_again()
    {
        Player robot = Add(2);
        CloakGrass grass = new SceneObject("Grass").AddComponent<CloakGrass>();
        Food food = new SceneObject("Food").AddComponent<Food>();
        Begin();
        grass.AddPlayerToGrass(robot);
        // The AI is set up first, since the food is claimed through robotAI.
        robot.SetupRobotAI(null, null);
        robot.IsAIOn = true;
        robot.robotAI!.CurFoodTarget = food;
        Destroy(robot);
        // The grass is asked by the player's number, the 2 given to Add, and so can be questioned
        // after the robot is gone.
        Assert.Equal((false, false), (food.isAITarget, grass.IsPlayerInThere(2)));
    }
}
