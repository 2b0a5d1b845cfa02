#if DEBUG
using Engine;
using Lockstep.Math;

/// <summary>The game master's panel during a battle. Only a developers' build has it.</summary>
[Trait("Build", "Developers")]
public sealed class GameMasterTests() : StageTest("Glade")
{
    private void Click(string button)
    {
        World.Click(
            World.FindFirst<UiCamera>()!.GetComponent<Camera>()!,
            World.Find("Board")!.FindChild(button)!.Transform.Position
        );
        World.Run(seconds: 0.3f);
    }

    [Fact]
    public void The_panel_calls_monsters_and_stops_the_battle()
    {
        Monster[] before = World.FindAll<Monster>();
        World.Tap(Key.F1);
        World.Run(seconds: 0.1f);
        Click("Monsters/Troll");
        Monster troll = Assert.Single(World.FindAll<Monster>().Except(before));

        // It takes part in the fight.
        Vector3 place = troll.Transform.Position;
        bool HasMoved() => troll.Transform.Position != place;
        Play(HasMoved, longest: 20f);
        Self.transform3D.position = troll.transform3D.position + new LVector3(0, 0, -1);
        Play(() => troll.curHP < troll.maxHP, longest: 20f);

        Click("Switches/Logic");
        World.Run(seconds: 1f); // The picture catches up with the simulation.
        place = troll.Transform.Position;
        World.Run(seconds: 1f);
        Assert.False(HasMoved());
        Click("Switches/Logic");
        Play(HasMoved, longest: 20f);

        Click("Switches/Player");
        Assert.False(Self.SceneObject.ActiveSelf);
        Click("Switches/Player");
        Assert.True(Self.SceneObject.ActiveSelf);

        Click("Packs/LoadObjects");
        WaitUntil(() => World.Find("UILogin(Clone)") != null);
        Click("Packs/DestroyObjects");
        Assert.Null(World.Find("UILogin(Clone)"));

        World.Tap(Key.F1);
        Assert.Null(World.Find("Board"));
        // The death of a monster from this panel logs a warning, since the monster belongs to no wave.
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }
}
#endif
