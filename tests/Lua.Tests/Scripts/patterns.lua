-- matching: a place without captures, captures otherwise, nil where nothing fits
check([[local m = require("lpeg") return m.match("ab", "abc"), m.match(2, "abc"), m.match(-1, ""), m.match(-1, "a"), m.match(true, "a"), m.match(false, "a"), m.type(m.P(1)), m.type("x")]], "3 3 1 nil 1 nil pattern nil")
check([[local m = require("lpeg") return m.match(m.R("az", "09")^1, "ab1-"), m.match(m.S("+-")^-1 * "1", "-1"), m.match(m.P"a"^2, "a"), m.match(m.P"a"^-2, "aaa"), m.P"b":match("abc", 2), m.P"c":match("abc", -1)]], "4 3 nil 3 3 4")
check([[local m = require("lpeg") return m.match((1 - m.P"*/")^0 * "*/", "x * y */ z"), m.match(#m.P"a" * 1, "a"), m.match(-m.P"a" * 1, "b"), m.match(1 * m.B"a" * m.C(1), "ab")]], "9 2 2 b")
check([[local m = require("lpeg") return m.match(m.C(m.C"a" * m.P"b") * m.Cp() * m.Cc(7, nil, 8) * m.Carg(2), "ab", 1, "x", "y")]], "ab a 3 7 nil 8 y")
check([[local m = require("lpeg") return m.match(m.P"a" / "<%0%%>" * (m.C(1) * m.C(1) / 2) * (m.C(1) / {d = "found"}) * (m.C(1) / {}) * (m.P(1) / string.upper), "abcdef")]], "<a%> c found F")
check([[local m = require("lpeg") local t = m.match(m.Ct(m.Cg(m.C"a", "first") * m.C(1) * m.Cg(m.C(1) * m.C(1)) * m.Ct(m.C(1))), "abcde") return t.first, #t, t[1], t[2], t[3], t[4][1] ]], "a 4 b c d e")
check([[local m = require("lpeg") local digits = m.R"09"^1 / tonumber return m.match(m.Cf(digits * ("+" * digits)^0, function(a, b) return a + b end), "1+20+300")]], "321")
check([[local m = require("lpeg") return m.match(m.Cs((m.P"cat" / "dog" + m.P"x" / "" + 1)^0), "a cat, x 2 cats")]], "a dog,  2 dogs")

-- a long string ends with as many signs as it began with
check([==[local m = require("lpeg") local eq = m.P"="^0
local open = "[" * m.Cg(eq, "init") * "["
local close = "]" * m.C(eq) * "]"
local closeeq = m.Cmt(close * m.Cb"init", function(s, i, a, b) return a == b end)
return m.match(open * m.C((m.P(1) - closeeq)^0) * close / 1, "[=[a]]b]=]c")]==], "a]]b")
check([[local m = require("lpeg") local even = m.Cmt(m.C(m.R"09"^1), function(_, at, n) return n % 2 == 0, n / 2 end) return m.match(even, "48"), m.match(even, "7"), m.match(m.P(function(s, i) return i + 1 end) * m.Cp(), "abc")]], "24 nil 2")
check([[local m = require("lpeg") local twice = m.Cmt(m.R"09", function(_, at, digit) return at, digit * 2 end) return m.match(m.Cs((twice + 1)^0), "a1b7")]], "a2b14")

-- grammars
check([[local m = require("lpeg") local V = m.V
local sum = m.P{"sum", sum = m.Cf(V"product" * m.Cg(m.C(m.S"+-") * V"product")^0, function(a, op, b) return op == "+" and a + b or a - b end),
  product = m.Cf(V"atom" * m.Cg(m.C(m.S"*/") * V"atom")^0, function(a, op, b) return op == "*" and a * b or a / b end),
  atom = m.R"09"^1 / tonumber + "(" * V"sum" * ")"}
return m.match(sum * -1, "2*(3+4)-10/5"), m.match(sum * -1, "2*(3+4")]], "12 nil")
check([[local m = require("lpeg") return m.match(m.P{"(" * ((1 - m.S"()") + m.V(1))^0 * ")"}, "(a(b)c)d")]], "8")
check([[local m = require("lpeg") return pcall(m.P, {m.V(1) * "a"})]], "false rule '1' may be left recursive")
check([[local m = require("lpeg") return pcall(m.P, {m.P"a"^-1 * m.V"x", x = m.P"b" + m.V(1)})]], "false rule '1' may be left recursive")
check([[local m = require("lpeg") return pcall(m.P, {m.V"gone"})]], "false rule 'gone' undefined in given grammar")
check([[local m = require("lpeg") return pcall(m.P, {m.V"e"^0, e = m.P"a"^0})]], "false empty loop in rule '1'")
check([[local m = require("lpeg") return pcall(function() return m.P""^0 end)]], "false test:1: loop body may accept empty string")
check([[local m = require("lpeg") return pcall(m.match, m.V"x", "a")]], "false rule 'x' used outside a grammar")
check([[local m = require("lpeg") return pcall(m.match, m.P{"a" * m.V(1) + "b"}, ("a"):rep(100000))]], "false backtrack stack overflow (current limit is 400)")
check([[local m = require("lpeg") return pcall(function() local p = m.P(1) for i = 1, 100000 do p = -p end end)]], "false test:1: pattern is nested too deeply")
check([[local m = require("lpeg") return pcall(function() local p = m.P"a" for i = 1, 100 do p = #(p * "b") + p end return p:match("a") end)]], "false test:1: pattern is too large")
check([[local m = require("lpeg") return pcall(function() local p = m.P"a" for i = 1, 100 do p = p * p end end)]], "false test:1: pattern is too large")
check([[local m = require("lpeg") local w = m.locale() return m.match(w.alpha^1 * m.C(w.punct) * w.space * m.C(w.xdigit^1), "ab, f0g")]], ", f0")

-- scripts have no network of their own
check([[local s, m = require("socket.core"), require("mime.core") local tcp, why = s.tcp() return tcp, why, (m.b64("Hello")), (m.unb64("SGVsbG8=")), m.b64("abcd", "")]], "nil scripts have no sockets of their own SGVsbG8= Hello YWJj d")
