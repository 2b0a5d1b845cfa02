/*
 * Covers SkillDataManager, which joins three sources: skill tables loaded by scripts, a cache per
 * player of the skills learned, and script hooks that answer what the tables can't. A typical test
 * loads rows with Run, fills a player's cache with Learn and then asks for a skill by attack
 * index, slot, state or ID. Most lookups write into a record passed by the caller and return
 * whether they found anything. Basic rows have to be loaded before the level rows, which take the
 * state name from them.
 */
using Lockstep.Math;

/// <summary>Skills that scripts hand over, and what a player has learned of them.</summary>
public class SkillDataTests : ScriptTest
{
    /// <summary>
    /// Filled anew by each successful lookup. After a failed one it may still hold the previous
    /// skill, so the returned bool has to be checked before the contents.
    /// </summary>
    private readonly SkillInitiativeData data = new();

    /// <summary>Skills 1 to 5, cast in the states S1 to S5, at levels 1 to 3.</summary>
    private void LoadFiveSkills() =>
        Run(
            """
            local basic, initiative = {}, {}
            for id = 1, 5 do
                basic[id] = { skillID = id, stateName = 'S' .. id }
                for level = 1, 3 do
                    initiative[#initiative + 1] = { skillID = id, level = level, efficiencies = {} }
                end
            end
            SkillDataManager.InitBasicData(basic)
            SkillDataManager.InitInitiativeData(initiative)
            """
        );

    /// <summary>
    /// Wraps the given lists in braces to form one Lua table, and uses it to set up the cache of
    /// that player ID.
    /// </summary>
    private void Learn(int playerID, string lists) =>
        SkillDataManager.InitPlayerSkillCache(playerID, Table($"{{ {lists} }}"));

    /// <summary>
    /// Attack indexes start at 1. The record combines the basic row (state name, mask) with the row
    /// of the level the player has learned.
    /// </summary>
    [Fact]
    public void An_attack_finds_the_data_of_its_skill()
    {
        Run(
            """
            SkillDataManager.InitBasicData { { skillID = 1001, stateName = 'Attack01', skillMask = 3 } }
            SkillDataManager.InitInitiativeData {
                { skillID = 1001, level = 2, cdTime = 15000, attackDistance = 30000, efficiencies = { 10000, 12500 } },
            }
            SkillDataManager.InitPlayerSkillCache(7, { attackIDs = { { skillID = 1001, level = 2, isAttack = true } } })
            """
        );
        Player player = MakePlayer(7);
        Assert.True(SkillDataManager.GetAttackSkillData(1, player, data, berror: true));
        Assert.Equal(("Attack01", 3, 2), (data.stateName, data.skillMask, data.level));
        Assert.Equal((LFloat)1.5f, data.cdTime);
        // The row gives no lockTargetDistance, so the attack distance takes its place: raw 30000,
        // which is 3.
        Assert.Equal((LFloat)3, data.lockTargetDistance);
        Assert.Equal([LFloat.one, (LFloat)1.25f], data.efficiencies);
        Assert.Empty(Logged);

        // The same missing index is asked for twice but reported once, and the record keeps skill
        // 1001 from the successful lookup.
        Assert.False(SkillDataManager.GetAttackSkillData(2, player, data, berror: true));
        Assert.False(SkillDataManager.GetAttackSkillData(2, player, data, berror: true));
        Assert.Equal(["GetAttackSkillData attackIndex:2 no attackinfo, call programer"], Messages);
        Assert.Equal(1001, data.skillID);

        // A second attack in the list makes index 2 valid.
        Learn(
            7,
            "attackIDs = { { skillID = 1001, level = 2, isAttack = true }, { skillID = 1001, level = 2, isAttack = true } }"
        );
        Assert.True(SkillDataManager.GetAttackSkillData(2, player, data, berror: true));
    }

    /// <summary>
    /// Both kinds of lookup count positions in the same list, slots from 0 and attacks from 1. The
    /// attack in the middle is therefore attack 2, and the skill after it is slot 2. Attack 1 would
    /// be the first entry, which isn't an attack, so that lookup fails.
    /// </summary>
    [Fact]
    public void A_list_of_skills_counts_attacks_and_slots_together()
    {
        LoadFiveSkills();
        Player player = MakePlayer(1);
        Learn(
            1,
            "skillIDs = { { skillID = 1, level = 1 }, { skillID = 2, level = 1, isAttack = true }, { skillID = 3, level = 1 } }"
        );
        Assert.True(SkillDataManager.GetEquippedSkillData(0, player, data) && data.skillID == 1);
        Assert.True(SkillDataManager.GetAttackSkillData(2, player, data) && data.skillID == 2);
        Assert.True(SkillDataManager.GetEquippedSkillData(2, player, data) && data.skillID == 3);
        Assert.False(SkillDataManager.GetAttackSkillData(1, player, data));

        Learn(1, "runAttackIDs = { { skillID = 4, level = 1, isRunAttack = true } }");
        Assert.True(SkillDataManager.GetRunAttackSkillData(1, player, data) && data.skillID == 4);
    }

    [Fact]
    public void A_new_level_counts_wherever_the_skill_is_used()
    {
        LoadFiveSkills();
        Player player = MakePlayer(1);
        Learn(1, "attackIDs = { { skillID = 2, level = 1, isAttack = true } }");
        // Refreshing merges into the cache. Skill 2 arrives under skillIDs, yet its level 3 also
        // reaches the entry under attackIDs and the lookups by state and by ID.
        SkillDataManager.RefreshPlayerSkillCache(1, Table("{ skillIDs = { { skillID = 2, level = 3 } } }"));
        Assert.True(SkillDataManager.GetAttackSkillData(1, player, data) && data.level == 3);
        Assert.True(SkillDataManager.GetSkillInitiativeData("S2", player, data) && data.level == 3);
        Assert.True(SkillDataManager.GetSkillInitiativeData(2, player, data) && data.level == 3);
        // Skill 5 isn't among those learned, and a lookup by ID then falls back on level 1.
        Assert.True(SkillDataManager.GetSkillInitiativeData(5, player, data) && data.level == 1);

        // Resetting replaces the cache instead of merging, so the attack learned before is gone.
        SkillDataManager.ResetPlayerSkillCache(1, Table("{ skillIDs = { { skillID = 5, level = 2 } } }"));
        Assert.False(SkillDataManager.GetAttackSkillData(1, player, data));
        Assert.True(SkillDataManager.GetEquippedSkillData(0, player, data) && data.skillID == 5);

        // Heros is an undefined global and thus nil. Neither this call nor the next, with its
        // malformed entry, may damage the cache that is already there.
        Assert.Contains("table expected, got nil", ErrorOf("SkillDataManager.ResetPlayerSkillCache(1, Heros)"));
        Assert.ThrowsAny<Exception>(() =>
            SkillDataManager.ResetPlayerSkillCache(1, Table("{ skillIDs = { 'Fire' } }"))
        );
        Assert.True(SkillDataManager.GetEquippedSkillData(0, player, data) && data.skillID == 5);
    }

    [Fact]
    public void An_unknown_state_is_reported_once_for_each_cache()
    {
        LoadFiveSkills();
        Player player = MakePlayer(1);
        Learn(1, "skillIDs = { { skillID = 1, level = 1 } }");
        Assert.Equal(1, SkillDataManager.GetSkillID("S1", player));
        Assert.Equal("S1", SkillDataManager.GetSkillBasicData("S1", player)!.stateName);
        // Two rounds of two different lookups produce a single message, because the cache
        // remembers which state it has reported.
        for (int i = 0; i < 2; i++)
        {
            Assert.Equal(0, SkillDataManager.GetSkillID("S2", player));
            Assert.Null(SkillDataManager.GetSkillBasicData("S2", player));
        }
        Assert.Single(Logged);
        // Clearing the caches also forgets what was reported, so the same state is logged a second
        // time.
        SkillDataManager.ClearPlayerSkillCache();
        SkillDataManager.GetSkillID("S2", player);
        Assert.Equal(2, Logged.Count);
    }

    [Fact]
    public void The_first_row_of_a_key_stays()
    {
        // A repeated key is refused both within one load and across two loads. 'B' and 'C' are
        // each reported, and 'A' stays.
        Run("SkillDataManager.InitBasicData { { skillID = 1, stateName = 'A' }, { skillID = 1, stateName = 'B' } }");
        Run("SkillDataManager.InitBasicData { { skillID = 1, stateName = 'C' } }");
        string report = "SkillBasicData [1]: Duplicated skill basic data. skillID = 1";
        Assert.Equal([report, report], Messages);
        Assert.Equal("A", SkillDataManager.GetSkillBasicData(1)!.stateName);
    }

    [Fact]
    public void A_row_that_cant_be_read_ends_the_load_and_names_its_place()
    {
        string error = ErrorOf(
            """
            SkillDataManager.InitBasicData {
                { skillID = 1 },
                { skillID = 'two' },
                { skillID = 3 },
            }
            """
        );
        // The message gives the script position, the table, the row counted from 1 and the column.
        Assert.Equal(
            "test.lua:1: SkillBasicData, row 2: skillID: The input string 'two' was not in a correct format.",
            error
        );
        // Rows are stored as they are read: the one before the error remains, and the one after it
        // is never reached.
        Assert.NotNull(SkillDataManager.GetSkillBasicData(1));
        Assert.Null(SkillDataManager.GetSkillBasicData(3));
        // A level row must have efficiencies, even if empty. Its key is shown as [1, 0] because
        // the missing level counts as 0.
        Assert.Contains("[1, 0]: efficiencies", ErrorOf("SkillDataManager.InitInitiativeData { { skillID = 1 } }"));
        Assert.Contains("row 2: isn't a table", ErrorOf("SkillDataManager.InitAIData { {}, 5 }"));
    }

    [Fact]
    public void Levels_loaded_before_their_skill_lack_its_name()
    {
        // The state name is copied when the level row is loaded. Loading the basic row afterwards
        // doesn't fill it in, so the level is found but its name stays empty.
        Run("SkillDataManager.InitInitiativeData { { skillID = 1, level = 1, efficiencies = {} } }");
        Run("SkillDataManager.InitBasicData { { skillID = 1, stateName = 'Late' } }");
        Assert.Equal(["SkillInitiativeData [1, 1]: no skillBasicData skillID 1"], Messages);
        Assert.True(SkillDataManager.GetSkillInitiativeData(1, 1, data));
        Assert.Equal("", data.stateName);
        // Level 0 is answered without a message, while a positive level that has no row is
        // reported.
        Assert.False(SkillDataManager.GetSkillInitiativeData(1, 0, data));
        Assert.Single(Logged);
        Assert.False(SkillDataManager.GetSkillInitiativeData(1, 2, data));
        Assert.Equal("Cannot find skill initialive data for [1-2] in SkillInitiativeData", Logged[^1].Text);
    }

    [Fact]
    public void A_monster_casts_the_first_of_its_skills_with_that_state()
    {
        LoadFiveSkills();
        // Skill 6 shares the state S2 with skill 2, so the order of the monster's own list has to
        // decide.
        Run("SkillDataManager.InitBasicData { { skillID = 6, stateName = 'S2' } }");
        Monster monster = new Engine.SceneObject("Troll").AddComponent<Monster>();
        monster.monsterData = new();
        monster.monsterData.From(Table("{ skillIDs = '9;1;2;6' }"));
        // Skill 9 has no basic row: it is reported and passed over, and the search goes on to
        // skill 2. The level used is 1.
        Assert.True(SkillDataManager.GetSkillInitiativeData("S2", monster, data));
        Assert.Equal((2, 1), (data.skillID, data.level));
        Assert.Contains("GetMonsterSkillData no skillBasicData stateName:S2, skillID:9", Messages);
        Assert.False(SkillDataManager.GetSkillInitiativeData("Stomp", monster, data));
        // The message lists the monster's skills with their states. The 9 stands without one since
        // its row is missing.
        Assert.EndsWith("The skills of [Troll]: 9 , 1 S1, 2 S2, 6 S2", Logged[^1].Text);

        // A lookup by ID reaches any loaded skill, even one the monster doesn't have. A lookup by
        // state searches the monster's own list, and fails quietly for no character at all.
        Assert.True(SkillDataManager.GetSkillInitiativeData(3, monster, data) && data.skillID == 3);
        Assert.False(SkillDataManager.GetSkillInitiativeData("S3", monster, data));
        Assert.False(SkillDataManager.GetSkillInitiativeData("S3", (FightableCharacter?)null, data));
    }

    [Fact]
    public void Scripts_answer_questions_about_a_player()
    {
        LoadFiveSkills();
        Player player = MakePlayer(1);
        // Without a script function behind it, a question gets a neutral answer: no bonus and no
        // SP requirement.
        SkillDataManager.getBuffTimeBonus = null;
        Assert.Equal(LFloat.zero, SkillDataManager.GetBuffTimeBonus("Burn", player));
        Assert.Equal(0, SkillDataManager.GetMaxSPRequirementBySkillConfig(player));
        Run(
            """
            asked = 0
            function SkillDataManager.getBuffTimeBonus(buff, info) return info.bonus end
            function SkillDataManager.testBuffImmune(buff, info) return buff == info.immune end
            function SkillDataManager.getDodgeSkillInfo(kind) asked = asked + 1 return kind == 1 and { skillID = 3, level = 2 } or nil end
            function LuaFunctionHelper.GetMaxSPRequirementOfEquippedSkills() return 2.5 end
            function LuaFunctionHelper.GetPassiveSkillsInfo(info) asked = asked + 1 return info.passives end
            """
        );
        // This table is what the script functions receive as info. The bonus of 2500 is a raw
        // value, 0.25.
        player.playerData.luaData = Table("{ bonus = 2500, immune = 'Burn' }");
        Assert.Equal(LFloat.FromRaw(2500), SkillDataManager.GetBuffTimeBonus("Burn", player));
        Assert.True(SkillDataManager.TestBuffImmune("Burn", player) && !SkillDataManager.TestBuffImmune("Ice", player));
        // The script answers 2.5, and the fraction is lost in the conversion to int.
        Assert.Equal(2, SkillDataManager.GetMaxSPRequirementBySkillConfig(player));
        // An error in the script counts as "not immune" and doesn't reach the caller.
        Run("function SkillDataManager.testBuffImmune() error('broken') end");
        Assert.False(SkillDataManager.TestBuffImmune("Burn", player));

        // Both answers are cached, the nil for Floor as well as the skill for Back. Four lookups
        // therefore make two script calls.
        for (int i = 0; i < 2; i++)
        {
            Assert.True(SkillDataManager.GetDodgeSkillData(DodgeType.Back, player, data) && data.level == 2);
            Assert.False(SkillDataManager.GetDodgeSkillData(DodgeType.Floor, player, data));
        }
        Assert.Equal(2, Get<int>("asked"));

        // An empty list isn't cached, since the player may learn a skill at any time. Others are.
        Assert.Empty(SkillDataManager.GetPassiveSkills(player));
        player.playerData.luaData["passives"] = Table("{ { skillID = 4, level = 2 } }");
        Assert.Equal(4, SkillDataManager.GetPassiveSkills(player).Single().skillID);
        Assert.Single(SkillDataManager.GetPassiveSkills(player));
        // An empty passive table gives no complaint about missing rows. Once it holds any row, as
        // below, a missing one is reported.
        Assert.DoesNotContain(Messages, static text => text.Contains("no row"));
        Run("SkillDataManager.InitPassiveData { { skillID = 4, level = 1 } }");
        SkillDataManager.ClearPlayerSkillCache();
        SkillDataManager.GetPassiveSkills(player);
        Assert.Equal("SkillPassiveData has no row [4, 2]", Logged[^1].Text);
        // Two dodge questions and three passive ones: the empty list, the filled list and the one
        // after clearing. The second look at the filled list came from the cache.
        Assert.Equal(5, Get<int>("asked"));
        Run("function LuaFunctionHelper.GetPassiveSkillsInfo() error('broken') end");
        // A player that hasn't been asked about yet is needed here, since the first one's list is
        // cached and the broken function wouldn't be called.
        Assert.Empty(SkillDataManager.GetPassiveSkills(MakePlayer(2)));
        Run("function SkillDataManager.getDodgeSkillInfo() return 5 end");
        // An answer that is neither a table nor nil isn't swallowed as script errors are: the cast
        // fails and the exception reaches the caller.
        Assert.Throws<InvalidCastException>(() => SkillDataManager.GetDodgeSkillData(DodgeType.Normal, player, data));
    }

    /// <summary>
    /// CorrectSkillData first copies the skill into a second record, and the mode is applied to
    /// that one, so the source keeps its requirement of 5.
    /// </summary>
    [Fact]
    public void A_mode_changes_a_copy_of_the_skill()
    {
        Run(
            "function SkillDataManager.getSkillMode() return { spRequirementBonus = 0.5, efficiencyBonus = 0.2, effectIDs = '7;' } end"
        );
        data.From(Table("{ skillID = 1, spRequirement = 5, effectIDs = '1', efficiencies = { 10000 } }"));
        var changed = new SkillInitiativeData();
        SkillDataManager.CorrectSkillData(data, changed);
        SkillDataManager.CorrectSkillDataByMode(changed, MakePlayer(1));
        // The bonus is a share of the original: 5 * 1.5 = 7.5, which ends up as 8.
        Assert.Equal((8, 5), (changed.spRequirement, data.spRequirement));
        Assert.Equal([(LFloat)1.2f], changed.efficiencies);
        // The mode's list replaces the skill's own instead of extending it. The trailing semicolon
        // adds a 0.
        Assert.Equal([7, 0], changed.effectIDs);
        // The hook is static and would otherwise outlast this test.
        SkillDataManager.getSkillMode = null;
    }

    [Fact]
    public void Scripts_query_skills_themselves()
    {
        LoadFiveSkills();
        Run("SkillDataManager.InitPassiveData { { skillID = 4, level = 2, statusEffects = 'Haste' } }");
        Assert.Equal("S3", Get<string>("SkillDataManager.GetSkillBasicData(3).stateName"));
        // Lists from C# keep their zero-based index in Lua, hence [0]. Haste names no level and
        // takes 2 from its row.
        Assert.Equal(
            "Haste 2",
            Get<string>(
                "(function() local e = SkillDataManager.GetSkillPassiveData(4, 2).statusEffects[0] return e.effectName .. ' ' .. e.level end)()"
            )
        );
        // The script creates the record itself and passes it last. The call fills that object in
        // place and returns the bool, just as it does for C# callers.
        Run("record = SkillInitiativeData() found = SkillDataManager.GetSkillInitiativeData(3, 2, nil, record)");
        Assert.Equal((true, 2), (Get<bool>("found"), Get<int>("record.level")));
    }
}
