/*
 * Parses expressions by recursive descent, with operator priorities handled in one loop in
 * ParseExpression. Operands come from ParseUnary or ParseSimple, and ParseSuffixed wraps a
 * variable or group in the indexes and calls that follow it. Each parsing method begins with token
 * at the start of its construct and leaves it at the first token behind. Arithmetic on number
 * constants is folded on the way, and tables of constants are built at once through ConstantTable.
 * Open table constructors share the list tableItems, and functions replace scope while they are
 * parsed, so both must be put back before returning.
 */
using System.Runtime.InteropServices;

namespace Lua;

internal sealed partial class Parser
{
    /// <summary>
    /// Lies between the 7 of multiplication and the 10 on the left of a power: -x^2 is -(x^2),
    /// while -x*y is (-x)*y.
    /// </summary>
    private const int UnaryPriority = 8;

    /// <summary>The items of all table constructors that are open now, the innermost ones last.</summary>
    private readonly List<TableItem> tableItems = [];

    private List<Expression> ParseExpressions()
    {
        var list = new List<Expression>(1);
        // There has to be at least one expression, and a comma demands another, so a trailing
        // comma is an error.
        do
        {
            list.Add(ParseExpression());
        } while (Take(Token.Comma));
        return list;
    }

    /// <summary>How tightly an operator binds what stands left and right of it.</summary>
    private static (Operator Operator, int Left, int Right) OperatorOf(Token token) =>
        token switch
        {
            Token.Plus => (Operator.Add, 6, 6),
            Token.Minus => (Operator.Subtract, 6, 6),
            Token.Star => (Operator.Multiply, 7, 7),
            Token.Slash => (Operator.Divide, 7, 7),
            Token.Percent => (Operator.Modulo, 7, 7),
            Token.Caret => (Operator.Power, 10, 9),
            Token.Concat => (Operator.Concat, 5, 4),
            Token.Equal => (Operator.Equal, 3, 3),
            Token.NotEqual => (Operator.NotEqual, 3, 3),
            Token.Less => (Operator.Less, 3, 3),
            Token.LessOrEqual => (Operator.LessOrEqual, 3, 3),
            Token.Greater => (Operator.Greater, 3, 3),
            Token.GreaterOrEqual => (Operator.GreaterOrEqual, 3, 3),
            Token.And => (Operator.And, 2, 2),
            Token.Or => (Operator.Or, 1, 1),
            _ => (Operator.None, 0, 0),
        };

    /// <summary>An expression up to the first operator that binds no tighter than <paramref name="limit"/>.</summary>
    private Expression ParseExpression(int limit = 0)
    {
        // Belongs with the decrement at the end; a return placed between them would leave this
        // level counted.
        EnterLevel();
        var left = token is Token.Not or Token.Minus or Token.Hash ? ParseUnary() : ParseSimple();
        while (true)
        {
            var (sign, leftPriority, rightPriority) = OperatorOf(token);
            // The right priority of one operator is the limit for its right operand. In 1-2-3 the
            // second minus has 6 against a limit of 6 and stops, giving (1-2)-3. In 2^3^2 the
            // second power has 10 against 9 and goes on, giving 2^(3^2). Tokens that aren't
            // operators have 0 and always end the loop.
            if (leftPriority <= limit)
                break;
            Advance();
            left = Combine(sign, left, ParseExpression(rightPriority));
            // Set after the right operand, so an expression over several lines gets the line where
            // it ends. This also updates a concatenation chain that Combine has extended.
            left.Line = lastLine;
        }
        levels--;
        return left;
    }

    private Expression ParseUnary()
    {
        var sign = token;
        Advance();
        var operand = ParseExpression(UnaryPriority);
        // Folds the sign into a number, including one that was just folded: for -2^2 the operand
        // is already 4, so the result is -4. A string or a group in parentheses stays a unary
        // expression.
        if (sign == Token.Minus && operand is ConstantExpression { Value.IsNumber: true } constant)
            return new ConstantExpression(-constant.Value.Number) { Line = lastLine };
        return new UnaryExpression(sign, operand) { Line = lastLine };
    }

    private static Expression Combine(Operator sign, Expression left, Expression right)
    {
        if (sign == Operator.Concat)
        {
            // Concatenation groups to the right, so for a..b..c the operand on the right is
            // already the chain of b and c, and a goes in front to make one chain of three parts.
            // Parentheses produce a GroupExpression, which keeps its chain separate.
            if (right is not ConcatExpression chain)
                return new ConcatExpression([left, right]);
            chain.Parts.Insert(0, left);
            return chain;
        }
        // Relies on the arithmetic operators standing up to Power in the enumeration. Only direct
        // constants fold: 2+3*4 becomes 14, but x+1+2 is (x+1)+2 and stays as it is.
        if (
            sign <= Operator.Power
            && left is ConstantExpression { Value.IsNumber: true } a
            && right is ConstantExpression { Value.IsNumber: true } b
        )
        {
            // Maps operator to opcode by distance from Add, so both enumerations must list
            // arithmetic in the same order.
            double result = LuaThread.Calculate(sign - Operator.Add + Opcode.Add, a.Value.Number, b.Value.Number);
            // Results such as those of 1/0 and 0/0 are left as an operation and don't become
            // constants.
            if (double.IsFinite(result))
                return new ConstantExpression(result);
        }
        return new BinaryExpression(sign, left, right);
    }

    private Expression ParseSimple()
    {
        // Cases that set this share the Advance at the end, and they must read number or text
        // before it moves on. The other cases return directly, since the methods they call have
        // consumed their own tokens.
        Expression constant;
        switch (token)
        {
            case Token.Number:
                constant = new ConstantExpression(number);
                break;
            case Token.String:
                constant = new ConstantExpression(text);
                break;
            case Token.Nil:
                constant = new ConstantExpression(default);
                break;
            case Token.True:
                constant = new ConstantExpression(true);
                break;
            case Token.False:
                constant = new ConstantExpression(false);
                break;
            case Token.Varargs:
                // Only the innermost function counts: a function without "..." of its own can't
                // use that of the function around it.
                if (!scope.Function.IsVararg)
                    throw Error("cannot use '...' outside a vararg function");
                scope.Function.UsesVarargs = true;
                constant = new VarargsExpression();
                break;
            case Token.LeftBrace:
                return ParseTable();
            case Token.Function:
                Advance();
                return ParseFunction(false, Line);
            default:
                return ParseSuffixed();
        }
        Advance();
        constant.Line = lastLine;
        return constant;
    }

    private Expression ParsePrimary()
    {
        int line = Line;
        if (token == Token.Name)
        {
            // Has to come before Advance, which replaces text with that of the next token.
            var variable = scope.Resolve(text);
            Advance();
            variable.Line = lastLine;
            return variable;
        }
        if (!Take(Token.LeftParenthesis))
            throw Error("unexpected symbol");
        var inner = ParseExpression();
        ExpectClosing(Token.RightParenthesis, Token.LeftParenthesis, line);
        // The parentheses remain as a node because they matter: in Lua they cut the results of a
        // call down to one value.
        return new GroupExpression(inner) { Line = lastLine };
    }

    /// <summary>A variable or group with all the fields, indexes and calls that follow it.</summary>
    private Expression ParseSuffixed()
    {
        // Each suffix wraps what was read so far, so in a.b(c) the call is the outer node and the
        // index its target.
        var target = ParsePrimary();
        while (true)
        {
            int line = Line;
            switch (token)
            {
                case Token.Dot:
                    Advance();
                    // A field is an index with a constant string: a.b is the same as a["b"].
                    target = new IndexExpression(target, new ConstantExpression(ExpectName())) { Line = lastLine };
                    break;
                case Token.LeftBracket:
                {
                    Advance();
                    var key = ParseExpression();
                    Expect(Token.RightBracket);
                    target = new IndexExpression(target, key) { Line = lastLine };
                    break;
                }
                case Token.Colon:
                {
                    Advance();
                    var method = ExpectName();
                    // Taken again behind the method name, so that the call gets the line where its
                    // arguments begin, as a plain call does, even if they run over several lines.
                    line = Line;
                    target = new CallExpression(target, method, ParseArguments()) { Line = line };
                    break;
                }
                case Token.LeftParenthesis or Token.String or Token.LeftBrace:
                    target = new CallExpression(target, null, ParseArguments()) { Line = line };
                    break;
                default:
                    return target;
            }
        }
    }

    private List<Expression> ParseArguments()
    {
        int line = Line;
        switch (token)
        {
            case Token.String:
                // Takes the string alone, without operators behind it: f"a".."b" concatenates the
                // result of the call with "b".
                return [ParseSimple()];
            case Token.LeftBrace:
                return [ParseTable()];
            case Token.LeftParenthesis:
                // A parenthesis on a new line could continue the call or begin a statement, so it
                // is refused. Strings and tables on a new line are accepted as arguments.
                if (line != lastLine)
                    throw Error("ambiguous syntax (function call x new statement)");
                Advance();
                if (Take(Token.RightParenthesis))
                    return [];
                var arguments = ParseExpressions();
                ExpectClosing(Token.RightParenthesis, Token.LeftParenthesis, line);
                return arguments;
            default:
                throw Error("function arguments expected");
        }
    }

    private Expression ParseTable()
    {
        int line = Line;
        // Marks where the items of this table begin. For {1, {2, 3}, 4} the inner table starts at
        // 1, adds two items and removes them again before the outer one adds the finished inner
        // table at 1.
        int first = tableItems.Count;
        int listLength = 0;
        Expect(Token.LeftBrace);
        while (token != Token.RightBrace)
        {
            var key = ParseItemKey();
            if (key == null)
                listLength++;
            tableItems.Add(new TableItem(key, ParseExpression()));
            // Either separator may also follow the last item, since the loop then finds the
            // closing brace.
            if (!Take(Token.Comma) && !Take(Token.Semicolon))
                break;
        }
        ExpectClosing(Token.RightBrace, Token.LeftBrace, line);

        // The span looks directly into the list's storage, so nothing may be added or removed
        // while it is in use. The items are copied or built into a table before RemoveRange drops
        // them.
        var items = CollectionsMarshal.AsSpan(tableItems)[first..];
        Expression table =
            (Expression?)ConstantTable.TryBuild(items, listLength) ?? new TableExpression(items.ToArray(), listLength);
        table.Line = lastLine;
        tableItems.RemoveRange(first, tableItems.Count - first);
        return table;
    }

    private Expression? ParseItemKey()
    {
        Expression key;
        // A name alone doesn't tell a key from a value: {a = 1} has a key, while {a} and {a == 1}
        // are list items. Null is returned before any token is consumed, so the caller can parse
        // the value from the same place.
        if (token == Token.Name && Peek() == Token.Assign)
            key = new ConstantExpression(ExpectName());
        else if (Take(Token.LeftBracket))
        {
            key = ParseExpression();
            Expect(Token.RightBracket);
        }
        else
            return null;
        Expect(Token.Assign);
        return key;
    }

    /// <summary>A function from its parameters on.</summary>
    private FunctionExpression ParseFunction(bool isMethod, int line)
    {
        // The new function is created while scope still belongs to the enclosing one, which it
        // receives as its parent.
        var function = new FunctionExpression(scope.Function, line);
        scope = new Scope(function, scope);
        // Declared before the written parameters, so that the object of a method call arrives as
        // the first argument.
        if (isMethod)
            function.Parameters.Add(Declare(new Variable(SelfName)));
        Expect(Token.LeftParenthesis);
        if (token != Token.RightParenthesis)
            ParseParameters(function);
        Expect(Token.RightParenthesis);
        function.Body = ParseBlock();
        // Read while the closing word is still the current token; ExpectClosing moves past it.
        function.LastLine = Line;
        ExpectClosing(Token.End, Token.Function, line);
        function.Line = lastLine;
        // From here on names resolve in the enclosing function again.
        scope = scope.Outside!;
        return function;
    }

    private void ParseParameters(FunctionExpression function)
    {
        do
        {
            if (Take(Token.Varargs))
            {
                function.IsVararg = true;
                scope.DeclareArgTable(ArgName);
                // Nothing may follow "...", so a comma behind it fails at the parenthesis that the
                // caller expects.
                return;
            }
            if (token != Token.Name)
                throw Error("<name> or '...' expected");
            function.Parameters.Add(Declare(new Variable(ExpectName())));
        } while (Take(Token.Comma));
    }
}
