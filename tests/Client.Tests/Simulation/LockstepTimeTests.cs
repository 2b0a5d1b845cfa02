using Lockstep;
using Lockstep.Math;

public class LockstepTimeTests : WorldTest
{
    [Fact]
    public void What_a_room_has_done_to_the_clock_ends_with_its_world()
    {
        LockstepManager.BeginRoomTime();
        LFloat before = LockstepManager.Time;
        World.Step(0.5f);
        LockstepManager.EndRoomTime();
        Assert.Equal(before, LockstepManager.Time);

        World.Dispose();
        using var next = new Engine.World();
        Assert.Equal(LFloat.zero, LockstepManager.Time);
    }
}
