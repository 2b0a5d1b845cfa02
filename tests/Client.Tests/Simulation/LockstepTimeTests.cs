/*
 * Checks that LockstepManager.Time stands still for World.Step while a room has the clock, moves
 * only by RoomClock.Advance in that time, and follows the world again once the room ends.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

public class LockstepTimeTests : WorldTest
{
    [Theory]
    [InlineData(2)]
    [InlineData(14)]
    public void However_long_a_room_loads_what_waits_is_ready_in_the_same_step(int frames)
    {
        var room = new QuietRoom();
        LockstepManager.BeginRoom(room);
        var skill = new SceneObject("States").AddComponent<CooldownBaseState>();
        (skill.cooldownable, skill.cooldownTime) = (true, 1);
        skill.TriggerCooldown();
        // 14 frames are 1.4 s of world time, longer than the cooldown of 1 s. The skill still
        // needs 20 advances, as it does after 2 frames.
        for (int i = 0; i < frames; i++)
            World.Step(0.1f);
        Assert.Equal(20, Patience.Until(skill.Available, RoomClock.Advance));

        LockstepManager.EndRoom(room);
        LFloat end = LockstepManager.Time;
        World.Step(0.5f);
        Assert.Equal(end + LFloat.half, LockstepManager.Time);
    }

    [Fact]
    public void What_a_room_has_done_to_the_clock_ends_with_its_world()
    {
        RoomClock.Begin();
        LFloat before = LockstepManager.Time;
        World.Step(0.5f);
        RoomClock.End();
        Assert.Equal(before, LockstepManager.Time);

        World.Dispose();
        using var next = new Engine.World();
        // Time is static, so a new world has to start it at zero again.
        Assert.Equal(LFloat.zero, LockstepManager.Time);
    }
}
