/*
 * Builds a Lua program as text from a seed; the same seed gives the same program, so a failing one
 * can be shown again. Generate defines the globals N, S, T and F, then Block draws statements,
 * whose expressions come from Number, Text, Truth and Any calling one another. Four lists hold the
 * names in scope by the kind of value expected in them, and Block cuts them back when it ends.
 * RandomProgramTests places the result inside a [==[ ]==] string, so the generated code must not
 * contain that closing bracket.
 */
using System.Text;

/// <summary>
/// Writes small random programs that print constantly and always end. They print nothing that may differ between two
/// correct interpreters, such as addresses or the iteration order of tables.
/// </summary>
internal sealed class ProgramGenerator(int seed)
{
    private const int MaxNesting = 3;

    private readonly Random random = new(seed);
    private readonly StringBuilder text = new();
    /// <summary>
    /// Starts with a global that Generate defines, as do the lists below, so Pick finds at least
    /// one name; it would throw on an empty list.
    /// </summary>
    private readonly List<string> numbers = ["N"];
    private readonly List<string> strings = ["S"];
    private readonly List<string> tables = ["T"];
    private readonly List<string> functions = ["F"];
    /// <summary>
    /// Shared by all prefixes and not reset, so no name is handed out twice in a program.
    /// </summary>
    private int names;
    private int depth;

    /// <summary>The nesting depth of the current expression.</summary>
    private int nesting;

    public static string Generate(int seed)
    {
        var generator = new ProgramGenerator(seed);
        generator.Line("N, S, T = 7, 'seven', {3, 1, 2, x = 5}");
        // Copes with a first argument that is no number: F('x') gives 2, as tonumber fails and 1
        // takes its place.
        generator.Line("function F(a, b) return (tonumber(a) or 1) + 1, b end");
        generator.Block(8);
        generator.Line("print(N, S, #T)");
        return generator.text.ToString();
    }

    private void Line(string code) => text.Append(' ', depth * 2).Append(code).Append('\n');

    private T Pick<T>(IReadOnlyList<T> items) => items[random.Next(items.Count)];

    private bool Chance(int percent) => random.Next(100) < percent;

    private string NewName(string prefix) => prefix + ++names;

    private void Block(int statements)
    {
        // Inside the block the lists grow at the end, and loops and functions remove their own
        // names again, so the old counts are enough to drop what was declared here. A variable
        // declared without local lives on in Lua but is forgotten as well.
        int[] known = [numbers.Count, strings.Count, tables.Count, functions.Count];
        depth++;
        for (int i = 0; i < statements; i++)
            Statement();
        depth--;
        Forget(numbers, known[0]);
        Forget(strings, known[1]);
        Forget(tables, known[2]);
        Forget(functions, known[3]);
    }

    private static void Forget(List<string> names, int count) => names.RemoveRange(count, names.Count - count);

    /// <summary>
    /// Callers build the closing text before the block exists, so a return in it can name outer
    /// variables but none declared in the block.
    /// </summary>
    private void Inner(string opening, string closing, int statements = 3)
    {
        Line(opening);
        Block(random.Next(1, statements + 1));
        Line(closing);
    }

    private void Statement()
    {
        // Kinds 0 to 8 contain no block, so this ends the nesting: Generate's block has depth 1,
        // and blocks at depth 4 hold simple statements.
        int kind = random.Next(depth > MaxNesting ? 9 : 20);
        switch (kind)
        {
            case 0 or 1:
                Line($"print({Number()}, {Text()}, {Truth()})");
                break;
            case 2:
                Declare(numbers, "n", Number());
                break;
            case 3:
                Declare(strings, "s", ShortText());
                break;
            case 4:
                Declare(tables, "t", TableOf());
                break;
            case 5:
                Line($"{Pick(numbers)}, {Pick(strings)} = {Number()}, {ShortText()}");
                break;
            case 6:
                SetItem(Pick(tables), Key());
                break;
            case 7:
                TableStep();
                break;
            case 8:
                // The arguments may be nil or of the wrong kind, so the call can fail; pcall turns
                // that into printed text and the program goes on.
                Line($"print(pcall({Pick(functions)}, {Any()}, {Any()}))");
                break;
            case 9:
                Inner($"if {Truth()} then", "end");
                break;
            case 10:
                Inner($"if {Truth()} then", $"elseif {Truth()} then print(1) else print({Text()}) end");
                break;
            case 11:
                NumericLoop();
                break;
            case 12:
                Iteration();
                break;
            case 13 or 14:
                Function();
                break;
            case 15:
                Inner("print(pcall(function()", $"return {Any()} end))");
                break;
            case 16:
                WhileLoop();
                break;
            case 17:
                Coroutine();
                break;
            case 18:
                Metatable();
                break;
            default:
                Inner("do", "end");
                break;
        }
    }

    private void Declare(List<string> names, string prefix, string value)
    {
        string name = NewName(prefix);
        Line($"{(Chance(85) ? "local " : "")}{name} = {value}");
        // Added after the value was built, so the value can't mention the variable itself.
        names.Add(name);
    }

    private void SetItem(string table, string key) =>
        Line(Chance(75) ? $"{table}[{key}] = {Number()}" : $"if {table}[{key}] then {table}[{key}] = nil end");

    private void TableStep()
    {
        string table = Pick(tables);
        Line(
            random.Next(6) switch
            {
                0 => $"table.insert({table}, {Number()})",
                1 => $"print(table.remove({table}))",
                2 => $"table.insert({table}, 1, {Number()})",
                3 => $"print(pcall(table.sort, {table}), {table}[1])",
                4 => $"{table}[#{table} + 1] = {Number()}",
                _ => $"print(#{table}, unpack({table}, 1, 3))",
            }
        );
    }

    private void NumericLoop()
    {
        string name = NewName("i");
        string step = Pick(["", ", 2", ", 0.5"]);
        numbers.Add(name);
        // Starts at -2 to 2, ends at 1 to 4 and steps upwards, so there are 13 rounds at most (-2
        // to 4 by 0.5). Assigning to the variable in the body doesn't change that, as Lua keeps
        // its own counter.
        Inner($"for {name} = {random.Next(-2, 3)}, {random.Next(1, 5)}{step} do", "end");
        numbers.Remove(name);
    }

    private void WhileLoop()
    {
        string name = NewName("count"); // not in the list of variables, so no statement resets it
        Line($"local {name} = 0");
        // Decides the opening and the closing line together; either form makes three rounds.
        bool repeats = Chance(50);
        Line(repeats ? "repeat" : $"while {name} < 3 do");
        Line($"  {name} = {name} + 1 if {name} > 4 then break end");
        Block(2);
        Line(repeats ? $"until {name} > 2" : "end");
    }

    private void Iteration()
    {
        string table = Pick(tables);
        if (Chance(50))
        {
            string key = NewName("k");
            string value = NewName("v");
            numbers.Add(key);
            // The body may append to the table that is being walked, so without the break the loop
            // could go on forever. The value isn't added to a list, since it may be a number or a
            // string.
            Inner(
                $"for {key}, {value} in ipairs({table}) do if {key} > 4 then break end",
                $"print({key}, {value}) end"
            );
            numbers.Remove(key);
            return;
        }
        string sum = NewName("n");
        // The order of pairs may differ between interpreters, so the loop prints nothing and just
        // counts the numbers.
        Line($"local {sum} = 0 for k, v in pairs({table}) do if type(v) == 'number' then {sum} = {sum} + 1 end end");
        numbers.Add(sum);
    }

    private void Function()
    {
        string name = NewName("f");
        string first = NewName("a");
        string second = NewName("b");
        bool isVararg = Chance(30);
        numbers.Add(first);
        strings.Add(second);
        Line($"local function {name}({first}, {second}{(isVararg ? ", ..." : "")})");
        Block(2);
        // Lua refuses ... outside a vararg function, so these values depend on the same draw as
        // the parameter list.
        string rest = isVararg ? ", select('#', ...), ..." : "";
        Line($"return {Pick([Number(), $"{Number()}, {Text()}{rest}", $"{Pick(functions)}({Any()}){rest}"])} end");
        numbers.Remove(first);
        strings.Remove(second);
        // Only now can the function be picked, so its body calls earlier ones but not itself,
        // which rules out endless recursion.
        functions.Add(name);
        Line($"print({name}({Number()}, {Text()}, {Any()}))");
    }

    private void Coroutine()
    {
        string name = NewName("c");
        Line($"local {name} = coroutine.create(function(a)");
        Line($"  for i = 1, 3 do a = coroutine.yield(a, {Number()}) end");
        Line($"  return {Any()} end)");
        // Three yields and a return use up four resumes; the fifth meets a dead coroutine and
        // prints false with a message.
        Line($"for i = 1, 5 do print(coroutine.resume({name}, i)) end print(coroutine.status({name}))");
    }

    private void Metatable()
    {
        string name = NewName("t");
        Line($"local {name} = setmetatable({TableOf()}, {{");
        Line($"  __index = function(t, k) return {Any()} end,");
        Line("  __add = function(a, b) return type(a) .. type(b) end, __call = function(self, a) return a end,");
        Line("  __concat = function(a, b) return type(b) end, __eq = function() return true end })");
        // The table isn't added to the list, so its metamethods work in this line alone. Lua 5.1
        // calls __eq only when both operands share it, so the comparison with a plain table is
        // false.
        Line($"print({name}.none, {name} + {Number()}, {Text()} .. {name}, {name}({Any()}), {name} == {Pick(tables)})");
    }

    private string Key() => Chance(70) ? random.Next(1, 9).ToString() : Pick([Number(), "'x'", "'y'", "true", "2.5"]);

    /// <summary>
    /// Yields no table or function, whose printed address would differ between runs. It doesn't
    /// raise nesting, but the cycle through Truth dies out, since Any calls Truth one time in five.
    /// </summary>
    private string Any() =>
        random.Next(5) switch
        {
            0 => "nil",
            1 => Truth(),
            2 => Text(),
            _ => Number(),
        };

    /// <summary>Never a plain 0: whether a source's -0 keeps its sign is an accident of the reference.</summary>
    private string Number()
    {
        // Number and Text share this counter, and past 3 they give a plain leaf. Each way out must
        // lower it again, or the rest of the program would consist of leaves.
        if (++nesting > 3 || Chance(30))
        {
            nesting--;
            return Pick([
                random.Next(1, 100).ToString(),
                Pick(numbers),
                "0.5",
                "1e3",
                "0x1F",
                $"{random.Next(999)}.25",
            ]);
        }
        // Parentheses around a call keep just its first result, which matters as F returns two.
        // Now and then a text stands in for a number: arithmetic converts '12' but fails on 'abc',
        // and both outcomes are compared.
        string number = random.Next(16) switch
        {
            0 or 1 or 2 or 3 => $"({Number()} {Pick("+-*/%".ToCharArray())} {Number()})",
            4 => $"({Number()}) ^ {random.Next(3)}",
            5 => $"-({Pick(numbers)} * {Number()})",
            6 => $"#{Pick(tables)}",
            7 => $"#({Text()})",
            8 => $"math.floor({Number()})",
            9 => $"math.{Pick(["max", "min", "fmod"])}({Number()}, {Number()})",
            10 => $"({Pick(tables)}[{Key()}] or {Number()})",
            11 => $"(tonumber({Text()}) or {Number()})",
            12 => $"({Truth()} and {Number()} or {Number()})",
            13 => $"select('#', {Any()}, {Any()})",
            14 => Chance(20) ? Text() : $"({Pick(functions)}({Number()}))",
            _ => Pick(numbers),
        };
        nesting--;
        return number;
    }

    private string Text()
    {
        if (++nesting > 3 || Chance(30))
        {
            nesting--;
            return Pick([Pick(strings), "'abc'", "'12'", "\"a b,c\"", "''", "'x=1; y=22'"]);
        }
        // The outer parentheses drop the count that gsub also returns. The match needs its
        // alternative, since it gives nil when nothing is found.
        string piece = random.Next(11) switch
        {
            0 or 1 => $"({Text()} .. {Text()})",
            2 => $"({Number()} .. {Text()})",
            3 => $"({Text()}):sub({random.Next(-4, 4)}, {random.Next(-3, 9)})",
            4 => $"({Text()}):{Pick(["upper", "lower", "reverse"])}()",
            5 => $"tostring({Any()})",
            6 => $"('{Pick(["%d", "%5.2f", "%g", "%x", "%+d|%-6d", "%e"])}'):format({Number()}, {Number()})",
            7 => $"(({Text()}):gsub('{Pattern()}', '{Pick(["%0%0", "<%1>", ""])}', 3))",
            8 => $"(({Text()}):match('{Pattern()}') or {Text()})",
            9 => $"('ab'):rep({random.Next(4)}, ',')",
            _ => $"type({Any()})",
        };
        nesting--;
        return piece;
    }

    /// <summary>For variables: in loops their texts would grow without end.</summary>
    private string ShortText() => $"({Text()}):sub(1, 30)";

    private string Pattern() =>
        Pick(["%a+", "(%d)", "[^,]*", "^%s*(.-)%s*$", "%w-", "(%w+)=(%w+)", "b?", "()", "[a-c]"]);

    /// <summary>
    /// The last case can compare a number with nil or a string, which raises an error in Lua, so
    /// error messages are tested too.
    /// </summary>
    private string Truth() =>
        random.Next(8) switch
        {
            0 => "true",
            1 => $"not {Pick(tables)}.x",
            2 => $"({Number()} {Pick(["<", "<=", ">", ">="])} {Number()})",
            3 => $"({Text()} {Pick(["<", ">=", "==", "~="])} {Text()})",
            4 => $"({Any()} == {Any()})",
            5 => $"({Number()} ~= 0 and {Text()} == '')",
            6 => $"(type({Any()}) == 'number' or {Number()} > 3)",
            _ => $"({Number()} < {Any()})",
        };

    private string TableOf()
    {
        var items = new List<string>();
        for (int i = random.Next(6); i > 0; i--)
        {
            items.Add(
                random.Next(6) switch
                {
                    0 => "nil",
                    1 => $"x = {Number()}",
                    2 => $"[{Key()}] = {Number()}",
                    3 => ShortText(),
                    _ => Number(),
                }
            );
        }
        // Must be the last item: there Lua keeps all results of a call, so F(3, 2) adds both 4 and
        // 2.
        if (Chance(15))
            items.Add($"{Pick(functions)}({Number()}, 2)");
        return $"{{{string.Join(", ", items)}}}";
    }
}
