/*
 * Checks functions and tables that cross the border between scripts and C#, in both directions.
 * The base class gives each test a fresh State and Binder, a level 3 actor named Ann as the global
 * "actor", and empty slots in the static Tools. Most tests use Run to store a script function in a
 * delegate slot or event, then call it from C# and compare results. Others go the opposite way,
 * with C# delegates called from scripts or with handles to script values. The remaining ones cover
 * errors, limits and the time after Binder.Close.
 */
using Lua;
using Samples;

public class FunctionTests : BindingTest
{
    [Fact]
    public void Script_functions_fill_delegate_slots()
    {
        Run("function Tools.Twice(x) return x * 2 end");
        Assert.Equal(42, Tools.Twice!(21));
        Assert.Equal("8", Run("return Tools.Twice(4)"));

        // The slot returns a plain object, so the script value decides the C# type: a number
        // becomes a double, a table a TableHandle, the actor the very same C# object, and a
        // missing entry null.
        Run("Tools.Ask = function(what) return ({number = 1.5, text = 'ä', table = {}, actor = actor})[what] end");
        Assert.Equal(1.5, Tools.Ask!("number"));
        Assert.Equal("ä", Tools.Ask("text"));
        Assert.IsType<TableHandle>(Tools.Ask("table"));
        Assert.Same(Actor, Tools.Ask("actor"));
        Assert.Null(Tools.Ask("nothing"));

        Run("Tools.Ask = nil");
        Assert.Null(Tools.Ask);
    }

    /// <summary>
    /// The function is turned into a delegate when stored, and reading the slot must undo that
    /// rather than wrap it again.
    /// </summary>
    [Fact]
    public void A_slot_gives_back_the_function_that_a_script_stored() =>
        Assert.Equal("true", Run("local f = function() end Tools.Twice = f return Tools.Twice == f"));

    /// <summary>
    /// Scripts use add_ and remove_ with the event's name. Removal works only if the same function
    /// leads to an equal delegate both times; otherwise the listener would stay.
    /// </summary>
    [Fact]
    public void Listeners_come_and_go_by_their_function()
    {
        const string script = """
            log = ''
            function hear(who, text) log = log .. who.name .. ' ' .. text .. '. ' end
            function count(damage) log = log .. damage .. '. ' end
            actor:add_Spoke(hear)
            actor:add_onHit(count)
            actor:add_onHit(function(damage) log = log .. 'ouch. ' end)
            """;
        Run(script);
        Actor.Say("hello");
        Actor.Hurt(3);
        Assert.Equal("Ann hello. 3. ouch. ", Run("return log"));

        // The function without a name can't be passed to remove_onHit, so it alone is still heard.
        Run("log = '' actor:remove_Spoke(hear) actor:remove_onHit(count)");
        Actor.Say("hello");
        Actor.Hurt(3);
        Assert.Equal("ouch. ", Run("return log"));
    }

    [Fact]
    public void A_function_returns_the_new_values_of_ref_and_out_parameters()
    {
        // The results are matched by position: the first becomes the new damage, 10 / 2 = 5, and
        // the second the reason, which ends up in Title.
        Run("function actor.corrector(attacker, damage) return damage / 2, 'armour of ' .. attacker.name end");
        Assert.Equal(5, Actor.Hurt(10));
        Assert.Equal("armour of Ann", Actor.Title);

        // A function that returns nothing leaves the ref value as it was, so the damage stays 10.
        Run("actor.corrector = function() end");
        Assert.Equal(10, Actor.Hurt(10));
        Assert.Equal("armour of Ann", Actor.Title);

        Actor.corrector = (Actor _, ref int damage, out string? reason) => reason = "shield of " + --damage;
        // From a script the ref parameter is passed and the out parameter is left out; both come
        // back as results. 10 is lowered to 9 before the text is made.
        Assert.Equal("9, shield of 9", Run("return actor.corrector(actor, 10)"));
    }

    [Fact]
    public void Delegates_of_C_are_functions_to_scripts()
    {
        State["raise"] = Binder.ToScript(Tools.Adder(Actor));
        // The actor starts at level 3 and each call adds one, giving 5.
        Assert.Equal("function, 5", Run("raise() raise() return type(raise), actor.level"));

        // C# gets the same delegate back from a script.
        var raise = Tools.Adder(Actor);
        State["raise"] = Binder.ToScript(raise);
        Assert.Same(raise, Binder.ToObject(State["raise"]));
        Assert.Same(raise, Binder.ToDelegate<Action>(State["raise"].AsFunction!));
    }

    [Fact]
    public void An_error_in_a_script_function_reaches_C_with_value_and_traceback()
    {
        Run(
            "function explode(x)\n  error({code = x})\nend\nTools.Twice = function(x)\n  local r = explode(x) return r\nend"
        );
        var error = Assert.Throws<LuaException>(() => Tools.Twice!(7));
        Assert.Equal(7, error.Value.AsTable!["code"]);
        Assert.Contains("test.lua:2:", error.Traceback);
        Assert.Contains("test.lua:5:", error.Traceback);

        // The result is checked against the delegate's return type, so a wrong one fails in C# at
        // the call.
        Run("Tools.Twice = function() return 'many' end");
        Assert.Contains("number expected, got string", Assert.Throws<LuaException>(() => Tools.Twice!(7)).Message);
    }

    [Fact]
    public void Errors_pass_through_C_to_pcall_but_a_cancellation_does_not_stop_there()
    {
        // The error starts in a script function called by C# code that was itself called by a
        // script. It must pass through the C# frames to pcall unchanged; level 0 keeps a position
        // from being put in front.
        const string script = """
            return pcall(Tools.Repeat, 3, function(i) if i == 1 then error('second', 0) end end)
            """;
        Assert.Equal("false, second", Run(script));
        Assert.Equal(
            "false, test.lua:1: InvalidOperationException: x",
            Run("return pcall(function() actor:Fail('x') end)")
        );
        // The loop counts from 0 to 2, so n ends at 3. The yield comes after Repeat has returned,
        // with no C# frame left in the coroutine.
        Assert.Equal(
            "3",
            Run("return coroutine.wrap(function() Tools.Repeat(3, function(i) n = i + 1 end) coroutine.yield(n) end)()")
        );
        // A cancellation isn't turned into a script error, so pcall can't swallow it. The State
        // must remain usable afterwards.
        Assert.Throws<OperationCanceledException>(() => Run("pcall(Tools.Cancel)"));
        Assert.Equal("1", Run("return 1"));
    }

    /// <summary>
    /// The recursive cases first fail inside pcall and then again without it, so the limit must
    /// still hold after an error was caught. The last two would make C# reserve a huge list for a
    /// script, and are stopped because the member can't be set or isn't there.
    /// </summary>
    [Theory]
    [InlineData("local function f() Tools.Repeat(1, f) end pcall(f) f()", "stack overflow")]
    [InlineData(
        "function Tools.Twice(x) return Tools.Twice(x) + 1 end pcall(Tools.Twice, 1) Tools.Twice(1)",
        "stack overflow"
    )]
    [InlineData(
        "actor:add_onHit(function() actor:Hurt(1) end) pcall(actor.Hurt, actor, 1) actor:Hurt(1)",
        "stack overflow"
    )]
    [InlineData("Tools.Repeat(2e9, function() end)", "ran too long")]
    [InlineData("while true do Tools.Work(50) end", "ran too long")]
    [InlineData("Tools.Names().Capacity = 2e9", "can't be set")]
    [InlineData("Tools.Names():EnsureCapacity(2e9)", "attempt to call method 'EnsureCapacity'")]
    public void Members_help_no_script_past_its_limits(string script, string reason)
    {
        // The other cases must not reach the time limit, even on a busy machine.
        State.TimeLimit = reason == "ran too long" ? TimeSpan.FromSeconds(1) : TimeSpan.FromMinutes(2);

        SmallStack.Run(() => Assert.Contains(reason, ErrorOf(script)));

        // A script stopped at a limit must leave the State and the actor in working order.
        Assert.Equal("5", Run("return actor:Add(2, 3)"));
    }

    [Fact]
    public void C_calls_functions_with_objects_and_gets_objects()
    {
        Run("function Game.rate(actor, bonus) return actor.level + bonus, actor, nil, 'x' end");
        var rate = Binder.FindFunction("Game.rate")!;
        // A nil between results keeps its place as null. Level 3 plus bonus 2 is 5, a double in
        // the list; Call<int> converts the first result only.
        Assert.Equal([5.0, Actor, null, "x"], rate.Call(Actor, 2));
        Assert.Equal(5, rate.Call<int>(Actor, 2));
        Assert.Equal(rate, Binder.FindFunction("Game.rate"));
        Assert.Null(Binder.FindFunction("Game.none"));
        Assert.Null(Binder.FindFunction("Nowhere.none"));

        // A released handle gives no results instead of throwing. The script function itself lives
        // on, so looking it up again gives a valid handle.
        rate.Release();
        Assert.False(rate.IsValid);
        Assert.Empty(rate.Call(Actor, 2));
        Assert.True(Binder.FindFunction("Game.rate")!.IsValid);
    }

    /// <summary>
    /// Delegates made from script functions may outlive the binder. After Close they return default
    /// values: Twice gives 0 instead of 42, and the listener "error", which would throw if it ran,
    /// leaves the damage at 10.
    /// </summary>
    [Fact]
    public void After_the_end_scripts_functions_do_nothing()
    {
        Run("function Tools.Twice(x) return x * 2 end function Game.rate() return 1 end actor:add_onHit(error)");
        var rate = Binder.FindFunction("Game.rate")!;
        Binder.Close();
        Assert.Equal(0, Tools.Twice!(21));
        Assert.Equal(10, Actor.Hurt(10));
        Assert.Empty(rate.Call());
        Assert.Equal(0, rate.Call<int>());
        rate.Release();
    }

    [Fact]
    public void C_reads_and_writes_tables()
    {
        const string script = """
            row = setmetatable({10, 20, 30, name = 'Ann', inner = {}}, {__index = {level = 4}})
            return row
            """;
        var row = (TableHandle)Binder.ToObject(State.Run(script, "test.lua"))!;
        Assert.Equal(3, row.Length);
        // Reading falls back to the metatable, so "level" gives 4 although the row doesn't hold
        // it. Entries lists only what the row itself holds, and indexes start at 1 as in scripts.
        Assert.Equal(("Ann", 4.0, null), (row["name"], row["level"], row["none"]));
        Assert.Equal((20.0, null), (row[2], row[4]));
        Assert.Equal(["1", "2", "3", "name", "inner"], row.Entries.Select(entry => entry.Key.ToString()));
        // Handles are compared by the table behind them, so two reads of the same entry are equal.
        Assert.Equal(row["inner"], row["inner"]);
        Assert.True((TableHandle)row["inner"]! != row);

        row["name"] = Actor;
        row[1] = 11;
        row.Set("level", 5);
        Assert.Equal("true, 11, 5", Run("return row.name == actor, row[1], row.level"));

        // The two numbers don't count as entries: after one Append the length is 1.
        var made = Binder.NewTable(2, 1);
        made.Table.Append(1);
        row["made"] = made;
        Assert.Equal("1", Run("return #row.made"));
    }
}
