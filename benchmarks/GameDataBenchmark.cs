/*
 * Times the loading of 20,000 skill rows and three ways to look up a skill. One Lua table of rows
 * serves both a separate DataTable, which the first measurement fills, and SkillDataManager, which
 * the lookups ask. The basic data, the rows and the skills of player 1 have to be loaded before
 * the lookups. These write into one data object that is used again and again, so its creation is
 * not measured.
 */
using KvPackSystem;
using Lua;

/// <summary>
/// The design tables. Goals: less than 0.1 s for loading 20,000 rows, and no allocations in lookups of skills, which
/// happen inside simulated steps.
/// </summary>
public class GameDataBenchmark : IBenchmark
{
    private const int Skills = 4000;
    private const int Levels = 5;

    /// <summary>
    /// The loops repeat the values of Skills and Levels, so change them together: the label and the
    /// lookups count on ids 1 to 4000 with levels 1 to 5.
    /// </summary>
    private const string MakeRows = """
        local rows = {}
        for id = 1, 4000 do
            for level = 1, 5 do
                rows[#rows + 1] = {
                    skillID = id, level = level, spRequirement = 30, maxStoreTimes = 1, cdTime = 15000, attackDistance = 30000,
                    autoLockTarget = 1, effectIDs = "101;102", statusEffects = "12~1~Burn", efficiencies = { 10000, 12500 },
                }
            end
        end
        return rows
        """;

    public void Run()
    {
        using var world = new Engine.World();
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        scripts.InitStart();
        TableHandle rows = scripts.DoString<TableHandle>(MakeRows, "rows")!;
        // The key needs both parts, as each skillID occurs once per level.
        var table = new DataTable<(int, int), SkillInitiativeData>(data => (data.skillID, data.level), _ => "");
        Measure.Report(
            $"load {Skills * Levels} rows of skill data",
            1,
            calls =>
            {
                // Empties the table, so that each call loads into the same state.
                table.Clear();
                table.Load(rows);
            }
        );

        scripts.DoString(
            """
            local basic = {}
            for id = 1, 4000 do basic[id] = { skillID = id, stateName = "S" .. id } end
            SkillDataManager.InitBasicData(basic)
            """,
            "basic"
        );
        SkillDataManager.InitInitiativeData(rows);
        SkillDataManager.InitPlayerSkillCache(
            1,
            scripts.DoString<TableHandle>(
                "return { attackIDs = { { skillID = 7, level = 3, isAttack = true } } }",
                "skills"
            )!
        );
        // The ID has to be the 1 under which the skills were cached above.
        Player player = new Engine.SceneObject("Player").AddComponent<Player>();
        player.playerData.playerID = 1;
        var data = new SkillInitiativeData();
        Measure.Report(
            "find a skill by id and level, and copy its data",
            1_000_000,
            calls =>
            {
                // Ids and levels start at 1, hence the additions: i = 4003 asks for skill 4 at
                // level 4.
                for (int i = 0; i < calls; i++)
                    SkillDataManager.GetSkillInitiativeData(i % Skills + 1, i % Levels + 1, data);
            }
        );
        Measure.Report(
            "find the data of a player's attack",
            1_000_000,
            calls =>
            {
                for (int i = 0; i < calls; i++)
                    SkillDataManager.GetAttackSkillData(1, player, data);
            }
        );
        Measure.Report(
            "find the data of a player's state",
            1_000_000,
            calls =>
            {
                // The basic data named the state of skill 7 "S7", and that is the skill in the
                // player's cache.
                for (int i = 0; i < calls; i++)
                    SkillDataManager.GetSkillInitiativeData("S7", player, data);
            }
        );
    }
}
