/*
 * Feeds the interpreter scripts and sources that loop, recurse, allocate or nest without end, and
 * demands that each ends with an error the host can catch. Every test sets the limits it needs on
 * a fresh LuaState, runs the script, then looks at the message, the time or the memory. Two tests
 * also run a harmless script on the same state, since going over a limit must not spoil it.
 * Another compares two runs, which must stop after the same number of rounds.
 */
using Lua;

/// <summary>A script that exceeds a limit must end with a script error, and must not end the process.</summary>
public class LimitTests
{
    /// <summary>
    /// A bar in the second argument separates messages of which any one will do, for scripts where
    /// it isn't fixed which limit is reached first.
    /// </summary>
    [Theory]
    [InlineData("while true do end", "script ran too long")]
    [InlineData("while true do pcall(function() while true do end end) end", "script ran too long")]
    [InlineData("repeat until false", "script ran too long")]
    [InlineData("for i = 1, math.huge do end", "script ran too long")]
    [InlineData("local function f() return f() end f()", "script ran too long")]
    [InlineData(
        "local function f(n) f(n + 1) f(n + 1) end pcall(f, 1) while true do pcall(f, 1) end",
        "script ran too long"
    )]
    [InlineData(
        "local t = {} for i = 1, 30 do t[i] = i end while true do for k in pairs(t) do end end",
        "script ran too long"
    )]
    [InlineData(
        "coroutine.wrap(function() while true do coroutine.yield(pcall(error)) end end)() while true do end",
        "script ran too long"
    )]
    [InlineData("assert(load(function() return 'x = 1 ' end))", "script ran too long|resulting string too large")]
    [InlineData("local function f() return 1 + f() end f()", "stack overflow")]
    [InlineData(
        "local function f() return pcall(f) end local t = {} t[f()] = 1 error('stack overflow')",
        "stack overflow|script ran too long"
    )]
    [InlineData(
        "local t = {} setmetatable(t, { __index = function(t, k) return t[k] end }) return t.x",
        "stack overflow"
    )]
    [InlineData(
        "local t = {} setmetatable(t, { __lt = function(a, b) return a < b end }) return t < t",
        "stack overflow"
    )]
    [InlineData("local t = {} setmetatable(t, { __index = t }) return t.x", "loop in gettable")]
    [InlineData("local function f(s) return (s:gsub('x', f)) end f('x')", "stack overflow")]
    [InlineData("local function f() return coroutine.wrap(f)() end f()", "stack overflow")]
    [InlineData("return ('x'):rep(1e9)", "too large")]
    [InlineData("local s = 'xxxxxxxx' while true do s = s .. s end", "too large")]
    [InlineData("return table.concat({ ('x'):rep(6e5), ('x'):rep(6e5) })", "too large")]
    [InlineData("return (('x'):rep(1e4):gsub('x', ('y'):rep(1e4)))", "too large")]
    [InlineData("return ('a'):rep(40):find(('a?'):rep(40) .. ('a'):rep(40))", "too complex|ran too long")]
    [InlineData("return ('a'):rep(1e5):find('.-.-.-b')", "too complex|ran too long")]
    [InlineData("while true do pcall(string.find, ('a'):rep(1e5), '.-.-.-b') end", "script ran too long")]
    [InlineData("local s = ('x'):rep(1e6) while true do local t = s:upper() == s:lower() end", "script ran too long")]
    [InlineData("table.insert({}, -2e9, 1)", "script ran too long")]
    [InlineData("return ('x'):rep(1000):find(('x?'):rep(1000))", "too complex")]
    [InlineData("return unpack({}, 1, 1e7)", "too many results")]
    [InlineData("local t = {} for i = 1, 1e9 do t[i] = ('x'):rep(1e5) end", "too much memory|ran too long")]
    public void Hostile_scripts_end(string script, string reason)
    {
        // These limits decide which message a case gets. Two strings of 6e5 characters pass singly
        // but not joined, as 1.2 million is over StringLimit, while an endless loop without large
        // values runs into StepLimit.
        var state = new LuaState
        {
            StepLimit = 20_000_000,
            MemoryLimit = 300_000_000,
            StringLimit = 1_000_000,
        };

        var error = Assert.Throws<LuaException>(() => Run(state, script));

        Assert.Contains(reason.Split('|'), part => error.Message.Contains(part));
        // The state must have dropped the stack and the used-up steps of the failed script, or
        // this short one would fail too.
        Assert.Equal(2, state.Run("return 1 + 1", "after.lua"));
    }

    /// <summary>Sources with so many nested or chained parts that they could overflow the process's stack.</summary>
    [Theory]
    [InlineData("return ", "(", "1", ")", "too many syntax levels")]
    [InlineData("return ", "{", "", "}", "too many syntax levels")]
    [InlineData("return ", "not ", "1", "", "too many syntax levels")]
    [InlineData("", "do ", "", " end", "too many syntax levels")]
    [InlineData("return ", "1 ..", "1", "", "too many syntax levels")]
    [InlineData("local f return f", "", "", "()", "too complex|attempt to call")]
    [InlineData("local a = 1 return a", "", "", " + a", "too complex")]
    public void Hostile_sources_end(string start, string opening, string middle, string closing, string reason)
    {
        const int Times = 200_000;
        var state = new LuaState();
        // With the first case this gives return, 200,000 opening brackets, 1 and as many closing
        // ones. A parser that recursed for each bracket without counting would overflow the
        // process's stack, which no test could catch.
        string source = start + Repeat(opening, Times) + middle + Repeat(closing, Times);

        var error = Assert.Throws<LuaException>(() => Run(state, source));

        Assert.Contains(reason.Split('|'), part => error.Message.Contains(part));
    }

    /// <summary>
    /// One script for each line of the hostile resource. Empty lines and lines that start with a
    /// Lua comment are left out, so a script can't span lines.
    /// </summary>
    public static TheoryData<string> HostileScripts =>
        [.. ScriptTests.Read("hostile").Split('\n').Where(line => line != "" && !line.StartsWith("--"))];

    [Theory]
    [MemberData(nameof(HostileScripts))]
    public void No_script_ends_the_process_or_holds_it_up(string script)
    {
        const int MaxSeconds = 5;
        // Only the time limit is set here. The five seconds allowed above are far more than its
        // 0.2, so a slow machine doesn't fail the test but a script that escapes the limit does.
        var state = new LuaState { TimeLimit = TimeSpan.FromSeconds(0.2), Output = _ => { } };
        state.Define("swallow", Swallow);

        // RunToItsEnd lets script errors pass as a normal end. Any other exception reaches
        // SmallStack, which fails the test, and the small stack makes runaway recursion show
        // early.
        double seconds = WorkTime.Of(() => SmallStack.Run(() => RunToItsEnd(() => state.Run(script, "hostile.lua"))));

        Assert.InRange(seconds, 0, MaxSeconds);
        Assert.Equal(2, state.Run("return 1 + 1", "after.lua"));
    }

    /// <summary>
    /// Runs an action to its end and treats a script error as such an end, while other exceptions
    /// go on to the caller.
    /// </summary>
    private static void RunToItsEnd(Action run)
    {
        try
        {
            run();
        }
        catch (LuaException) { }
    }

    /// <summary>C# code that calls listeners goes on when one of them fails.</summary>
    private static int Swallow(LuaCall call)
    {
        // The error is lost here and the calling script goes on, so a script may try to outlive
        // its limit by failing inside this function over and over.
        RunToItsEnd(() => call.State.Call(call[0]));
        return call.Return();
    }

    [Theory]
    [InlineData("while true do n = n + 1 end")]
    [InlineData("while true do n = n + 1 pcall(error, ('x'):rep(n)) end")]
    [InlineData("while true do n = n + 1 t[n] = { n .. '' } t[-n] = table.concat(t[n]) end")]
    [InlineData("local function f() n = n + 1 f() f() end while true do pcall(f) end")]
    [InlineData("while true do n = n + 1 select('#', unpack({}, 1, n)) setmetatable({}, { [t] = n }) end")]
    public void What_must_end_alike_ends_at_the_same_step(string script)
    {
        LuaValue first = CountRounds(script, "");
        // The earlier script allocates tables, asks for 100,000 results at once and creates a
        // proxy, so the state is no longer fresh. None of that may shift the step at which the
        // endless script stops.
        LuaValue second = CountRounds(
            script,
            "for i = 1, 12345 do local t = { i } end select('#', unpack({}, 1, 1e5)) newproxy(true)"
        );

        Assert.Equal(first, second);
    }

    /// <summary>
    /// Runs an endless script up to the step limit, after another script, and returns the number of its rounds.
    /// </summary>
    private static LuaValue CountRounds(string script, string before)
    {
        var state = new LuaState
        {
            StepLimit = 3_000_000,
            TimeLimit = TimeSpan.Zero,
            MustEndAlike = () => true,
        };
        state.Run(before, "before.lua");
        // Both are globals, as the endless script runs as a chunk of its own and C# reads n after
        // it has failed.
        state.Run("n, t = 0, {}", "start.lua");
        var error = Assert.Throws<LuaLimitException>(() => state.Run(script, "endless.lua"));
        Assert.Contains("ran too long", error.Message);
        return state["n"];
    }

    [Theory]
    [InlineData("for i = 1, 1e9 do t[i] = i end")]
    [InlineData("for i = 1, 1e9 do t[-i] = i end")]
    [InlineData("for i = 1, 1e9 do t[i] = ('x'):rep(2 ^ 24) .. i end")]
    [InlineData("while true do t = { t, {} } end")]
    [InlineData("loadstring('return {' .. ('{},'):rep(2 ^ 24) .. '}')")]
    public void Memory_stays_below_its_limit(string script)
    {
        const long Limit = 200_000_000;
        const long Slack = Limit / 10; // other tests run beside this one
        // The time limit is out of the way, so only memory can end these scripts.
        var state = new LuaState { MemoryLimit = Limit, TimeLimit = TimeSpan.MaxValue };
        state.Run("t = {}", "start.lua");

        var error = Assert.Throws<LuaLimitException>(() => state.Run(script, "large.lua"));

        Assert.Contains("too much memory", error.Message);
        // GetTotalMemory(false) doesn't collect first, so garbage still lying about counts too.
        // With the slack the bound is 220 million bytes.
        Assert.InRange(GC.GetTotalMemory(false), 0, Limit + Slack);
    }

    private static string Repeat(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    /// <summary>Turns the error for exceeded limits, which scripts can't catch, into an ordinary one.</summary>
    private static void Run(LuaState state, string script)
    {
        try
        {
            state.Run(script, "hostile.lua");
        }
        catch (LuaLimitException error)
        {
            // Assert.Throws accepts just the exact type, so the callers could not expect one type
            // for limits and ordinary errors without this. Only the message is carried over.
            throw new LuaException((LuaValue)error.Message);
        }
    }
}
