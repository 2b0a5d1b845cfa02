-- coroutines
check([[local co = coroutine.create(function(a) local b = coroutine.yield(a + 1) return b * 2 end) local _, x = coroutine.resume(co, 1) local s = coroutine.status(co) local _, y = coroutine.resume(co, 5) return x, s, y, coroutine.status(co)]], "2 suspended 10 dead")
check([[local co = coroutine.wrap(function(...) local n = select("#", ...) while true do n = n + select("#", coroutine.yield(n)) end end) return co(1, 2), co(), co(nil, nil, nil)]], "2 2 5")
check([[return coroutine.running()]], "nil")
check([[local outer outer = coroutine.create(function() local inner = coroutine.create(function() return coroutine.status(outer) end) return coroutine.resume(inner) end) return coroutine.resume(outer)]], "true true normal")
check([[local function gen(n) return coroutine.wrap(function() for i = 1, n do coroutine.yield(i) end end) end local s = 0 for i in gen(5) do s = s + i end return s]], "15")
check([[local co = coroutine.create(function() local co2 = coroutine.wrap(function() coroutine.yield(1) end) co2() coroutine.yield(2) return 3 end) return coroutine.resume(co), select(2, coroutine.resume(co)), coroutine.status(co)]], "true 3 dead")

-- numbers
check([[return math.floor(-3.5), math.ceil(-3.5), math.abs(-2), math.max(1, 5, 3), math.min(4, 2, 8), math.sqrt(2), math.huge, math.pi]], "-4 -3 2 5 2 1.4142135623731 inf 3.1415926535898")
check([[return math.fmod(-5, 3), math.fmod(5, -3), math.mod(7, 3), math.modf(-3.7)]], "-2 2 1 -3 -0.7")
check([[return math.modf(5), math.modf(1/0), math.frexp(8), math.frexp(0.3), math.ldexp(0.5, 4), math.frexp(0)]], "5 inf 0.5 0.6 8 0 0")
check([[return math.pow(2, 10), math.log10(100), math.log(math.exp(1)), math.deg(math.pi), math.rad(180), math.sin(0), math.cos(0), math.atan2(1, 1), math.tanh(0.5)]], "1024 2 1 180 3.1415926535898 0 1 0.78539816339745 0.46211715726001")
check([[math.randomseed(1) for i = 1, 1000 do local r = math.random(3, 5) if r < 3 or r > 5 or r ~= math.floor(r) then return r end end local r = math.random() return r >= 0 and r < 1, math.random(1)]], "true 1")

-- loading
check([[return loadstring("return 7")(), loadstring("return ...")(8), loadstring("x ="), loadstring("x =", "=name")]], "7 8 nil nil name:1: unexpected symbol near '<eof>'")
check([[local n = 0 return load(function() n = n + 1 return ({"return ", "4", nil})[n] end)()]], "4")
check([[return load(function() return nil end)(), pcall(load, "x")]], "nil false bad argument #1 to '?' (function expected, got string)")
check([[module("mm", package.seeall) xx = 5 return _G.mm.xx, package.loaded.mm == _G.mm, _M == _G.mm, _NAME, _PACKAGE, type(print)]], "5 true true mm  function")
check([[module("deep.er") return _NAME, _PACKAGE]], "deep.er deep.")
check([[package.preload.pp = function(n) return {n = n} end return require("pp").n, require("pp") == require("pp"), package.loaded.pp == require("pp")]], "pp true true")
check([[package.preload.qq = function() end return require("qq"), package.loaded.qq]], "true true")
check([[package.preload.loop = function() return require("loop") end return pcall(require, "loop")]], "false test:1: loop or previous error loading module 'loop'")
check([[return require("string") == string, require("_G") == _G, type(package.loaders), _VERSION]], "true true table Lua 5.1")

-- time
check([[return os.date("!%Y-%m-%d %H:%M:%S", 86399), os.date("!%c", 0), os.date("!%x %X %p", 3600), os.date("!%a %A %b %B %d %j %I %y %w %%", 1e9)]], "1970-01-01 23:59:59 Thu Jan  1 00:00:00 1970 01/01/70 01:00:00 AM Sun Sunday Sep September 09 252 01 01 0 %")
check([[local d = os.date("!*t", 0) return d.year, d.month, d.day, d.hour, d.min, d.sec, d.yday, d.wday, d.isdst]], "1970 1 1 0 0 0 1 5 false")
check([[return os.time{year = 2020, month = 1, day = 1, hour = 12} - os.time{year = 2019, month = 12, day = 31, hour = 12}, os.date("%m-%d", os.time{year = 2020, month = 1, day = 32}), os.date("%Y-%m", os.time{year = 2020, month = 14, day = 1})]], "86400 02-01 2021-02")
check([[return os.date("!%U %W", 0), os.date("!%U %W", 1e9), type(os.time()), type(os.clock()), os.difftime(5, 3)]], "00 00 36 36 number number 2")
check([[return pcall(os.time, {year = 2020})]], "false field 'day' missing in date table")

-- debug
check([[return debug.getinfo(1, "l").currentline, debug.getinfo(1, "S").short_src, debug.getinfo(1, "S").what, debug.getinfo(print).what, debug.getinfo(100)]], "1 test main C nil")
check([[local function f() return debug.getinfo(1, "n").name, debug.getinfo(1, "n").namewhat end local a, b = f() return a, b]], "f local")
check([[return debug.traceback("msg"):match("^msg\nstack traceback:\n\t") ~= nil, debug.traceback({}) ~= nil, type(debug.traceback())]], "true true string")
check([[return type(collectgarbage("count")), collectgarbage(), type(gcinfo()), type(tostring({})), tostring(print):match("^function: ") ~= nil]], "number 0 number string true")

-- tracebacks
check([[local co = coroutine.create(function() local function f() coroutine.yield() end f() end) coroutine.resume(co) return debug.traceback(co)]], "stack traceback:\n	[C]: in function 'yield'\n	test:1: in function 'f'\n	test:1: in function <test:1>")
check([[local o = {} function o:m() error("x") end function glob(a) a:m() end local co = coroutine.create(function() glob(o) end) coroutine.resume(co) return debug.traceback(co, "msg")]], "msg\nstack traceback:\n	[C]: in function 'error'\n	test:1: in function 'm'\n	test:1: in function 'glob'\n	test:1: in function <test:1>")
check([[local co = coroutine.create(function() local function tail() local x = nil + 1 end local function f() return tail() end f() end) coroutine.resume(co) return debug.traceback(co)]], "stack traceback:\n	test:1: in function <test:1>\n	(tail call): ?\n	test:1: in function <test:1>")
check([[local co = coroutine.create(function() for x in function() error("in loop") end do end end) coroutine.resume(co) return debug.traceback(co, "")]], "\nstack traceback:\n	[C]: in function 'error'\n	test:1: in function '(for generator)'\n	test:1: in function <test:1>")
check([[local co = coroutine.create(function() pcall(function() table.sort({1, 2}, function() error("y") end) end) local t = setmetatable({}, {__index = function() error("z") end}) return t.x end) coroutine.resume(co) return debug.traceback(co)]], "stack traceback:\n	[C]: in function 'error'\n	test:1: in function <test:1>\n	test:1: in function <test:1>")
check([[local function deep(n) if n == 0 then error("deep") end deep(n - 1) end local co = coroutine.create(deep) coroutine.resume(co, 40) return select(2, debug.traceback(co):gsub("\n", "")), debug.traceback(co):match("%.%.%.")]], "23 ...")
check([[local co = coroutine.create(function() return coroutine.yield() end) coroutine.resume(co) return debug.traceback(co), debug.getinfo(co, 0, "S").what, debug.getinfo(co, 1, "l").currentline, debug.getinfo(co, 2)]], "stack traceback:\n	[C]: in function 'yield'\n	test:1: in function <test:1> C 1 nil")
check([[local function f() error("tail", 2) end local function g() return f() end return pcall(g)]], "false tail")
