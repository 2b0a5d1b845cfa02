/*
 * Drives the RoomCommandHandler "Wave" with hand-written server answers and counts what it asks
 * for. AskServer installs a hook that notes outgoing requests, activates the handler and makes one
 * step. Answer then passes a command through Lua to the handler with the ID 'Wave', and Monsters
 * writes the body of a spawning command. The spawner that such an answer creates is found under
 * the name "Implementer_Wave". The tests report deaths to it by hand and step the room to see when
 * the wave ends or is requested again.
 */
using Engine;

/// <summary>Room commands, with which the server spawns monsters and other objects in a stage.</summary>
public class RoomCommandTests()
    : RoomTest(
        """
        { "name": "Wave", "components": { "KvTransform": {}, "RoomCommandHandler": { "commandID": 7 } },
          "children": [
            { "name": "West", "position": [-4, 0, 0], "components": { "KvTransform": {} } },
            { "name": "East", "position": [4, 0, 0], "components": { "KvTransform": {} } }
          ] }
        """
    )
{
    private readonly List<string> requests = [];

    private RoomCommandHandler Wave => Find<RoomCommandHandler>("Wave");

    private void Answer(string command) =>
        Run($"CharacterHelper.ReceiveRoomCommand {{ handlerID = 'Wave', {command} }}");

    private void AskServer()
    {
        // Set before Activate so that the first request is caught too. The hook is static, and
        // RoomTest.Dispose clears it.
        LuaFunctionHelper.StrictlyMonitorNetRequest = (route, handler, command) =>
            requests.Add($"{route} {handler} {command}");
        Wave.Activate();
        Step();
    }

    private string Monsters(string infos) => $"commandType = 1, monsterData = {{ monsterInfos = {{ {infos} }} }}";

    [Fact]
    public void A_command_comes_again_when_its_cooldown_is_over()
    {
        Wave.repeatMode = RoomCommandHandler.RepeatMode.RepeatOnCooldown;
        AskServer();
        Assert.Equal(["room.roomHandler.requestRoomCommand Wave 7"], requests);
        Step(5); // The server's answer is delayed.

        Answer("repeatable = 1, " + Monsters("{ monsterID = 1, level = 1 }"));
        // The cooldown runs from the answer, not from the request. By now 5 + 199 steps have
        // passed since AskServer, and the second request still comes with the next one, the 200th
        // after the answer.
        Step(199);
        Assert.Single(requests);
        Step();
        Assert.Equal(2, requests.Count);

        int finished = 0;
        Wave.onFinished = () => finished++;
        // Without repeatable the command is the last one. The handler isn't finished as soon as
        // the answer arrives, but within three steps, and it calls onFinished once.
        Answer("commandType = 0");
        Assert.False(Wave.isFinished);
        Step(3);
        Assert.Equal((true, 1), (Wave.isFinished, finished));
    }

    /// <summary>
    /// The number is the step after the wolf's death at which the second request is due: 200 where
    /// the mode waits for the cooldown, 1 where the finish alone is enough.
    /// </summary>
    [Theory]
    [InlineData(RoomCommandHandler.RepeatMode.RepeatOnCooldown, 200)]
    [InlineData(RoomCommandHandler.RepeatMode.RepeatOnFinishAndCooldown, 200)]
    [InlineData(RoomCommandHandler.RepeatMode.RepeatOnFinishOrCooldown, 1)]
    public void A_cooldown_that_begins_with_the_end_of_a_wave_isnt_over_before(
        RoomCommandHandler.RepeatMode mode,
        int steps
    )
    {
        Wave.repeatMode = mode;
        Wave.cooldownMode = RoomCommandHandler.CooldownMode.CooldownOnFinish;
        AskServer();
        Answer("repeatable = 1, " + Monsters("{ monsterID = 1, level = 1 }"));
        Step(20);
        Assert.Single(requests);

        MonsterSpawner spawner = Find<MonsterSpawner>("Implementer_Wave");
        spawner.OnMonsterDead(spawner.aliveMonsters[0]);
        // For steps = 1 this is Step(0), which does nothing, so the next check shows that the
        // death by itself sends no request before the room steps.
        Step(steps - 1);
        Assert.Single(requests);
        Step();
        Assert.Equal(2, requests.Count);
    }

    [Fact]
    public void Waves_stand_at_their_places_and_end_with_the_last_death()
    {
        MonsterSpawner? spawner = null;
        int inTime = 0;
        Wave.onImplementerCreated += made => spawner = (MonsterSpawner?)made;
        AskServer();
        // Five entries give three wolves. Monster 9 is in no table and the fourth entry has no
        // level, so both are left out. Reward 9 and food 9 are unknown as well, but their wolf
        // still comes. These four gaps match the four messages counted below.
        Answer(
            Monsters(
                """
                { monsterID = 1, level = 1 }, { monsterID = 9, level = 1 }, { monsterID = 1, level = 2 },
                { monsterID = 1 },
                { monsterID = 1, level = 1, rewardData = { rewardItemInfos = { { rewardID = 9 } } }, foodInfos = { { foodID = 9, networkID = 1 } } }
                """
            )
        );

        IMonster[] wolves = [.. spawner!.aliveMonsters];
        // The places are used in turn by the wolves that really appear. If skipped entries used up
        // a place, entries 1, 3 and 5 would all stand in the west.
        Assert.Equal([-4f, 4f, -4f], wolves.Select(wolf => wolf.GetCharacter().transform3D.position.x.ToFloat()));
        Assert.Equal(0.1f, wolves[0].GetCharacter().transform3D.position.y.ToFloat(), 0.001f);
        Assert.Equal(4, Messages.Count(text => text.EndsWith("asked for by [Wave]")));

        spawner.onMonsterDead += () => inTime++;
        foreach (IMonster wolf in wolves)
        {
            Assert.False(spawner.IsFinished());
            spawner.OnMonsterDead(wolf);
            // The same death is reported twice on purpose. Six reports must still give a
            // deathCount of 3 and three events.
            spawner.OnMonsterDead(wolf);
        }
        Assert.Equal((3, 3), (spawner.deathCount, inTime));
        Step();
        Assert.True(Wave.isFinished && !spawner.IsAlive());
    }

    [Fact]
    public void An_implementer_that_was_made_elsewhere_goes_when_its_work_is_done()
    {
        RoomCommandImplementerManager manager = RoomCommandImplementerManager.Instance!;
        MonsterSpawner spawner = manager.CreaterImplementer<MonsterSpawner>("Extra");
        var wave = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        wave.monsterData.monsterInfos.Add(new() { monsterID = 1, level = 1 });
        // The spawner gets its command directly and is handed to the manager afterwards. From then
        // on the room's steps remove it, but not before Stop has been called, as the check after
        // the first step shows.
        spawner.Execute(wave, Wave);
        manager.AddImplementer(RoomCommandType.SpawnMonster, spawner);
        Step();
        Assert.True(spawner.IsAlive());
        spawner.Stop();
        Step(2);
        Assert.False(spawner.IsAlive());
    }

    [Fact]
    public void An_answer_for_nobody_changes_nothing()
    {
        // The ID differs from "Wave" only in its first letter, so handler IDs are compared with
        // regard to case.
        Run("CharacterHelper.ReceiveRoomCommand { handlerID = 'wave', commandType = 1 }");
        Assert.Contains("Cannot find room command handler with handlerID: wave", Messages);
        Assert.False(Wave.isActivated);
    }

    [Fact]
    public void Whoever_a_spawner_brought_leaves_with_it()
    {
        AskServer();
        Answer(Monsters("{ monsterID = 1, level = 1 }"));
        Monster wolf = World.FindFirst<Monster>()!;
        // Only the spawner's object is destroyed here. The wolf is expected to become inactive as
        // a consequence.
        Find<MonsterSpawner>("Implementer_Wave").SceneObject.Destroy();
        World.FinishSimulatedStep();
        Assert.False(wolf.SceneObject.ActiveInHierarchy);
    }
}
