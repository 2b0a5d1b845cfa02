/*
 * Gives each test a fresh Lua machine and emptied static tables and skill caches, so that no rows
 * leak from one test into the next. Derived tests load data with Run, read results with Get or
 * Table, and inspect the log through Messages.
 */
using Engine;
using KvPackSystem;
using Lua;

/// <summary>A test with a script machine of its own and empty data tables.</summary>
public abstract class ScriptTest : WorldTest
{
    /// <summary>
    /// Initialized before the constructor body overwrites the static flag, so Dispose can restore
    /// the earlier value.
    /// </summary>
    private readonly bool isDebugBuild = Const.DebugBuild;

    protected LuaManager Scripts { get; }

    protected ScriptTest(World? world = null)
        : base(world)
    {
        Const.DebugBuild = false; // It would name the columns that nothing reads.
        Scripts = LuaManager.Launch();
        DataTable.ClearAll();
        SkillDataManager.ClearPlayerSkillCache();
    }

    public override void Dispose()
    {
        Const.DebugBuild = isDebugBuild;
        base.Dispose();
    }

    protected IEnumerable<string> Messages => Logged.Select(entry => entry.Text);

    protected void Run(string script) => Scripts.DoString(script, "test.lua");

    protected T? Get<T>(string expression) => Scripts.DoString<T>("return " + expression, "test.lua");

    protected TableHandle Table(string expression) => Get<TableHandle>(expression)!;

    /// <summary>
    /// Fails the test if the script raises no error.
    /// </summary>
    protected string ErrorOf(string script) => Assert.Throws<LuaException>(() => Run(script)).Value.ToString();

    protected static Player MakePlayer(int playerID)
    {
        Player player = new SceneObject("Player").AddComponent<Player>();
        player.playerData.playerID = playerID;
        return player;
    }
}
