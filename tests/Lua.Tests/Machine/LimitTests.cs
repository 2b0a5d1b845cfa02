using Lua;

/// <summary>Whatever a script does, it ends as a script error and the process lives on.</summary>
public class LimitTests
{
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
    [InlineData("load(function() return 'x = 1 ' end)", "script ran too long|resulting string too large")]
    [InlineData("local function f() return 1 + f() end f()", "stack overflow")]
    [InlineData(
        "local function f() return pcall(f) end local t = {} t[f()] = 1 error('stack overflow')",
        "stack overflow"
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
        var state = new LuaState
        {
            StepLimit = 20_000_000,
            MemoryLimit = 300_000_000,
            StringLimit = 1_000_000,
        };

        var error = Assert.Throws<LuaException>(() => Run(state, script));

        Assert.Contains(reason.Split('|'), part => error.Message.Contains(part));
        Assert.Equal(2, state.Run("return 1 + 1", "after.lua"));
    }

    /// <summary>Sources that nest, flat or deep, beyond what the process's stack could bear.</summary>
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
        string source = start + Repeat(opening, Times) + middle + Repeat(closing, Times);

        var error = Assert.Throws<LuaException>(() => Run(state, source));

        Assert.Contains(reason.Split('|'), part => error.Message.Contains(part));
    }

    private static string Repeat(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    /// <summary>The error for used-up limits is a kind of its own, which scripts can't catch.</summary>
    private static void Run(LuaState state, string script)
    {
        try
        {
            state.Run(script, "hostile.lua");
        }
        catch (LuaLimitException error)
        {
            throw new LuaException((LuaValue)error.Message);
        }
    }
}
