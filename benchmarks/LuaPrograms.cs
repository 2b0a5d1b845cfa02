/// <summary>Lua programs that cover all frequent operations of the VM.</summary>
internal static class LuaPrograms
{
    /// <summary>
    /// Each entry is a title and a complete chunk. LuaBenchmark runs it on both VMs, with a fresh
    /// state each time, so a program can rely only on itself and on standard functions that both
    /// offer. The numbers in the titles are worked out by hand and have to follow the loops: 10,000
    /// * 1,000 reads and as many writes make 20M, 5,000,000 rounds with two reads and a write make
    /// 15M, and 2,500 rounds over two tables of 1,000 entries make 5M. The sorting program draws
    /// its own numbers from a fixed start, so it doesn't depend on a VM's random generator.
    /// </summary>
    public static readonly (string Name, string Source)[] All =
    [
        (
            "array reads and writes, 20M",
            """
            local t = {} for i = 1, 1000 do t[i] = i end
            local s = 0
            for r = 1, 10000 do for i = 1, 1000 do s = s + t[i] end end
            for r = 1, 10000 do for i = 1, 1000 do t[i] = r end end
            """
        ),
        (
            "field reads and writes, 15M",
            """
            local o = { x = 1, y = 2, z = 3 }
            local s = 0
            for i = 1, 5000000 do s = s + o.x + o.y o.z = i end
            """
        ),
        (
            "fib(32)",
            """
            local function fib(n) if n < 2 then return n end return fib(n - 1) + fib(n - 2) end
            fib(32)
            """
        ),
        (
            "objects with a method call, 1M",
            """
            local P = {} P.__index = P
            function P.new(x, y) return setmetatable({ x = x, y = y }, P) end
            function P:size() return self.x * self.x + self.y * self.y end
            local s = 0
            for i = 1, 1000000 do s = s + P.new(i, 2):size() end
            """
        ),
        (
            "inherited methods, 3M",
            """
            local A = {} A.__index = A
            function A:f() return self.n end
            local B = setmetatable({}, A) B.__index = B
            local C = setmetatable({}, B) C.__index = C
            local o = setmetatable({ n = 1 }, C)
            local s = 0
            for i = 1, 3000000 do s = s + o:f() end
            """
        ),
        (
            "operators by metatable, 1M",
            """
            local V = {} V.__index = V
            V.__add = function(a, b) return setmetatable({ x = a.x + b.x }, V) end
            V.__lt = function(a, b) return a.x < b.x end
            local a, b = setmetatable({ x = 1 }, V), setmetatable({ x = 2 }, V)
            for i = 1, 1000000 do local c = a + b if c < a then c = a end end
            """
        ),
        ("t[#t + 1] = i, 20,000 times", "local t = {} for i = 1, 20000 do t[#t + 1] = i end"),
        (
            "pairs, 5M entries",
            """
            local t, a = {}, {}
            for i = 1, 1000 do t["k" .. i] = i a[i] = i end
            local s = 0
            for r = 1, 2500 do
              for k, v in pairs(t) do s = s + v end
              for k, v in pairs(a) do s = s + v end
            end
            """
        ),
        ("pcall, 2M", "local f = function(a) return a end for i = 1, 2000000 do pcall(f, i) end"),
        ("errors caught, 50,000", "for i = 1, 50000 do pcall(error, 'x') end"),
        (
            "closures made and called, 2M",
            """
            local s = 0
            for i = 1, 2000000 do local f = function(x) return x + i end s = s + f(1) end
            """
        ),
        (
            "shared variable, 10M calls",
            "local c = 0 local function inc() c = c + 1 end for i = 1, 10000000 do inc() end"
        ),
        (
            "coroutine switches, 1M",
            """
            local co = coroutine.wrap(function() while true do coroutine.yield(1) end end)
            for i = 1, 1000000 do co() end
            """
        ),
        (
            "sorting, 100,000 twice",
            """
            local r = 12345
            local function draw() r = (r * 1103515245 + 12345) % 2147483648 return r end
            local t = {}
            for i = 1, 100000 do t[i] = draw() end
            table.sort(t)
            for i = 1, 100000 do t[i] = draw() end
            table.sort(t, function(a, b) return a > b end)
            """
        ),
        ("joining strings, 1M", "local n = 0 for i = 1, 1000000 do local s = 'a' .. i n = n + #s end"),
        (
            "patterns and table.concat",
            """
            local t = {}
            for i = 1, 100000 do t[#t % 1000 + 1] = 'item' .. i .. ':' .. (i * 0.5) end
            for r = 1, 20 do
              local s = table.concat(t, ',')
              local n = 0
              for w in s:gmatch('[^,]+') do n = n + #w end
              s = s:gsub('item(%d+)', '<%1>')
              s = s:upper():lower():sub(1, 100)
            end
            """
        ),
        ("string.format, 200,000", "for i = 1, 200000 do local x = string.format('%d:%s:%5.2f', i, 'a', i / 3) end"),
        (
            "sieve",
            """
            for r = 1, 3 do
              local f = {}
              for i = 1, 500000 do f[i] = true end
              for i = 2, 700 do if f[i] then for j = i * i, 500000, i do f[j] = false end end end
            end
            """
        ),
        (
            "n bodies",
            """
            local b = {}
            for i = 1, 5 do b[i] = { x = i, y = i * 2, z = i * 3, vx = 0, vy = 0, vz = 0, mass = i } end
            for s = 1, 50000 do
              for i = 1, 5 do
                local a = b[i]
                for j = i + 1, 5 do
                  local c = b[j]
                  local dx, dy, dz = a.x - c.x, a.y - c.y, a.z - c.z
                  local d = dx * dx + dy * dy + dz * dz
                  local m = 0.01 / (d * math.sqrt(d))
                  a.vx = a.vx - dx * c.mass * m a.vy = a.vy - dy * c.mass * m a.vz = a.vz - dz * c.mass * m
                  c.vx = c.vx + dx * a.mass * m c.vy = c.vy + dy * a.mass * m c.vz = c.vz + dz * a.mass * m
                end
              end
              for i = 1, 5 do
                local a = b[i]
                a.x = a.x + 0.01 * a.vx a.y = a.y + 0.01 * a.vy a.z = a.z + 0.01 * a.vz
              end
            end
            """
        ),
    ];

    /// <summary>A data table of about 5 MB, similar to the game's own tables.</summary>
    public static string LargeTable()
    {
        // The text opens with return, so the chunk hands the table to its caller and the VM has to
        // build all of it. A StringBuilder is used because joining strings would copy the whole
        // text for each row. Nothing but the row number goes into a row, so each call gives the
        // same text and both VMs get equal work.
        var source = new System.Text.StringBuilder("return {\n");
        // The length is tested before a row is added, so the text ends less than one row beyond
        // 5,000,000 characters, each of them one byte in UTF-8. That takes between 50,000 and
        // 60,000 rows, so i * 7 is far from overflowing. Doubled braces stand for single ones in
        // the Lua text. Row 500 gets the name 'item 500', the icon "icon_0", the price 500.5, as
        // 3500 % 1000 is 500, and the tags 1, 2 and 5, as 500 % 9 is 5. Names differ in each row,
        // while icons repeat after 500 rows, so the VM meets both new and known strings.
        for (int i = 1; source.Length < 5_000_000; i++)
            source.Append(
                $"[{i}]={{id={i},name='item {i}',icon=\"icon_{i % 500}\",price={i * 7 % 1000}.5,tags={{1,2,{i % 9}}},on=true}},\n"
            );
        // The last row ends with a comma too, which Lua allows before the closing brace, so the
        // loop needs no special case for it.
        return source.Append('}').ToString();
    }
}
