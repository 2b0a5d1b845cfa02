/*
 * Evaluates room conditions that the scene data below sets up, one or two to an object, and looks
 * at their answers as wolves, players, time and events change. Holds asks a condition by the name
 * of its object. Some conditions remember earlier questions or events, so the number and order of
 * Holds calls is part of the tests. BringWolves answers for "Wave", to which the monster
 * conditions refer by the path "../Wave". Positions and HP are then set directly, without steps in
 * between.
 */
using Engine;
using Lockstep.Math;

/// <summary>The conditions of room behaviours. The wave spawns two wolves, in the west and in the east.</summary>
public class RoomConditionTests()
    : RoomTest(
        """
        { "name": "Wave", "components": { "KvTransform": {}, "RoomCommandHandler": {} }, "children": [
            { "name": "West", "position": [-4, 0, 0], "components": { "KvTransform": {} } },
            { "name": "East", "position": [4, 0, 0], "components": { "KvTransform": {} } }
        ] },
        { "name": "Fight", "components": { "RbcMonsterBattleState": { "spawnerHandlers": ["../Wave"], "listenMode": "ListenAttacked", "maxTriggerTimes": 2, "coolTime": 0 } } },
        { "name": "Fallen", "components": { "RbcMonsterDeath": { "spawnerHandlers": ["../Wave"], "checkMode": "AllDead" } } },
        { "name": "One", "components": { "RbcMonsterDeath": { "spawnerHandlers": ["../Wave"], "deathCount": 1 } } },
        { "name": "Hurt", "components": { "RbcMonsterHP": { "spawnerHandler": "../Wave", "hpLessThan": 0.5 } } },
        { "name": "Home", "components": { "RbcMonsterReach": { "spawnerHandlers": ["../Wave"], "activeRadius": 2 } } },
        { "name": "Near", "components": { "KvTransform": {}, "RbcRadius": { "triggerType": "RealPlayers", "activeRadius": 3 } } },
        { "name": "AllNear", "components": { "KvTransform": {}, "RbcRadius": { "triggerMode": "All", "activeRadius": 3 } } },
        { "name": "Visitors", "components": { "KvTransform": {}, "RbcRadiusCount": {
            "triggerType": "RealPlayers", "calculateType": "AccumulativeTotal", "compareType": "GreaterOrEqual", "activeRadius": 3, "triggerCount": 3 } } },
        { "name": "Blow", "components": { "RbcSelfPlayerHP": { "targetType": "ChangedHP", "valueType": "Rate", "compareType": "GreaterOrEqual", "value": 0.1 } } },
        { "name": "Dusk", "components": { "RbcStageTime": { "minTimeInclusive": 10, "maxTimeExclusive": 20 } } },
        { "name": "Call", "components": { "RbcListenEvent": { "eventID": "Call" } } },
        { "name": "Lost", "components": { "RbcRadius": {}, "RbcMonsterCount": { "spawnerHandlers": [null] } } },
        { "name": "Twin", "components": { "RoomCommandHandler": {} } },
        { "name": "Twins", "children": [{ "name": "Twin", "components": { "RoomCommandHandler": {} } }] }
        """
    )
{
    // The wolves are there as soon as the command has been received; no step is needed. The first
    // stands in the west at x = -4, the second in the east at x = 4.
    private FightableCharacter[] BringWolves()
    {
        Run(
            """
            CharacterHelper.ReceiveRoomCommand { handlerID = 'Wave', commandType = 1,
                monsterData = { monsterInfos = { { monsterID = 1, level = 1 }, { monsterID = 1, level = 1 } } } }
            """
        );
        return [.. RoomStatic.GetFightableCharacters().Where(static fighter => fighter is Monster)];
    }

    private bool Holds(string name) => Find<RoomBehaviorCondition>(name).Evaluate();

    [Fact]
    public void One_blow_more_than_allowed_counts_and_none_of_another_life()
    {
        FightableCharacter[] wolves = BringWolves();
        int counted = 0; // Also the first, which comes before anybody has asked.
        for (int i = 0; i < 5; i++)
        {
            // The call would throw if nobody listened, so the condition must have subscribed to
            // both wolves before its first Evaluate.
            wolves[i % 2].onAttacked!(null!);
            counted += Holds("Fight") ? 1 : 0;
        }
        // maxTriggerTimes is 2, yet three of the five blows hold, which is the one more that the
        // test's name speaks of.
        Assert.Equal(3, counted);

        Find<RoomBehaviorCondition>("Fight").Clear();
        ((Monster)wolves[0]).Release();
        wolves[0].onAttacked!(null!);
        // The tuple is evaluated from left to right: Holds answers first, and onAttacked is read
        // after it. By then the released wolf must have no listener left, though it still had one
        // in the line before.
        Assert.Equal((false, null), (Holds("Fight"), wolves[0].onAttacked));
    }

    [Fact]
    public void Monsters_are_counted_as_they_are_hurt_come_home_and_die()
    {
        // Without a single monster "all dead" is false, not true by default. As each of the three
        // answers is false, || skips none of them.
        Assert.False(Holds("Fallen") || Holds("Hurt") || Holds("Home"));
        FightableCharacter[] wolves = BringWolves();
        Assert.False(Holds("Fallen") || Holds("Hurt") || Holds("Home"));

        wolves[0].transform3D.position = LVector3.zero;
        wolves[0].curHP--;
        // One wolf at the centre isn't enough for "Home", since the other still stands 4 away with
        // a radius of 2. Nor is a loss of HP by one wolf enough for "Hurt".
        Assert.False(Holds("Home") || Holds("Hurt"));
        // The distance is exactly the activeRadius of 2, so the edge belongs to the area.
        wolves[1].transform3D.position = new(0, 0, 2);
        wolves[1].curHP--;
        Assert.True(Holds("Home") && Holds("Hurt"));

        var spawner = Find<MonsterSpawner>("Implementer_Wave");
        spawner.OnMonsterDead((IMonster)wolves[0]);
        // One death satisfies deathCount 1, while AllDead still waits for the second wolf.
        Assert.Equal((true, false), (Holds("One"), Holds("Fallen")));
        spawner.OnMonsterDead((IMonster)wolves[1]);
        Step(); // Removes the spawner.
        // The answers must outlast the spawner, because a stage may ask only after the spawner has
        // gone.
        Assert.True(Holds("Fallen") && Holds("Hurt"));
    }

    [Fact]
    public void Who_dies_before_anybody_asks_has_not_come_home()
    {
        FightableCharacter[] wolves = BringWolves();
        // The wolf dies at x = -4, outside the radius of 2, and nobody has asked before. Its death
        // doesn't excuse it: "Home" stays false although the survivor stands at the centre.
        Find<MonsterSpawner>("Implementer_Wave").OnMonsterDead((IMonster)wolves[0]);
        wolves[1].transform3D.position = LVector3.zero;
        Assert.False(Holds("Home"));
    }

    [Fact]
    public void Players_count_where_the_simulation_has_them()
    {
        Assert.False(Holds("Near"));
        Player[] players = [Join(1), Join(2), Join(3)];
        foreach (Player player in players)
            player.transform3D.position = new(5, 0, 0);
        Assert.False(Holds("Near") || Holds("Visitors"));

        foreach (Player player in players)
        {
            player.transform3D.position = new(3, 0, 0);
            // Each player enters alone and leaves before the next one comes, so at most one is
            // inside at a time. The accumulated total still reaches the triggerCount of 3 with the
            // third. The distance of 3 equals the radius and counts as inside.
            Assert.Equal(player == players[2], Holds("Visitors"));
            Assert.True(Holds("Near"));
            player.transform3D.position = new(5, 0, 0);
        }
        // The total of 3 was reached, but the condition doesn't hold any more once nobody is
        // inside.
        Assert.False(Holds("Visitors"));
        players[0].transform3D.position = LVector3.zero;
        Assert.False(Holds("AllNear"));
        players[1].transform3D.position = players[2].transform3D.position = LVector3.zero;
        Assert.True(Holds("AllNear"));
    }

    [Fact]
    public void A_blow_counts_by_what_it_took_since_the_last_question()
    {
        BaseRoom.SetSelfPlayerID(1);
        // The ID of the own player is set before the player joins. RoomTest.Dispose sets it back
        // to 0.
        Player self = Join(1);
        (int HP, bool Holds)[] course =
        [
            (100, false),
            (91, false),
            (80, true),
            (80, false),
            (90, false),
            (80, true),
            (72, true),
        ];
        foreach ((int hp, bool holds) in course)
        {
            self.curHP = hp;
            Assert.Equal(holds, Holds("Blow"));
        }
    }

    // The range includes its lower end and excludes its upper one: 10 holds, 20 doesn't.
    [Theory]
    [InlineData(0f, false)]
    [InlineData(10f, true)]
    [InlineData(20f, false)]
    public void A_time_of_the_stage_ends_before_its_last_moment(float time, bool holds)
    {
        RoomStatic.OnStageTimeChanged(time);
        Assert.Equal(holds, Holds("Dusk"));
    }

    [Fact]
    public void An_event_is_known_until_the_behaviour_has_ended()
    {
        Loop.OnStageStart();
        Run("MessengerLuaHelper.Broadcast('Call')");
        Assert.False(Holds("Call")); // Other clients and replays know it from the next step on, too.
        Loop.DoUpdate();
        // Asked twice, because a question must not use up the event. Clear does that, as the last
        // check shows.
        Assert.True(Holds("Call") && Holds("Call"));
        Find<RoomBehaviorCondition>("Call").Clear();
        Assert.False(Holds("Call"));
    }

    [Fact]
    public void What_an_author_forgot_is_logged()
    {
        Assert.False(Holds("Lost"));
        Assert.Contains("rbc radius need KvTransform Lost", Messages);
        Assert.Contains("[Command] null handler of RbcMonsterCount: Lost", Messages);
        // Two handlers are called "Twin", one directly under "Cave" and one under "Twins". The
        // complaint names the nested one by its path and must come once.
        Assert.Single(Messages, text => text.Contains("/Cave/Twins/Twin spawns nothing"));
    }
}
