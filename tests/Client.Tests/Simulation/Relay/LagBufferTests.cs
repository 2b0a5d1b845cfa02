/*
 * Brings frames to the loop on a computed timetable and checks how many LagBuffer lets wait, which
 * it keeps in RoomStatic.mframeCount. Play queues what has arrived, updates the buffer and steps
 * the world, picture by picture. The fields time and stops run on from one Play to the next, so a
 * test that plays twice has to compare differences.
 */
using Engine;
using Lockstep;

/// <summary>How many frames wait, by how evenly they come.</summary>
public sealed class LagBufferTests : LoopTest
{
    private const int FramesPerSecond = 20;

    private readonly LagBuffer buffer = new();
    private float time;
    private int stops;

    public LagBufferTests()
    {
        Players[2] = new();
        Loop.SceneObject.AddComponent<LockstepHost>();
        LagBuffer.Begin();
        Loop.OnStageStart();
    }

    [Theory]
    [InlineData(60, 0f, 1)]
    [InlineData(60, 0.04f, 1)]
    [InlineData(60, 0.12f, 2)]
    [InlineData(60, 0.25f, 3)]
    [InlineData(5, 0f, 1)]
    public void As_many_wait_as_come_late(int pictures, float lateness, int waiting)
    {
        Play(seconds: 30, pictures, lateness);
        Assert.Equal(waiting, RoomStatic.mframeCount);
        Play(seconds: 30, pictures, lateness: 0f);
        Assert.Equal(1, RoomStatic.mframeCount);
    }

    [Fact]
    public void Frames_that_wait_spare_the_fight_most_stops()
    {
        Play(seconds: 60, pictures: 60, lateness: 0.18f);
        int adapted = stops;
        // The second run keeps the count of 1 to its end, as the assertion below checks, and so
        // shows the stops without adaptation.
        RoomStatic.mframeCount = 1;
        Play(seconds: 60, pictures: 60, lateness: 0.18f);
        Assert.Equal(1, RoomStatic.mframeCount);
        // stops holds both runs, so the difference is the second run alone. If that one stops 60
        // times, the first may stop 12 times at most.
        Assert.InRange(adapted, 0, (stops - adapted) / 5);
    }

    [Fact]
    public void Who_waits_for_the_first_frames_of_a_young_fight_has_no_bad_line()
    {
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        // Ten pictures pass without a single frame. This wait belongs to catching up and must not
        // raise the count.
        for (int picture = 0; picture < 10; picture++)
        {
            buffer.Update(Loop, 1f / 60f);
            World.Step(1f / 60f);
        }
        Assert.True(LockstepManager.IsCatchingUp);
        Play(seconds: 1, pictures: 60, lateness: 0f);
        Assert.Equal((false, 1), (LockstepManager.IsCatchingUp, RoomStatic.mframeCount));
    }

    /// <summary>One frame a second is late, and holds up those behind it.</summary>
    private void Play(int seconds, int pictures, float lateness)
    {
        int ticks = FrameSupply.SlowTicks;
        // Goes on behind the frames that have run and those still queued, so that a second Play
        // leaves no gap.
        int frame = Loop.frameID + Loop.frames.Count;
        for (float end = time + seconds; time < end; time += 1f / pictures)
        {
            for (; ArrivalOf(frame, lateness) <= time; frame++)
                Loop.frames.Enqueue(new() { frameID = frame });
            buffer.Update(Loop, 1f / pictures);
            int before = Loop.frameID;
            World.Step(1f / pictures);
            // A stop is a picture in which the loop missed a frame (SlowTicks rose) and ran none.
            if (FrameSupply.SlowTicks > ticks && Loop.frameID == before)
                stops++;
            ticks = FrameSupply.SlowTicks;
        }
    }

    private static float ArrivalOf(int frame, float lateness)
    {
        // The integer division gives the whole second. With a lateness of 0.12, frame 40 comes at
        // 2.12 instead of 2.0, frames 41 and 42 are held up until 2.12 too, and frame 43 is on
        // time at 2.15.
        float late = (float)(frame / FramesPerSecond) + lateness;
        return MathF.Max((float)frame / FramesPerSecond, late);
    }
}
