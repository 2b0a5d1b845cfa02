/*
 * Plays the scene "Rivals" under three ways of drawing it and demands the same outcome from each.
 * Play opens a fresh world, draws until the simulation reaches Steps frames, and returns the
 * outcome as text, which the test compares as a whole. On the way it fills seen and arrivals,
 * which grow over all runs, and flasks, which each run overwrites. A second test moves the mouse
 * to learn whether the camera obeys the player.
 */
using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>The scene "Rivals", in which only robots play.</summary>
public class RivalsSceneTests : WorldTest
{
    private const int Steps = 3600;
    /// <summary>
    /// Simulated steps between two pictures in the third run, so 3600 steps take about 60 pictures.
    /// </summary>
    private const int CatchUp = 60;

    private readonly HashSet<string> seen = [];

    /// <summary>Where monsters of each kind came from.</summary>
    private readonly HashSet<(string Kind, LVector3 Gate)> arrivals = [];
    private int flasks;

    public override void Dispose()
    {
        // The room and the player's number are static, so they would outlive this test and reach
        // the next one.
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    [Fact]
    public void Robots_live_alike_however_fast_the_picture_is()
    {
        BaseRoom.SetSelfPlayerID(1); // As a battle with a player has left it.
        string smooth = Play(world => world.Step(1f / 144f));
        Assert.Superset(
            new HashSet<string> { "Eat", "Hide", "Chase", "Attack01", "Shot01", "Spark01", "RunAway", "ClubSwing" },
            seen
        );
        // This and the two checks around it see the first run only, as the others haven't been
        // played yet.
        Assert.InRange(flasks, 1, 12);
        Assert.Equal(3 * 3, arrivals.Count); // Each kind comes through each gate.
        Assert.Equal(smooth, Play(static world => world.Step(1f / 30f)));
        Assert.Equal(
            smooth,
            Play(static world =>
            {
                // The dump starts with frameID, and Play looks at it only between draws. A batch
                // that ran past Steps would therefore make the texts differ.
                for (int i = 0; i < CatchUp; i++)
                    LockstepManager.Instance!.DoUpdate();
                world.Step(0f);
            })
        );
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void After_the_last_robot_the_camera_is_the_player_s()
    {
        using var world = new World { Paths = OwnPaths };
        world.Open("Rivals");
        world.Run(seconds: 0.5f);
        Assert.True(Drag(world) < 1f);
        // Four taps lead to a camera that the mouse can move, and a fifth leads back to one that
        // it can't.
        for (int i = 0; i < 4; i++)
            world.Tap(Key.Space);
        world.Run(seconds: 1f);
        Assert.True(Drag(world) > 3f);
        world.Tap(Key.Space);
        world.Run(seconds: 1f);
        Assert.True(Drag(world) < 1f);
        Room.current!.SceneObject.Destroy();
        world.Step(0f);
    }

    /// <summary>How far the camera moves when the mouse draws it aside.</summary>
    private static float Drag(World world)
    {
        // The mouse goes to its starting point before the button is pressed, so that only the 300
        // pixels after it count as dragging.
        Vector3 start = GameMainCamera.Instance.camera!.Transform.Position;
        world.Input.MoveMouse(new(300f, 400f));
        world.Input.Press(Key.Mouse0);
        world.Step();
        world.Input.MoveMouse(new(600f, 400f));
        world.Step();
        world.Input.Release(Key.Mouse0);
        world.Step();
        return Vector3.Distance(start, GameMainCamera.Instance.camera.Transform.Position);
    }

    /// <summary>Plays three minutes and returns the state of all fighters.</summary>
    private string Play(Action<World> draw)
    {
        using var world = new World { Paths = OwnPaths };
        world.Open("Rivals");
        world.Step(0f);
        LockstepManager loop = LockstepManager.Instance!;
        Patience.Until(
            () => loop.frameID >= Steps,
            () =>
            {
                draw(world);
                foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
                {
                    seen.Add(fighter.GetCurrentStateName());
                    // Cuts the name at its first bracket, so that "Troll(Clone)" counts as
                    // "Troll".
                    if (fighter is Monster)
                        arrivals.Add((fighter.SceneObject.Name.Split('(')[0], fighter.initialPosition));
                }
            }
        );
        flasks = RoomStatic.GetFoods(EFoodType.Pickable).Count;
        // The number of draws and the seed reveal a run that used chance differently, even if the
        // fighters ended alike.
        var dump = new StringBuilder($"{loop.frameID} {SimulationRandom.Draws} {SimulationRandom.Seed}\n");
        foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
            dump.Append(
                $"{fighter.SceneObject.Name} {fighter.GetCurrentStateName()} {fighter.curHP} {fighter.transform3D.position} {fighter.transform3D.rotation}\n"
            );
        loop.OnStageCompleted();
        Room.current!.SceneObject.Destroy();
        world.Step(0f);
        return dump.ToString();
    }
}
