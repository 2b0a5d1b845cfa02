/*
 * Opens a stage for the tests that derive from it and gives them a player who decides with the
 * keys. Play and RunTo both go through Repeat, which lets the player decide until the test's
 * condition holds.
 */
using Engine;
using Lockstep;

/// <summary>A stage, played by an ordinary player.</summary>
public abstract class StageTest : WorldTest
{
    protected StageTest(string scene)
    {
        // Can come before the scene is opened, because the player looks up his hero anew at each
        // decision.
        Player = new(World, Practice.Ordinary);
        World.Open(scene);
        World.Run(seconds: 0.5f);
    }

    public override void Dispose()
    {
        // Room and player ID are static, so they are cleared here before the next test.
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    protected static Player Self => RoomStatic.GetSelfPlayer()!;

    /// <summary>
    /// StagePlayer is internal, so this public class can't offer it as plain protected.
    /// </summary>
    private protected StagePlayer Player { get; set; }

    /// <summary>Fights until something has happened.</summary>
    /// <param name="longest">Seconds.</param>
    protected void Play(Func<bool> isOver, float longest) => Repeat(Player.Fight, isOver, longest);

    /// <summary>Runs until something has happened.</summary>
    /// <inheritdoc cref="Play"/>
    protected void RunTo(Vector3 place, Func<bool> isOver, float longest) =>
        Repeat(() => Player.RunTo(place), isOver, longest);

    private void Repeat(Action decide, Func<bool> isOver, float longest)
    {
        // The condition is checked first, so nothing is decided if it already holds. With a
        // longest of 1, the decisions fall at 0, 0.25, 0.5, 0.75 and 1; at 1.25 the test fails.
        for (float time = 0f; !isOver(); time += StagePlayer.ReactionTime)
        {
            Assert.InRange(time, 0f, longest);
            decide();
        }
        // Lets go of the keys, which takes another quarter of a second.
        Player.Rest();
    }
}
