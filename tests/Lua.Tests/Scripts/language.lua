-- numbers and their texts
check([[return 5.0, 10/2, 7/2, 1/3, 0.1+0.2, 2^31, 1e15, 1e14, 123456789012345, 99999999999999]], "5 5 3.5 0.33333333333333 0.3 2147483648 1e+15 1e+14 1.2345678901234e+14 99999999999999")
check([[return 1/0, -1/0, 2^53, 2^63, 1e300*10, 1e-10, 100/3, 3.14159265358979, 123456.789e3]], "inf -inf 9.007199254741e+15 9.2233720368548e+18 1e+301 1e-10 33.333333333333 3.1415926535898 123456789")
check([[return 9007199254740993 == 9007199254740992, 9223372036854775807 + 1 > 0]], "true true")
check([[return -5 % 3, 5.5 % 2, 5 % -3, -5 % -3, 5 % 0 ~= 5 % 0, 2 ^ 10, -2 ^ 2, 2 ^ 3 ^ 2, 2 ^ 0.5]], "1 1.5 -1 -2 true 1024 -4 512 1.4142135623731")
check([[return 0x10, 0xff, 0x1p4, .5, 5., 3e2, 3E-2, 0x7fffffffffffffff]], "16 255 16 0.5 5 300 0.03 9.2233720368548e+18")
check([[return "10" + 5, "0x10" * 2, " 3 " - 1, -"2", "3" * "4", 10 .. 20, 1.5 .. "|" .. 2.0]], "15 32 2 -2 12 1020 1.5|2")
check([[return tonumber("0x10"), tonumber(" 12 "), tonumber("1e1"), tonumber("12a"), tonumber(""), tonumber("5."), tonumber("."), tonumber("0x"), tonumber("1 2")]], "16 12 10 nil nil 5 nil nil nil")
check([[return tonumber("0x1p4"), tonumber("0x.8"), tonumber("inf"), tonumber("-infinity"), tonumber("nan") ~= tonumber("nan"), tonumber("1e+"), tonumber("- 1")]], "16 0.5 inf -inf true nil nil")
check([[return tonumber("ff", 16), tonumber("0xff", 16), tonumber("zz", 36), tonumber("8", 8), tonumber(" 11 ", 2), tonumber("-10", 2), tonumber("1e1", 16), tonumber("7", 10)]], "255 255 1295 nil 3 1.844674407371e+19 481 7")
check([=[return tostring(-0.0), 0 == -0.0, ({[0] = "zero"})[-0.0], ({"a"})[1.0]]=], "-0 true zero a")

-- operators
check([[return nil and 1, false or nil, 0 and "z", "" and 1, nil or false, not nil, not 0]], "nil nil z 1 false true false")
check([[return 1 < 2, "a" < "b", "a" < "B", "Z" < "a", "abc" < "abd", "a" < "a\0", "10" < "9", 2 >= 2, 1 ~= "1"]], "true true false true true true true true true")
check([[return 1 == 1 and "yes" or "no", nil == false, "a" .. "b" == "ab"]], "yes false true")
check([[local a, b, c = (function() return 1, 2, 3 end)() return a, b, c]], "1 2 3")
check([[local a, b, c = ((function() return 1, 2, 3 end)()) return a, b, c]], "1 nil nil")
check([[return (function(...) return select("#", ...) end)(nil, nil, nil)]], "3")
check([[return #{1, nil, 3}, #{1, 2, nil, 4}, #{1, 2, 3, nil}, #{nil}, #{nil, nil, 3}, #{n = 1}, #"中文"]], "3 4 3 0 3 0 6")

-- variables and assignment
check([=[local i = 1 local a = {} i, a[i] = i + 1, 20 return i, a[1], a[2]]=], "2 20 nil")
check([[local a, b = 1, 2 a, b = b, a return a, b]], "2 1")
check([=[local t = {1, 2} local i = 1 i, t[i], t[i + 1] = 2, "x", "y" return i, t[1], t[2]]=], "2 x y")
check([[local x = 1 do local x = 2 end return x]], "1")
check([=[local x = {x = 1} x = {x, x.x} return #x, x[1].x, x[2]]=], "2 1 1")
check([[local x = 5 x = x and x + 1 return x]], "6")
check([[local function f() return 1, 2 end local t = {f(), f()} return #t]], "3")
check([[local function f() return 1, 2 end local t = {f(), (f())} return #t]], "2")
check([[local goto = 3 return goto]], "3")
check([=[local t = {f = function(self, x) return x end} return t:f"text", t:f{1}[1], t.f(t, [[
long]])]=], "text 1 long")

-- closures
check([[local f = {} for i = 1, 3 do f[i] = function() i = i + 1 return i end end return f[1](), f[1](), f[2]()]], "2 3 3")
check([[local f = {} for k, v in ipairs{"a", "b"} do f[k] = function() return v end end return f[1](), f[2]()]], "a b")
check([[local f = {} local i = 0 while i < 2 do i = i + 1 local j = i f[i] = function() j = j + 10 return j end end return f[1](), f[1](), f[2]()]], "11 21 12")
check([[local f = {} local i = 0 repeat local j = i f[#f + 1] = function() return j end i = i + 1 until j >= 2 return #f, f[1](), f[3]()]], "3 0 2")
check([[local function counter() local n = 0 return function() n = n + 1 return n end, function() return n end end local up, get = counter() up() up() return get()]], "2")
check([[local a = 1 local function f() local function g() a = a + 1 return a end return g end return f()(), f()(), a]], "2 3 3")
check([[local function fact(n) if n < 2 then return 1 end return n * fact(n - 1) end return fact(10)]], "3628800")

-- loops
check([[local n = 0 for i = 0, 1, 0.1 do n = n + 1 end return n]], "11")
check([[local s = "" for i = 3, 1, -1 do s = s .. i end for i = 1, 0 do s = s .. "never" end return s]], "321")
check([[local s = 0 for i = "1", "3" do s = s + i end return s]], "6")
check([[local s = 0 for i = 1, 3 do local i = i * 2 s = s + i end return s]], "12")
check([[local n = 0 while true do n = n + 1 if n > 5 then break end end return n]], "6")
check([[local n = 0 for i = 1, 3 do for j = 1, 3 do if j == 2 then break end n = n + 1 end end return n]], "3")
check([[local n = 0 for i = 1, math.huge do n = i if i == 10 then break end end return n]], "10")
check([[local s = "" for w in function(_, x) x = (x or 0) + 1 if x < 4 then return x end end do s = s .. w end return s]], "123")

-- functions and their arguments
check([[local function f(a, b, ...) return a, b, select("#", ...), ... end return f(1)]], "1 nil 0")
check([[local function f(a, b, ...) return a, b, select("#", ...), ... end return f(1, 2, 3, nil)]], "1 2 2 3 nil")
check([[local function f(...) return arg.n, arg[1] end return f(7, 8, 9)]], "3 7")
check([[local function f(...) local a, b = ... return arg, a, b end return f(7, 8, 9)]], "nil 7 8")
check([[local function f(...) return (...) end return f(1, 2)]], "1")
check([[local function f(...) local t = {...} return #t, t[3] end return f(1, nil, 3)]], "3 3")
check([[local function f(n) if n == 0 then return "done" end return f(n - 1) end return f(300000)]], "done")
check([[local function f(n) if n == 0 then return 0 end return 1 + f(n - 1) end return f(10000)]], "10000")
check([[local t = {} function t.a.b() end]], "error: test:1: attempt to index field 'a' (a nil value)")
check([[local t = {a = {}} function t.a.b(x) return x end function t.a:c() return self == t.a end return t.a.b(1), t.a:c()]], "1 true")

-- environments
check([[local function f() return zz end setfenv(f, {zz = 3}) return f()]], "3")
check([[local r (function() setfenv(1, {q = 4}) r = q end)() return r]], "4")
check([[return getfenv(1) == _G, getfenv(0) == _G, getfenv(print) == _G]], "true true true")
check([[local env = {tostring = tostring} local f = loadstring("x = 5 return tostring(x)") setfenv(f, env) return f(), env.x, x]], "5 5 nil")
check([[local function a() return gg end local function b() return gg end setfenv(a, {gg = 1}) return a(), b()]], "1 nil")

-- strings in sources
check([[return '\65\066\0067', "\a\b\f\n\r\t\v\\\"\'" == "\7\8\12\10\13\9\11\92\34\39", 'a\
b', "\q"]], "AB7 true a\nb q")
check([===[return [==[
]]x]=]]==], #[[

]], "a" --[[ comment ]] .. "b" --[==[ ]] ]==] .. "c"]===], "]]x]=] 1 abc")
