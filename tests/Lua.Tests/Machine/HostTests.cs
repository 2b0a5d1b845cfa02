/*
 * Drives one interpreter from C# and lets its scripts call back into C#, checking what crosses the
 * border in each direction. Functions set with Define or wrapped in a HostFunction receive a
 * LuaCall, read their arguments from it by index from 0, and hand back results through its Return.
 * The tests cover plain values, errors and their tracebacks, C# objects with metatables, modules
 * and coroutines. Several of them run another script after a failure, because the state has to
 * stay usable.
 */
using Lua;

/// <summary>C# and scripts calling each other.</summary>
public class HostTests
{
    private sealed class Monster
    {
        public double Health = 10;
        public bool IsDestroyed;
    }

    /// <summary>
    /// The test framework creates the class anew for each test, so globals, functions and modules
    /// set in one test don't reach another.
    /// </summary>
    private readonly LuaState state = new();

    [Fact]
    public void Values_go_both_ways()
    {
        // The script passes three arguments, so call[5] lies past the end and has to give nil, not
        // an error. Integer drops the fraction of 3.9 and gives 3.
        state.Define("Game.describe", call => call.Return($"{call.Text(0)}:{call.Integer(1)}", call.Count, call[5]));

        state.Run("a, b, c = Game.describe('Größe 中', 3.9, {}) size = #'中'", "test.lua");

        Assert.Equal("Größe 中:3", state["a"].ToString());
        Assert.Equal(3, state["b"]);
        Assert.True(state["c"].IsNil);
        // Lua counts bytes, and this one character takes three of them in UTF-8.
        Assert.Equal(3, state["size"]);
    }

    [Fact]
    public void Script_functions_are_called_with_arguments_and_results()
    {
        var function = state.Run("return function(...) return select('#', ...), ... end", "test.lua");

        Assert.Equal([2, "x", true], state.CallAll(function, "x", true));
        // Only the first result comes back from this form of Call. Here it is the argument count,
        // 0.
        Assert.Equal(0, state.Call(function));

        var results = new LuaValue[3];
        // The script returns 1 and 5, so the call reports two results. The array has room for
        // three, and its last slot must end up as nil.
        Assert.Equal(2, state.Call(function, [5], results));
        Assert.Equal([1, 5, LuaValue.Nil], results);
    }

    [Fact]
    public void Globals_have_dotted_names()
    {
        // Neither Config nor Config.Sound exists yet, so this assignment has to create both tables
        // for the script on the next line to index them.
        state["Config.Sound.volume"] = 0.5;
        state.Run("Config.Sound.volume = Config.Sound.volume * 2", "test.lua");

        Assert.Equal(1, state["Config.Sound.volume"]);
        Assert.True(state["Config.Missing.volume"].IsNil);
        // The path goes on past a number. Reading it from C# gives nil, where a script that
        // indexed a missing value would fail.
        Assert.True(state["Config.Sound.volume.left"].IsNil);
    }

    [Fact]
    public void Byte_strings_survive()
    {
        // Contains a zero, a line break and bytes that are not valid UTF-8, so any detour through
        // C# text would change them. Reversing twice must restore the order.
        byte[] bytes = [0, 255, 13, 10, 128];
        state["bytes"] = LuaString.FromBytes(bytes);

        Assert.Equal(bytes, state.Run("return bytes:reverse():reverse()", "test.lua").AsString!.ToArray());
    }

    [Fact]
    public void A_script_error_carries_its_value_and_traceback()
    {
        state.Run("function inner() error({ code = 7 }) end\nfunction outer()\n  inner()\nend", "dir/test.lua");

        var error = Assert.Throws<LuaException>(() => state.Call(state["outer"]));

        Assert.Equal(7, error.Value.AsTable!["code"]);
        // The function inner is named after the global it was called by. C# called outer directly,
        // so no name is known and the place of its definition stands in.
        Assert.Contains(
            "dir/test.lua:1: in function 'inner'\n\tdir/test.lua:3: in function <dir/test.lua:2>",
            error.Traceback
        );
    }

    [Fact]
    public void An_error_in_CSharp_gets_the_position_of_the_script()
    {
        state.Define("fail", call => throw new LuaException("no such item"));
        state.Define("crash", call => throw new InvalidOperationException("broken"));

        Assert.Equal(
            "test.lua:2: no such item",
            state.Run("return select(2,\npcall(function() fail() end))", "test.lua")
        );

        // An exception that isn't a LuaException gets its type name in the message too, and the
        // exception itself stays reachable as InnerException.
        var error = Assert.Throws<LuaException>(() => state.Run("\ncrash()", "test.lua"));
        Assert.StartsWith("test.lua:2: InvalidOperationException: broken\nstack traceback:", error.Message);
        Assert.Equal("broken", error.InnerException!.Message);
    }

    [Fact]
    public void Errors_pass_through_CSharp_in_between()
    {
        state.Define(
            "twice",
            call =>
            {
                // When the script function fails here, the exception leaves this C# frame as well,
                // and the pcall or xpcall further out must still catch it.
                call.State.Call(call[0]);
                return call.Return(call.State.Call(call[0]));
            }
        );

        // Level 0 keeps a position out of the message, which leaves just 'deep'. The handler of
        // xpcall has to run before the stack is unwound, or its traceback would no longer mention
        // twice. If it doesn't, the script returns the whole handled text, so the failed assertion
        // shows it.
        var result = state.Run(
            """
            local function bad() error('deep', 0) end
            local ok, message = pcall(twice, bad)
            local _, handled = xpcall(function() twice(bad) end, function(m) return m .. debug.traceback() end)
            return message .. (handled:find("in function 'twice'") and ' with traceback' or handled)
            """,
            "test.lua"
        );

        Assert.Equal("deep with traceback", result);
    }

    [Fact]
    public void CSharp_may_catch_an_error_and_go_on()
    {
        state.Define(
            "tryAll",
            call =>
            {
                int failures = 0;
                // The script fails for even numbers, which are 500 of those from 0 to 999. So many
                // caught errors in one call would show it if each left something behind on the
                // stack.
                for (int i = 0; i < 1000; i++)
                {
                    try
                    {
                        call.State.Call(call[0], i);
                    }
                    catch (LuaException)
                    {
                        failures++;
                    }
                }
                return call.Return(failures);
            }
        );

        Assert.Equal(500, state.Run("return tryAll(function(i) if i % 2 == 0 then error('x') end end)", "test.lua"));
        Assert.Equal(1, state.Run("return 1", "test.lua"));
    }

    [Fact]
    public void Objects_of_CSharp_do_what_their_metatable_says()
    {
        var monster = new Monster();
        var metatable = new LuaTable();
        metatable["__index"] = new HostFunction(call => call.Return(call.Host<Monster>(0).Health));
        // The arguments are the object, the key and the new value, so the value has index 2. The
        // key is ignored here, as it is in __index.
        metatable["__newindex"] = new HostFunction(call =>
        {
            call.Host<Monster>(0).Health = call.Number(2);
            return call.Return();
        });
        metatable["__add"] = new HostFunction(call => call.Return(call.Host<Monster>(0).Health + call.Number(1)));
        // The called object counts as the first argument, so m(1, 2) gives 3.
        metatable["__call"] = new HostFunction(call => call.Return(call.Count));
        metatable["__tostring"] = new HostFunction(call => call.Return("a monster"));
        state.HostMetatable = host => host is Monster ? metatable : null;
        state["m"] = state.Wrap(monster);

        // The variable h is read before the assignment and so holds 10, while m + 3 is worked out
        // after it: 12 + 3 = 15. The last two results show that the object equals itself and finds
        // its own entry as a table key.
        Assert.Equal(
            "10 15 3 a monster userdata true 1",
            state.Run(
                "local h = m.health m.health = 12 local t = { [m] = 1 }"
                    + " return table.concat({ h, m + 3, m(1, 2), tostring(m), type(m), tostring(m == m), t[m] }, ' ')",
                "test.lua"
            )
        );
        Assert.Equal(12, monster.Health);
        // HostMetatable returns null for this object because it isn't a Monster, so indexing it is
        // an ordinary script error that names the global.
        state["other"] = LuaValue.FromObject(new object());
        Assert.Contains(
            "attempt to index global 'other' (a userdata value)",
            Assert.Throws<LuaException>(() => state.Run("return other.x", "test.lua")).Message
        );
    }

    [Fact]
    public void A_missing_object_arrives_as_nil()
    {
        // Wrap turns an object into nil if this says it is absent, so scripts can test for a
        // destroyed object as for a missing one. A null reference becomes nil as well.
        state.IsAbsent = host => host is Monster { IsDestroyed: true };

        Assert.True(state.Wrap(new Monster { IsDestroyed = true }).IsNil);
        Assert.True(state.Wrap(null).IsNil);
        Assert.False(state.Wrap(new Monster()).IsNil);
    }

    [Fact]
    public void Modules_come_from_the_given_source()
    {
        var asked = new List<string>();
        // Gets the name as require was given it, with its dot, and answers with source bytes, or
        // null if there is no such module.
        state.ModuleSource = name =>
        {
            asked.Add(name);
            return name switch
            {
                "ui.menu" => "local name = ... return { name = name, fail = function() error('x') end }"u8.ToArray(),
                "broken" => "x ="u8.ToArray(),
                _ => null,
            };
        };

        Assert.Equal("ui.menu", state.Run("require('ui.menu') return require('ui.menu').name", "test.lua"));
        // In positions the dot of the module name has become a slash: ui.menu reports itself as
        // ui/menu.lua.
        Assert.Equal("ui/menu.lua:1: x", state.Run("return select(2, pcall(require('ui.menu').fail))", "test.lua"));
        // Three calls of require have asked the source just once, since a loaded module is kept.
        // The check has to come before the failing calls below, which ask for other names.
        Assert.Equal(["ui.menu"], asked);
        Assert.Contains(
            "module 'other' not found:",
            Assert.Throws<LuaException>(() => state.Run("require('other')", "test.lua")).Message
        );
        Assert.Contains(
            "error loading module 'broken':\n\tbroken.lua:1: unexpected symbol near '<eof>'",
            Assert.Throws<LuaException>(() => state.Run("require('broken')", "test.lua")).Message
        );
    }

    [Fact]
    public void Calls_from_CSharp_run_on_the_present_coroutine()
    {
        state.Define("call", call => call.Return(call.State.Call(call[0])));

        // If the callback ran on another coroutine, the comparison would give false and not
        // 'inside'.
        Assert.Equal(
            "inside",
            state.Run(
                """
                local co
                co = coroutine.create(function()
                  return call(function() return coroutine.running() == co and 'inside' end)
                end)
                return select(2, coroutine.resume(co))
                """,
                "test.lua"
            )
        );
    }

    [Fact]
    public void Cancelling_passes_through_protected_calls()
    {
        state.Define("cancel", call => throw new OperationCanceledException());

        // Other C# exceptions become script errors that pcall can catch. This one must leave both
        // nested pcalls with its type unchanged, so that a script can't hold up a cancellation.
        Assert.Throws<OperationCanceledException>(() => state.Run("pcall(pcall, cancel)", "test.lua"));
    }
}
