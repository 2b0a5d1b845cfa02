using System.Text;
using Engine;
using Lockstep;

/// <summary>The scene "Rivals", in which nobody plays.</summary>
public class RivalsSceneTests : WorldTest
{
    private const int Steps = 3600;
    private const int CatchUp = 60;

    private readonly HashSet<string> seen = [];

    public override void Dispose()
    {
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    [Fact]
    public void Robots_live_alike_however_fast_the_picture_is()
    {
        BaseRoom.SetSelfPlayerID(1); // As a battle left it in which somebody played.
        string smooth = Play(world => world.Step(1f / 144f));
        Assert.Superset(
            new HashSet<string> { "Eat", "Hide", "Chase", "Attack01", "Shot01", "Spark01", "RunAway", "ClubSwing" },
            seen
        );
        Assert.Equal(smooth, Play(static world => world.Step(1f / 30f)));
        Assert.Equal(
            smooth,
            Play(static world =>
            {
                for (int i = 0; i < CatchUp; i++)
                    LockstepManager.Instance!.DoUpdate();
                world.Step(0f);
            })
        );
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    /// <summary>How everything stands after three minutes.</summary>
    private string Play(Action<World> draw)
    {
        using var world = new World();
        UtilEx.ResetRandom(); // Other tests draw, too.
        world.Open("Rivals");
        world.Step(0f);
        LockstepManager loop = LockstepManager.Instance!;
        while (loop.frameID < Steps)
        {
            draw(world);
            foreach (FightableCharacter fighter in RoomStatic.GetFightableCharacters())
                seen.Add(fighter.GetCurrentStateName());
        }
        var dump = new StringBuilder($"{loop.frameID} {UtilEx.rndCalls} {UtilEx.intSeed}\n");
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
