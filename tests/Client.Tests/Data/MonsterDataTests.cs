/*
 * Loads monster tables from Lua through the Init functions of MonsterDataManager and reads them
 * back in C# through its getters. The tables are static, so the tests lean on ScriptTest, whose
 * constructor empties them before each test. The logged messages are compared too, which tells a
 * lookup that reports its failure from one that just returns null.
 */
using Engine;
using Lockstep.Math;

public class MonsterDataTests : ScriptTest
{
    [Fact]
    public void A_monster_takes_on_the_level_asked_for()
    {
        // The rows leave gaps on purpose: no effect is called 'Dust', no armour table is loaded
        // and level 4 has no values.
        Run(
            """
            MonsterDataManager.InitMonsterBaseFXConfigs { { configID = 'Glow', fxName = 'FxGlow' } }
            MonsterDataManager.InitMonsterBuffImmune { { buffImmuneID = 1, buffs = 'Burn;Ice' } }
            MonsterDataManager.InitMonsterData { { monsterID = 1001, tag = 'Statue', buffImmuneID = 1, baseFXConfigs = 'Dust;Glow', prefab = 'Golem' } }
            MonsterDataManager.InitMonsterDataHP { { tag = 'Statue', level3 = 1234.9, level5 = 2000 } }
            MonsterDataManager.InitMonsterDatCritResist { { tag = 'Statue', level3 = 1500 } }
            """
        );
        MonsterData golem = MonsterDataManager.GetMonsterData(1001, 3)!;
        // HP loses its fraction (1234.9 gives 1234), while crit resist is taken as a raw value,
        // where 10000 stands for one.
        Assert.Equal(
            (1234, 0, LFloat.FromRaw(1500), 100),
            (golem.basicHP, golem.basicArmor, golem.basicCritResist, golem.maxSP)
        );
        Assert.Equal(["FxGlow"], golem.baseFXs.Select(effect => effect.fxName));
        // A second lookup refills the same object, so golem itself now shows level 5. Its crit
        // resist drops to zero because that row stops at level 3.
        Assert.Same(golem, MonsterDataManager.GetMonsterData(1001, 5));
        Assert.Equal((2000, LFloat.zero), (golem.basicHP, golem.basicCritResist));

        // The failed lookup for level 4 still fills the shared record from its row before it
        // returns null, which brings the overwritten immunities back.
        golem.immnueBuffs = [];
        Assert.Null(MonsterDataManager.GetMonsterData(1001, 4));
        Assert.Equal(["Burn", "Ice"], golem.immnueBuffs);
        Assert.Null(MonsterDataManager.GetMonsterData(9, 1));
        Assert.Equal(
            [
                "MonsterData [1001]: BaseFXConfig has no row [Dust]",
                "No attr config for monster: [tag = Statue, level = 4] in AttrData",
                "No data config for monsterID: [9] in MonsterData",
            ],
            Messages
        );
    }

    [Fact]
    public void Lookups_without_an_answer_are_silent()
    {
        Run(
            "MonsterDataManager.InitMonsterSkillData { { monsterID = 1, stateName = 'Bite', hitBlood = 2, efficiencies = {} } }"
        );
        Assert.Equal(2f, MonsterDataManager.GetMonsterSkillData(1, "Bite")!.hitBlood);
        Assert.Null(MonsterDataManager.GetMonsterSkillData(0, "Bite"));
        Assert.Null(MonsterDataManager.GetMonsterSkillData(1, null));
        Assert.Null(MonsterDataManager.GetMonsterPrefab(1));
        Assert.Null(MonsterDataManager.GetMonsterHeroCorrectionData(1));
        Assert.Empty(Logged);
    }

    [Fact]
    public void Scripts_dress_monsters_with_a_players_body()
    {
        var body = new SceneObject("Body");
        bool isLoaded = false;
        // The hooks are static delegates that scripts assign. With none set, the call returns
        // without running the callback.
        MonsterDataManager.preloadMonsterPlayer = MonsterDataManager.setupMonsterPlayer = null;
        MonsterDataManager.PreloadMonsterPlayer(body, "Knight", () => isLoaded = true);
        Assert.False(isLoaded);
        Run(
            """
            function MonsterDataManager.preloadMonsterPlayer(body, kind, callback) preloaded = kind callback() end
            function MonsterDataManager.setupMonsterPlayer(body, info) dressed = info.name end
            """
        );
        MonsterDataManager.PreloadMonsterPlayer(body, "Knight", () => isLoaded = true);
        MonsterDataManager.SetupMonsterPlayer(body, Table("{ name = 'Ann' }"));
        Assert.True(isLoaded);
        Assert.Equal("Knight Ann", Get<string>("preloaded .. ' ' .. dressed"));
    }
}
