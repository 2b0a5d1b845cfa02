-- a coroutine can pause inside protected calls, iterators and metatable functions
check([[local co = coroutine.wrap(function() local ok, v = pcall(function() return coroutine.yield(1) + 1 end) return ok, v end) co() return co(4)]], "true 5")
check([[local co = coroutine.wrap(function() local ok, e = pcall(function() coroutine.yield(1) error("late") end) coroutine.yield(2) return ok, e end) return co(), co(), co()]], "1 2 false test:1: late")
check([[local co = coroutine.wrap(function() return xpcall(function() error(coroutine.yield(1), 0) end, function(m) return "handled " .. m end) end) co() return co("it")]], "false handled it")
check([[local co = coroutine.wrap(function() return pcall(pcall, coroutine.yield, 1, 2) end) local a, b = co() return a, b, co(3, 4)]], "1 2 true true 3 4")
check([[local co = coroutine.wrap(function() for x in function() return coroutine.yield() end do return x end end) co() return co(7)]], "7")
check([[local co = coroutine.wrap(function() local t = setmetatable({}, {__index = function(t, k) return coroutine.yield(k) end, __add = function() return coroutine.yield("+") end}) return t.x, t + 1 end) return co(), co(5), co(6)]], "x + 5 6")
check([[local co = coroutine.wrap(function() table.foreach({1}, coroutine.yield) end) return pcall(co)]], "false attempt to yield across metamethod/C-call boundary")

-- a table is walked in the order in which its keys came
check([[local t = {} for w in ("the quick brown fox jumps over a lazy dog"):gmatch("%a+") do t[w] = #w end t.quick = nil t.cat = 3 local s = "" for k, v in pairs(t) do s = s .. k .. v .. " " end return s]], "the3 brown5 fox3 jumps5 over4 a1 lazy4 dog3 cat3 ")
check([[local t = {z = 1, y = 2, 10, 20, x = 3, [2.5] = 4, [true] = 5} local s = "" for k, v in pairs(t) do s = s .. tostring(k) .. "=" .. v .. " " end return s]], "1=10 2=20 z=1 y=2 x=3 2.5=4 true=5 ")

-- bits
check([[local bit = require("bit") return bit.band(0xff, 0x0f, 0x3c), bit.bor(1, 2, 4), bit.bxor(5, 1), bit.bnot(0), bit.tobit(0xffffffff), bit.tobit(2^32 + 5), bit.tobit(-1.5)]], "12 7 4 -1 -1 5 -2")
check([[local bit = require("bit") return bit.lshift(1, 31), bit.rshift(-1, 28), bit.arshift(-16, 2), bit.lshift(1, 33), bit.rol(0x12345678, 8) == bit.tobit(0x34567812), bit.ror(1, 1), bit.bswap(0x12345678)]], "-2147483648 15 -4 2 true -2147483648 2018915346")
check([[local bit = require("bit") return bit.tohex(255), bit.tohex(255, 2), bit.tohex(-1, -4), bit.tohex(0x1234, 3), _G.bit == bit, (pcall(bit.band, "x"))]], "000000ff ff FFFF 234 true false")

-- JSON
check([[local json = require("cjson") return json.encode({1, 2.5, "a/b\n\"\1", true, false, json.null, {}}), json.encode({b = 1, a = {x = "é"}}), json.encode("x"), json.encode(nil)]], "[1,2.5,\"a\\/b\\n\\\"\\u0001\",true,false,null,{}] {\"b\":1,\"a\":{\"x\":\"é\"}} \"x\" null")
check([[local json = require("cjson") return json.encode({[1] = "a", [3] = "c"}), json.encode({[1] = 1, x = 2}), pcall(json.encode, {[1] = 1, [100] = 2})]], "[\"a\",null,\"c\"] {\"1\":1,\"x\":2} false Cannot serialise table: excessively sparse array")
check([[local json = require("cjson") local t = json.decode(' {"a" : [1, -2.5e3, {"b": null}], "ü": "\\u00e9\\ud83d\\ude00\\n\\/", "c": true} ') return t.a[1], t.a[2], t.a[3].b == json.null, t["ü"], t.c, #t.a]], "1 -2500 true é😀\n/ true 3")
check([[local json = require("cjson") return pcall(json.decode, "{"), pcall(json.decode, "[1,]"), pcall(json.decode, '{"a" 1}')]], "false false false Expected colon but found '1' at character 6")
check([[local json = require("cjson") return pcall(json.decode, "[1] x")]], "false Expected the end but found 'x' at character 5")
check([[local json = require("cjson") return pcall(json.decode, '"\\x"')]], "false Expected escape code but found 'x' at character 3")
check([[local json = require("cjson") return pcall(json.decode, "")]], "false Expected value but found the end at character 1")
check([[local json = require("cjson") return pcall(json.decode, ("["):rep(2000))]], "false Found too many nested data structures (1001)")
check([[local json = require("cjson") local t = {} t.t = t return pcall(json.encode, t)]], "false Cannot serialise, excessive depth (1001)")
check([[local json = require("cjson") return pcall(json.encode, {f = print})]], "false Cannot serialise function: type not supported")
check([[local json = require("cjson") return pcall(json.encode, {1 / 0})]], "false Cannot serialise number: must not be NaN or Inf")
check([=[local safe = require("cjson.safe") return safe.decode("[1,"), safe.encode({print}), safe.decode("[3]")[1]]=], "nil nil 3")
check([[local safe = require("cjson.safe") return safe.decode("oops")]], "nil Expected value but found 'o' at character 1")

-- functions that could access files or processes are missing
check([[return type(io), os.execute, os.remove, os.rename, os.exit, os.getenv, os.tmpname, dofile, loadfile, package.loadlib, string.dump, debug.getregistry, debug.sethook, debug.setmetatable]], "nil nil nil nil nil nil nil nil nil nil nil nil nil nil")
check([[return (loadstring("\27Lua"))]], "nil")
