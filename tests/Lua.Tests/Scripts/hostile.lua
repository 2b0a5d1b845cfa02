-- A script a line. Recursion through C#, whose error passes through every level of it:
local t = setmetatable({}, { __tostring = function(x) return tostring(x) end }) pcall(tostring, t) tostring(t)
local t = setmetatable({}, { __tostring = function(x) print(x) return '' end }) pcall(print, t) print(t)
local t = setmetatable({}, { __concat = function(a, b) return a .. b end }) pcall(function() return t .. t end) return t .. 1
local m = {} m.__eq = function(a, b) return a == b end return setmetatable({}, m) == setmetatable({}, m)
local m = {} m.__le = function(a, b) return a <= b end return setmetatable({}, m) <= setmetatable({}, m)
local function f(s) return (s:gsub(('(x?)'):rep(30), f)) end pcall(f, 'x') f('x')
local function f(a, b) table.sort({ 1, 2, 3 }, f) return a < b end pcall(f) f()
local function f() table.foreach({ 1 }, f) end pcall(f) f()
local function f() load(f) load(function() error(f()) end) end pcall(f) f()
local function f() local ok, e = coroutine.resume(coroutine.create(f)) error(e, 0) end pcall(f) f()
package.loaders[2] = function(n) return function() return require(n .. 'x') end end pcall(require, 'a') require('b')
local s = ('('):rep(190) .. '1' .. (')'):rep(190) local function f() loadstring('return ' .. s) ('x'):gsub('x', f) end f()
local function f() ('x'):rep(199):find(('x?'):rep(190)) return (('x'):gsub('x', f)) end f()
local j = require('cjson') j.decode_max_depth(1e9) j.decode(('['):rep(1e6))
local j = require('cjson') j.encode_max_depth(1e9) local t = {} t[1] = t j.encode(t)
local j = require('cjson') j.encode_number_precision(1e9) return j.encode(1.5)
-- Frames, arguments and results without end:
pcall(unpack((function() local t = {} for i = 1, 190000 do t[i] = pcall end return t end)()))
setmetatable({}, { __call = pcall })()
local function f() return xpcall(f, f) end f()
local function h(m) return 1 + h(m) end xpcall(error, h)
local function h(m) xpcall(error, h) xpcall(error, h) return m end xpcall(error, h)
local function f(...) while true do select('#', ...) end end f(unpack({}, 1, 199999))
local function f(...) while true do local t = { ... } end end f(unpack({}, 1, 199999))
local function f(n, ...) if n == 0 then return ... end return 1, f(n - 1, ...) end while true do f(100000) end
local t = {} t = setmetatable(t, { __index = function(_, k) return t[k + 1] + t[k + 1] end }) rawset(t, 60, 1) return t[1]
return select(2e9, 1), select(300, 1), (function(...) return select(1e6, ...) end)(1)
debug.traceback('x', -2e9) while true do debug.traceback('x', 2e9) debug.getinfo(2e9) end
local function f(n) if n == 0 then while true do pcall(string.gsub, 'x', 'x', error) end end return 1 + f(n - 1) end f(150000)
-- Errors that are expensive to raise:
while true do pcall(error, 'x') end
while true do xpcall(error, error) end
while true do loadstring('x x') end
while true do coroutine.resume(coroutine.create(function() error('x') end)) end
local s = require('cjson.safe') while true do s.decode('x') end
local function f(n) if n == 0 then error('x') end ('x'):gsub('x', function() f(n - 1) end) end while true do pcall(f, 100) end
-- Library functions that do much in one step:
return ('('):rep(2 ^ 20):find('%b()')
return ('a'):rep(2 ^ 20):find('[' .. ('b'):rep(2 ^ 20) .. ']*c')
return ('a'):rep(2 ^ 20):gsub('%f[' .. ('b'):rep(2 ^ 20) .. ']', '')
return ('a'):rep(2 ^ 20):find('(a*)%1b')
return ('a'):rep(2 ^ 20):find('.-.-.-b')
while true do ('ab'):rep(2 ^ 21):find(('ab'):rep(2 ^ 19) .. 'cb', 1, true) end
while true do string.format('%d %.99f', 1, 1e308) end
while true do table.concat({ 1.5, 2.5, 3.5 }, 1.5) end
while true do local s = 'a' .. 1.5 end
while true do os.date(('%c'):rep(1000)) end
while true do collectgarbage() end
local t = {} for i = 1, 1e5 do t[i] = i end while true do table.sort(t) table.maxn(t) table.insert(t, 1, 1) end
local t = {} for i = 1, 1e5 do t[i] = {} end while true do setmetatable(t, { __mode = 'v' }) end
local s = ('1'):rep(2 ^ 22) while true do local x = s + 1 end
local s = ('x'):rep(2 ^ 22) local a, b, t = s .. 'a', s .. 'a', {} t[a] = 1 while true do local x = t[b] or a < b end
local s = ('x'):rep(2 ^ 22) while true do local x = s:upper():lower():reverse():sub(2) end
local j, t = require('cjson'), {} for i = 1, 40 do t = { t, t } end j.encode(t)
local j, t = require('cjson'), {} for i = 1, 40 do t = { a = t, b = t } end j.encode(t)
local j = require('cjson') j.encode_sparse_array(true, 0) return j.encode({ [1] = 1, [2 ^ 30] = 1 })
-- Sources that are long, or make each step long:
local s = ('x=x+1 '):rep(1e5) while true do loadstring(s) end
loadstring('return {' .. ('{},'):rep(2 ^ 22) .. '}')
load(function() return 'x=1 ' end)
local f = loadstring(('x = y '):rep(2 ^ 18)) while true do f() end
local f = loadstring('while true do ' .. ('x = y '):rep(2 ^ 18) .. 'end') f()
local f = loadstring('while true do local t = {' .. ('1,'):rep(2 ^ 18) .. '} end') f()
-- Tables that make each step long:
local t = {} for i = 1, 1e6 do t[i] = i end for i = 1, 1e6 do t[i] = nil end while true do next(t) for k in pairs(t) do end end
local t = {} for i = 1, 2 ^ 18 do t[i] = i end local i = 0 while true do i = i + 1 t['a' .. i] = 1 t['a' .. i] = nil end
local t, i = {}, 0 while true do i = i + 1 t[i * 2 ^ -1074] = 1 t[i * 2 ^ 32] = 1 end
local t, x = {}, ('x'):rep(300) for i = 1, 1e9 do t[x .. i .. x] = 1 end
-- Finalizers, and C# code that goes on after the error of a limit:
for i = 1, 1e4 do getmetatable(newproxy(true)).__gc = function() while true do end end end collectgarbage() collectgarbage()
while true do swallow(function() while true do end end) end
