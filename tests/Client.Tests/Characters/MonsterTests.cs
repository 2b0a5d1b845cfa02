/*
 * Checks monsters from their making to their death: the values they get from the data tables,
 * their place on the RoomStatic roster, fury, status effects, loot, and the messages and callbacks
 * that tell of them. The constructor fills the tables by script and listens to three messages,
 * whose handlers write short texts into one shared list. A test makes its monsters with Make, from
 * a pool or through a spawner, acts on them and compares what TakeHeard returns. The order of
 * those texts counts, since they are joined into one string.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>How monsters are set up, and the loot and events of their death.</summary>
public class MonsterTests : RoomTest
{
    private readonly List<string> heard = [];

    /// <summary>
    /// Monster 2 is an Orc with a Monster component and monster 3 a Hero with a Player component,
    /// so both kinds of figure are covered. The hero's 0 health and -3 attack are there on purpose:
    /// a later test expects both to be raised to 1.
    /// </summary>
    public MonsterTests()
        : base(
            """ { "name": "Wave", "components": { "KvTransform": {}, "RoomCommandHandler": { "commandID": 7 } } } """
        )
    {
        AddTemplate("Orc", Body + "\"Monster\": { \"furyInfo\": { \"attackFactor\": 1.5, \"moveSpeedFactor\": 2 } }");
        AddTemplate("Hero", Body + "\"Player\": {}");
        Run(
            """
            MonsterDataManager.InitMonsterBuffImmune { { buffImmuneID = 1, buffs = 'Ice' } }
            MonsterDataManager.InitMonsterData {
                { monsterID = 2, prefab = 'Orc', tag = 'orc', buffImmuneID = 1, buffTimeBonuses = 'Burn~5000;Burn~100' },
                { monsterID = 3, prefab = 'Hero', tag = 'hero', name = 'Shade', heroID = 4 }
            }
            MonsterDataManager.InitMonsterDataHP { { tag = 'orc', level1 = 1000 }, { tag = 'hero', level1 = 0 } }
            MonsterDataManager.InitMonsterDataAttack { { tag = 'orc', level1 = 101 }, { tag = 'hero', level1 = -3 } }
            MonsterDataManager.InitMonsterSkillData { { monsterID = 2, stateName = 'Bite', statusEffects = '12~1~Burn', efficiencies = {} } }
            """
        );
        Messenger.AddListener<int>(MessengerEvents.ON_MONSTER_SPAWNED_WITH_FACTION, OnSpawned);
        Messenger.AddListener<MonsterSpawner?, FightableCharacter?, MonsterSpawnInfo?>(
            MessengerEvents.ON_MONSTER_DEAD,
            OnDead
        );
        Messenger.AddListener<int>(MessengerEvents.ON_MONSTER_DEAD_WITH_FACTION, OnDeadWithFaction);
    }

    /// <summary>
    /// The text ends with a comma, so whoever uses it must add at least one more component after it
    /// to get valid JSON.
    /// </summary>
    private const string Body = """
        "KvTransform": {}, "KvCharacterMoveAgent": {},
        "KvColliderProxy": { "allColliderInfos": [{ "colType": "Sphere", "radius": 1 }] },
        """;

    /// <summary>
    /// Taking away a handler that was not added does nothing, so tests that never listened to the
    /// log can end here too. The handlers refer to this object and must not hear what later tests
    /// send.
    /// </summary>
    public override void Dispose()
    {
        Log.Written -= OnFault;
        Messenger.Cleanup();
        base.Dispose();
    }

    private void OnSpawned(int faction) => heard.Add($"spawned {faction}");

    private void OnDead(MonsterSpawner? spawner, FightableCharacter? attacker, MonsterSpawnInfo? info) =>
        heard.Add($"dead {(spawner == null ? "alone" : "of a wave")} {info?.networkID}");

    private void OnDeadWithFaction(int faction) => heard.Add($"dead {faction}");

    /// <summary>
    /// Entries of the Info level are left out. The long texts of missing loot are cut down to
    /// "reward [5]" or "food [6]", so that drops can stand in the same list as the messages and
    /// their order can be compared.
    /// </summary>
    private void OnFault(LogEntry entry)
    {
        if (entry.Level != LogLevel.Info)
            heard.Add(
                entry
                    .Text.Replace("No reward config match with rewardID:", "reward")
                    .Replace("Cannot find the config for food", "food")
            );
    }

    /// <summary>
    /// Reading empties the list, so the next comparison sees just what came after this one.
    /// </summary>
    private string TakeHeard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    /// <summary>
    /// The script hands the figure over in a global variable, which is read right after the call,
    /// so CreateCharacter has to call back before it returns. The name is set before SpawnMonster
    /// because the network ID is appended to it: "Orc" and 17 give "Orc17". Empty data leave a
    /// trailing comma, which a Lua table allows.
    /// </summary>
    private FightableCharacter Make(string template, string data)
    {
        Run($"CharacterHelper.CreateCharacter('{template}', function(made) figure = made end)");
        var figure = Get<SceneObject>("figure")!;
        figure.Name = template;
        Run($"CharacterHelper.SpawnMonster(figure, {{ monsterID = 2, level = 1, faction = 7, {data} }})");
        return figure.GetComponent<FightableCharacter>()!;
    }

    [Fact]
    public void A_script_makes_a_monster_of_a_figure()
    {
        FightableCharacter orc = Make("Orc", "networkID = 17, hpBonus = 5000, isBoss = 2");
        Assert.Same(orc, RoomStatic.GetCharacter("Orc17"));
        // The name without the number must be gone from the roster, or the same monster could be
        // found under two names.
        Assert.Null(RoomStatic.GetCharacter("Orc"));
        // A bonus of 10000 would double the health: 1000 * (1 + 5000 / 10000) = 1500.
        Assert.Equal((1500, 1500, 17, 7), (orc.curHP, orc.maxHP, orc.networkID, orc.faction));
        Assert.False(((Monster)orc).isBoss);
        Assert.Equal(Vector3.One, orc.fxScale); // Its data have none, and the mark of its side must be seen.
        Assert.Contains(orc.GetComponent<KvColliderProxy>(), KvPhysicsManager.instance.collisionSystem.Colliders);

        orc.Kill(ignoreDeadState: false);
        Assert.Equal("spawned 7, dead alone 17, dead 7", TakeHeard());
    }

    /// <summary>
    /// A monster can leave without being killed, by being destroyed or by going back to its pool.
    /// The spawner must count both ways, or the wave would not finish.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wave_hears_once_of_each_monster_that_leaves_alive(bool isDestroyed)
    {
        var spawner = new SceneObject("Spawner").AddComponent<MonsterSpawner>();
        var wave = new RoomCommandData { commandType = RoomCommandType.SpawnMonster };
        wave.monsterData.monsterInfos.Add(new() { monsterID = 2, level = 1 });
        wave.monsterData.monsterInfos.Add(new() { monsterID = 3, level = 1 });
        spawner.Execute(wave, Find<RoomCommandHandler>("Wave"));
        int told = 0;
        spawner.onMonsterDead = () => told++;
        // The loop runs over a copy, because a monster that leaves may be taken out of the list
        // meanwhile.
        foreach (IMonster monster in spawner.aliveMonsters.ToArray())
        {
            SceneObject figure = monster.GetCharacter().SceneObject;
            if (isDestroyed)
                figure.Destroy();
            else
                World.Pools.Find(PoolKey.MONSTER)!.Despawn(figure);
            // The step is finished after each monster, so that a departure put off to the end of
            // the step is carried out before the next one and a second report would be counted.
            World.FinishSimulatedStep();
        }
        Assert.Equal((2, true), (told, spawner.IsFinished()));
    }

    [Fact]
    public void A_monster_on_the_roster_changes_its_name_there()
    {
        // A monster from the pool is on the roster under the name of its object before it has any
        // data. The network ID then changes that name, and the old entry has to go with it.
        Monster wolf = World
            .Pools.Find(PoolKey.MONSTER)!
            .Spawn(World.Assets.Find<SceneObject>("Orc"), default, Quaternion.Identity)!
            .GetComponent<Monster>()!;
        string name = wolf.SceneObject.Name;
        Assert.Same(wolf, RoomStatic.GetCharacter(name));
        CharacterHelper.SpawnMonster(wolf.SceneObject, Table("{ monsterID = 2, level = 1, networkID = 5 }"));
        Assert.Null(RoomStatic.GetCharacter(name));
        Assert.Same(wolf, RoomStatic.GetCharacter(name + "5"));
    }

    [Fact]
    public void A_player_shaped_monster_without_a_spawner_dies_in_silence()
    {
        FightableCharacter hero = Make("Hero", "networkID = 18");
        Assert.Same(hero, RoomStatic.GetCharacter("Hero18"));
        // What was heard while the hero was made is thrown away, so the empty text below speaks of
        // its death alone.
        TakeHeard();
        hero.Kill(ignoreDeadState: false);
        Assert.Equal("", TakeHeard());
    }

    [Fact]
    public void Fury_adds_to_attack_and_speed_and_shows_on_the_body()
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        var shader = new Shader("Fur");
        settings.monsterOptions.monsterFuryMaterial = new(shader, "Red");
        Monster orc = (Monster)Make("Orc", "");
        orc.bodyMesh = new SceneObject("Body").AddComponent<SkinnedMeshRenderer>();
        orc.bodyMesh.SharedMaterials = [new(shader, "Fur")];
        orc.EnableFuryMode(true);
        // The second call must change nothing. Attack goes from 101 to 151, as 101 * 1.5 = 151.5
        // loses its fraction, and speed from 3 to 6; applying the factors twice would give 12 for
        // the speed.
        orc.EnableFuryMode(true);
        Assert.Equal((151, (LFloat)6), (orc.attack, orc.GetAdjustedMoveSpeed(3)));
        Assert.Equal(["Red", "Fur (Instance)"], orc.bodyMesh.Materials.Select(material => material!.Name));

        // Death has to end the fury as well: attack, speed and materials return to what they were
        // without a call of EnableFuryMode(false).
        orc.Kill(ignoreDeadState: false);
        Assert.Equal((101, (LFloat)3), (orc.attack, orc.GetAdjustedMoveSpeed(3)));
        Assert.Equal(["Fur (Instance)"], orc.bodyMesh.Materials.Select(material => material!.Name));

        orc.EnableFuryMode(true);
        orc.RemoveStatus(CharacterStatusMask.Furious); // As the end of a status effect may do.
        // The status is already gone here, so the status alone can't decide whether there is
        // something to undo. The red material must still be taken off.
        orc.EnableFuryMode(false);
        Assert.Equal(["Fur (Instance)"], orc.bodyMesh.Materials.Select(material => material!.Name));
    }

    /// <summary>
    /// The effect belongs to frame 12 of Bite and comes when that frame lies after the first number
    /// and not after the second. From 11 to 12 it comes; from 12 to 13 it has already been, so it
    /// isn't given twice.
    /// </summary>
    [Theory]
    [InlineData("Bite", 11, 12, true)]
    [InlineData("Bite", 12, 13, false)]
    [InlineData("Bite", 0, 11, false)]
    [InlineData("Howl", 0, 99, false)]
    public void Effects_come_with_their_frame_of_an_attack(string state, int before, int now, bool comes)
    {
        FightableCharacter orc = Make("Orc", "");
        Assert.Equal(comes, orc.GenerateStatusEffectByStateName(state, 0, before, now, orc));
        // Burn is listed twice, with 5000 and 100, and the first entry counts: 5000 / 10000 = 0.5.
        // Ice has no entry and gives zero.
        Assert.Equal(((LFloat)0.5f, LFloat.zero), (orc.GetBuffTimeBonus("Burn"), orc.GetBuffTimeBonus("Ice")));
    }

    [Fact]
    public void Effects_for_a_state_that_a_monster_lacks_are_reported_once()
    {
        // The machine of this template has a state named "Bit", while the table has effects for
        // "Bite". Two monsters are made from it, and the log may hold just one entry about that.
        AddTemplate("Biter", Body + "\"Monster\": {}, \"Vantrels\": {}, \"CharacterBaseState\": { \"name\": \"Bit\" }");
        Make("Biter", "");
        Make("Biter", "");
        Assert.Single(Logged, static entry => entry.Text.StartsWith("[Biter] has no state [Bite]"));
    }

    [Theory]
    [InlineData("Orc", 2, "reward [5], food [6]]")]
    [InlineData("Hero", 3, "reward [5]")]
    public void Each_life_leaves_its_loot_and_tells_its_spawner_once(string template, int monsterID, string loot)
    {
        // The script keeps the data in a global before it passes them on, so that the end of the
        // test can read them. Each life overwrites it, which leaves the data of the second.
        Run(
            """
            MonsterDataManager.setupMonsterPlayer = function(figure, data)
                setup = data
                CharacterHelper.SetPlayerInfoByCharacter(figure, data, nil)
            end
            """
        );
        var spawner = new SceneObject("Spawner").AddComponent<MonsterSpawner>();
        spawner.onMonsterDead = () => heard.Add("spawner");
        var info = new MonsterSpawnInfo();
        // The tables have none of its loot, so each drop is recorded by its error in the log.
        info.From(
            Table(
                $$"""
                {
                    monsterID = {{monsterID}}, level = 1, networkID = 9, faction = 3, strategyLevel = 4,
                    rewardData = { rewardItemInfos = { { rewardID = 5 } } }, foodInfos = { { foodID = 6, networkID = 7 } },
                }
                """
            )
        );
        // Listening to the log begins after the setup, so that errors from there can't get among
        // the loot.
        Log.Written += OnFault;
        SpawnPool pool = World.Pools.Find(PoolKey.MONSTER)!;
        SceneObject? first = null;
        for (int life = 0; life < 2; life++)
        {
            SceneObject figure = pool.Spawn(World.Assets.Find<SceneObject>(template), default, Quaternion.Identity)!;
            // The second life must run on the very same object, otherwise nothing left over from
            // the first could show.
            Assert.Same(first ??= figure, figure);
            IMonster monster =
                template == "Hero" ? figure.GetOrAddComponent<MonsterPlayer>() : figure.GetComponent<Monster>()!;
            // No wave is executed here, so the monster is entered by hand in the list that the
            // spawner would fill itself.
            spawner.aliveMonsters.Add(monster);
            monster.Init(spawner, info, null);
            FightableCharacter fighter = monster.GetCharacter();
            Assert.Same(fighter, RoomStatic.GetCharacter(figure.Name));
            Assert.Equal(4, fighter.strategyLevel);
            // A hero that serves as a monster is on the roster but must not count among the real
            // players.
            Assert.Empty(RoomStatic.GetRealPlayers());
            fighter.Kill(ignoreDeadState: false);
            // Loot comes first, then the callback of the spawner, then the two messages. There is
            // no "spawned 3", as Init with a spawner doesn't send that message, unlike
            // SpawnMonster in Make.
            Assert.Equal($"{loot}, spawner, dead of a wave 9, dead 3", TakeHeard());
            // The body stays in use until its dead state is over. This call sends it back to the
            // pool and takes its name off the roster.
            fighter.OnDeadStateEnd();
            Assert.False(pool.IsSpawned(figure));
            Assert.Null(RoomStatic.GetCharacter(figure.Name));
        }
        if (template == "Hero")
            Assert.Equal(
                "1002 Shade 1 1 4",
                Get<string>(
                    "setup.playerID .. ' ' .. setup.name .. ' ' .. setup.maxHP .. ' ' .. setup.attack .. ' ' .. setup.currentHeroID"
                )
            );
    }

    [Fact]
    public void A_building_leaves_a_ruin_even_after_a_single_blow_and_is_whole_in_its_next_life()
    {
        SceneObject template = Template.Read(
            World,
            $$"""
            {
                "components": { {{Body}} "Monster": { "completeModel": "/Whole", "ruin": "/Ruin", "destroyOnDead": false } },
                "children": [{ "name": "Whole" }, { "name": "Ruin", "active": false }]
            }
            """,
            "Hut"
        );
        SpawnPool pool = World.Pools.Find(PoolKey.MONSTER)!;
        for (int life = 0; life < 2; life++)
        {
            SceneObject hut = pool.Spawn(template, default, Quaternion.Identity)!;
            Assert.Equal((true, false), (IsShown("Whole"), IsShown("Ruin")));
            // The dead state ends here without Kill before it. The ruin must appear all the same,
            // so it can't depend on damage seen earlier.
            hut.GetComponent<Monster>()!.OnDeadStateEnd();
            Assert.Equal((false, true), (IsShown("Whole"), IsShown("Ruin")));
            // With destroyOnDead false the ruin stays in place, so the test releases it itself.
            // The next pass then checks at its start that the models have been switched back.
            hut.GetComponent<Monster>()!.Release();

            bool IsShown(string model) => hut.FindChild(model)!.ActiveSelf;
        }
    }
}
