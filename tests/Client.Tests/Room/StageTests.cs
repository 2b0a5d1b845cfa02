/*
 * Checks that a stage can be begun, played and ended repeatedly in the same scene, and that a room
 * keeps its blackboard until it is cleared. Stage.Begin takes the room and starts the
 * LockstepManager, which then steps the characters found in the scene; Stage.End stops it again.
 */
using Engine;
using Lockstep;

public class StageTests : WorldTest
{
    /// <summary>
    /// Only counts its steps. It doesn't call the base method, so nothing of a monster's own
    /// behaviour runs.
    /// </summary>
    private class Walker : Monster
    {
        public int Steps { get; private set; }

        public override void OnFixedUpdate() => Steps++;
    }

    [Fact]
    public void Everybody_in_the_scene_plays_from_a_stages_begin_to_its_end_and_again()
    {
        var loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        // Nobody adds the walkers to the room, so Stage.Begin has to find them. B is made before
        // A, yet the roster lists A first at the end.
        Walker[] walkers = [.. new[] { "B", "A" }.Select(name => new SceneObject(name).AddComponent<Walker>())];
        QuietRoom room = QuietRoom.Make();

        for (int round = 1; round <= 2; round++)
        {
            Stage.Begin(room);
            Assert.Equal(0, loop.frameID);
            for (int i = 0; i < 3; i++)
                loop.ExecuteOneDefaultFrame();
            // The counters go on over both rounds: 3, then 6. A walker stepped twice in a frame
            // after the second Begin would have 9.
            Assert.All(walkers, walker => Assert.Equal(3 * round, walker.Steps));
            Stage.End();
            Assert.False(loop.isStarted);
        }
        Assert.Equal([walkers[1], walkers[0]], RoomStatic.GetFightableCharacters());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void A_room_remembers_what_its_parts_write_down_until_the_board_is_cleared()
    {
        var room = new SceneObject("Stage").AddComponent<Room>();
        RoomStatic.SetBlackboardValue(RoomBlackboardKey.MIGRATE_COMPLETED, "yes");
        Assert.Equal("yes", room.Blackboard.GetValue<string>(RoomBlackboardKey.MIGRATE_COMPLETED));
        room.ClearBlackboard();
        Assert.False(room.Blackboard.HasValue(RoomBlackboardKey.MIGRATE_COMPLETED));
    }
}
