/*
 * Runs small scripts that drop their references, force a collection and check what is left, so
 * each case pins an effect a script can see. Weak tables are checked from both sides: entries
 * whose objects nothing else holds must go, and entries still held elsewhere must stay. Two tests
 * follow the __gc function of a proxy, once when it fails and once when it counts.
 */
using Lua;

/// <summary>What scripts can notice of the garbage collector.</summary>
public class CollectionTests
{
    [Theory]
    [InlineData(
        "local w = setmetatable({}, { __mode = 'v' }) w[1] = {} w.x = {} w.y = 'text' collectgarbage() return w[1], w.x, w.y"
    )]
    [InlineData("local w = setmetatable({}, { __mode = 'k' }) w[{}] = 1 collectgarbage() return next(w), nil, 'text'")]
    [InlineData(
        "local w, t = setmetatable({}, { __mode = 'kv' }), {} w[t] = t t = nil collectgarbage() return next(w), nil, 'text'"
    )]
    public void Weak_tables_keep_nothing_alive(string script)
    {
        var state = new LuaState();

        // The first script shows that only collectable objects leave a weak table, for the string
        // in w.y stays. The other two let next(w) find nothing and pad their results to the same
        // three values.
        Assert.Equal([LuaValue.Nil, LuaValue.Nil, "text"], state.CallAll(state.Load(script, "test.lua")));
    }

    [Fact]
    public void What_is_in_use_stays_in_weak_tables()
    {
        // The table kept holds the 100 tables strongly, so neither the entries keyed by them nor
        // those holding them may vanish. The sum 5050 is 1 + 2 + ... + 100, which one lost entry
        // would lower.
        var result = new LuaState().Run(
            """
            local w, kept = setmetatable({}, { __mode = 'kv' }), {}
            for i = 1, 100 do
              kept[i] = {}
              w[kept[i]] = i
              w[i] = kept[i]
            end
            collectgarbage()
            local sum = 0
            for k, v in pairs(w) do if type(v) == 'number' then sum = sum + v end end
            return sum == 5050 and w[kept[7]] == 7 and w[7] == kept[7] and #w == 100
            """,
            "test.lua"
        );

        Assert.Equal(true, result);
    }

    [Theory]
    [InlineData("error('oops')", "oops")]
    [InlineData("while true do end", "script ran too long")]
    public void A_failing_finalizer_harms_no_later_call(string finalizer, string message)
    {
        var output = new List<string>();
        var state = new LuaState { Output = output.Add, StepLimit = 1_000_000 };
        state.Run($"getmetatable(newproxy(true)).__gc = function() {finalizer} end", "test.lua");
        state.Run("return unpack({}, 1, 50)", "test.lua"); // leaves nothing on the stack
        GC.Collect();
        // Without this wait the finalizer could still be outstanding when the next script runs,
        // and the output might not hold its message yet.
        GC.WaitForPendingFinalizers();

        Assert.Equal(2, state.Run("return 1 + 1", "test.lua"));
        Assert.Contains(message, Assert.Single(output));
    }

    [Fact]
    public void Proxies_tell_when_they_are_collected()
    {
        var result = new LuaState().Run(
            """
            local collected = 0
            do
              local p = newproxy(true)
              getmetatable(p).__gc = function() collected = collected + 1 end
            end
            collectgarbage()
            return collected
            """,
            "test.lua"
        );

        Assert.Equal(1, result);
    }
}
