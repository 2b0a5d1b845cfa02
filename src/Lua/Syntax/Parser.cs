/*
 * Parses Lua statements by recursive descent, holding one current token and at most one more that
 * Peek read early. ParseChunk loads the first token, reads the outermost block and demands the end
 * of the source. ParseStatement chooses a method by the current token, and these methods return to
 * ParseBlock for nested bodies. Names are resolved during parsing against the variables visible in
 * the current Scope, so the moment at which a variable is declared or hidden decides what a name
 * means. The first syntax error throws and ends the parse.
 */
namespace Lua;

/// <summary>Turns a source into its syntax tree: tokens and statements. Expressions are in the other part.</summary>
internal sealed partial class Parser
{
    /// <summary>
    /// Nested blocks become recursive calls, so this bound also limits the stack that a source can
    /// use up.
    /// </summary>
    private const int MaxLevels = 200;
    /// <summary>
    /// Counts the variables visible at one time in a function; those of finished blocks are hidden
    /// and free their places.
    /// </summary>
    private const int MaxLocals = 200;
    private const int StepsPerToken = 40;
    private const int TokensPerCharge = 100;

    private static readonly LuaString ArgName = LuaString.FromText("arg");
    private static readonly LuaString SelfName = LuaString.FromText("self");

    private readonly Lexer lexer;
    private Scope scope;
    private int levels;

    /// <summary>The number of tokens not yet charged to the script that loads the source.</summary>
    private int uncharged;

    private Token token;
    private LuaString text = LuaString.Empty;
    private double number;

    /// <summary>Where the token before the current one ended.</summary>
    private int lastLine = 1;

    private (Token Token, LuaString Text, double Number)? ahead;

    private Parser(Lexer lexer)
    {
        this.lexer = lexer;
        // The main function has no parent and accepts "..."; with no scope outside, a name that
        // isn't a visible local becomes a global.
        scope = new Scope(new FunctionExpression(null, 0) { IsVararg = true }, null);
    }

    public static FunctionExpression Parse(string source, ChunkName chunk, StringPool pool)
    {
        var parser = new Parser(new Lexer(source, chunk, pool));
        return parser.ParseChunk();
    }

    private FunctionExpression ParseChunk()
    {
        Advance();
        var function = scope.Function;
        function.Body = ParseBlock();
        // ParseBlock also stops at a stray "end", "else", "elseif" or "until", which fails here.
        Expect(Token.EndOfSource);
        function.LastLine = Line;
        return function;
    }

    private int Line => lexer.Line;

    private void Advance()
    {
        // On the 100th token, 100 * 40 = 4000 steps are charged at once, before that token is
        // read.
        if (++uncharged == TokensPerCharge)
            ChargeTokens();
        lastLine = lexer.Line;
        if (ahead is { } next)
        {
            (token, text, number) = next;
            ahead = null;
            return;
        }
        token = lexer.Next();
        text = lexer.Text;
        number = lexer.Number;
    }

    private void ChargeTokens()
    {
        LuaState.Charge(TokensPerCharge * StepsPerToken);
        uncharged = 0;
    }

    private Token Peek()
    {
        // The tuple is filled from left to right, so Next runs before Text and Number are read. A
        // second Peek without an Advance returns the same token.
        ahead ??= (lexer.Next(), lexer.Text, lexer.Number);
        return ahead.Value.Token;
    }

    private bool Take(Token wanted)
    {
        if (token != wanted)
            return false;
        Advance();
        return true;
    }

    private void Expect(Token wanted)
    {
        if (token != wanted)
            throw Error($"'{Tokens.Text(wanted)}' expected");
        Advance();
    }

    /// <summary>Expects the end of something that began at another place.</summary>
    private void ExpectClosing(Token wanted, Token opening, int line)
    {
        // The opening is named only if it stands on another line; otherwise Expect gives the plain
        // message.
        if (token != wanted && line != Line)
            throw Error($"'{Tokens.Text(wanted)}' expected (to close '{Tokens.Text(opening)}' at line {line})");
        Expect(wanted);
    }

    private LuaString ExpectName()
    {
        // Taken before Expect, whose Advance replaces the text with that of the next token.
        var name = text;
        Expect(Token.Name);
        return name;
    }

    private LuaException Error(string message) => lexer.Error(message, token);

    private void EnterLevel()
    {
        // Level 200 passes, 201 throws. The caller lowers the count again when its construct ends.
        if (++levels > MaxLevels)
            throw lexer.Error("chunk has too many syntax levels");
    }

    private Variable Declare(Variable variable)
    {
        if (scope.VisibleCount == MaxLocals)
        {
            var function = scope.Function;
            string which = function.Parent == null ? "main function" : $"function at line {function.FirstLine}";
            throw lexer.Error($"{which} has more than {MaxLocals} local variables");
        }
        scope.Declare(variable);
        return variable;
    }

    private bool AtBlockEnd => token is Token.End or Token.Else or Token.ElseIf or Token.Until or Token.EndOfSource;

    private List<Statement> ParseBlock()
    {
        // The block's variables are added behind this position, so cutting the list back to it
        // removes just those.
        int visible = scope.VisibleCount;
        var body = ParseOpenBlock();
        scope.HideFrom(visible);
        return body;
    }

    /// <summary>A block whose variables stay visible, for the condition of "repeat".</summary>
    private List<Statement> ParseOpenBlock()
    {
        EnterLevel();
        var body = new List<Statement>();
        bool isLast = false;
        while (!isLast && !AtBlockEnd)
        {
            // Nothing may follow "return" or "break" in a block: the loop stops, and the caller's
            // check for the closing token rejects the rest, as in "return 1 x = 2".
            isLast = token is Token.Return or Token.Break;
            int line = Line;
            var statement = ParseStatement();
            statement.Line = line;
            body.Add(statement);
            Take(Token.Semicolon);
        }
        levels--;
        return body;
    }

    private List<Statement> ParseLoopBody()
    {
        // The depth is kept in the scope, which belongs to one function, so a "break" in a
        // function inside a loop doesn't count that loop.
        scope.LoopDepth++;
        var body = ParseBlock();
        scope.LoopDepth--;
        return body;
    }

    private Statement ParseStatement()
    {
        int line = Line;
        switch (token)
        {
            case Token.If:
                return ParseIf(line);
            case Token.While:
                return ParseWhile(line);
            case Token.Do:
            {
                Advance();
                var body = ParseBlock();
                ExpectClosing(Token.End, Token.Do, line);
                return new BlockStatement(body);
            }
            case Token.For:
                return ParseFor(line);
            case Token.Repeat:
                return ParseRepeat(line);
            case Token.Function:
                return ParseNamedFunction(line);
            case Token.Local:
                Advance();
                return Take(Token.Function) ? ParseLocalFunction() : ParseLocal();
            case Token.Return:
                Advance();
                return new ReturnStatement(AtBlockEnd || token == Token.Semicolon ? [] : ParseExpressions());
            case Token.Break:
                Advance();
                // Checked after Advance, so the error is given the token behind "break".
                return scope.LoopDepth > 0 ? new BreakStatement() : throw Error("no loop to break");
            default:
                return ParseCallOrAssignment();
        }
    }

    private IfStatement ParseIf(int line)
    {
        var branches = new List<(Expression, List<Statement>)>();
        // Each round starts on "if" or "elseif" and skips it. "if a ... elseif b ... else ... end"
        // gives two branches and one otherwise, closed by a single "end".
        do
        {
            Advance();
            var condition = ParseExpression();
            Expect(Token.Then);
            branches.Add((condition, ParseBlock()));
        } while (token == Token.ElseIf);
        // Null means that there is no "else"; an empty "else" gives an empty list.
        var otherwise = Take(Token.Else) ? ParseBlock() : null;
        ExpectClosing(Token.End, Token.If, line);
        return new IfStatement(branches, otherwise);
    }

    private WhileStatement ParseWhile(int line)
    {
        Advance();
        var condition = ParseExpression();
        Expect(Token.Do);
        var body = ParseLoopBody();
        ExpectClosing(Token.End, Token.While, line);
        return new WhileStatement(condition, body);
    }

    private RepeatStatement ParseRepeat(int line)
    {
        Advance();
        int visible = scope.VisibleCount;
        scope.LoopDepth++;
        // The variables stay visible until the condition is parsed: in "repeat local x = f() until
        // x" the condition reads the local x.
        var body = ParseOpenBlock();
        scope.LoopDepth--;
        ExpectClosing(Token.Until, Token.Repeat, line);
        var condition = ParseExpression();
        scope.HideFrom(visible);
        return new RepeatStatement(body, condition);
    }

    private Statement ParseFor(int line)
    {
        Advance();
        // Only created here: the loop's own parser declares it after the header expressions, and
        // HideFrom below removes it.
        var first = new Variable(ExpectName());
        int visible = scope.VisibleCount;
        Statement loop;
        switch (token)
        {
            case Token.Assign:
                loop = ParseNumericFor(first);
                break;
            case Token.Comma or Token.In:
                loop = ParseIteratorFor(first);
                break;
            default:
                throw Error("'=' or 'in' expected");
        }
        scope.HideFrom(visible);
        ExpectClosing(Token.End, Token.For, line);
        return loop;
    }

    private NumericForStatement ParseNumericFor(Variable variable)
    {
        Advance();
        var start = ParseExpression();
        Expect(Token.Comma);
        var limit = ParseExpression();
        var step = Take(Token.Comma) ? ParseExpression() : null;
        Expect(Token.Do);
        // Declared after the header, so in "for i = i, 10 do" the second i is an outer one, but
        // before the body, whose names are resolved as it is parsed.
        Declare(variable);
        return new NumericForStatement(variable, start, limit, step, ParseLoopBody());
    }

    private IteratorForStatement ParseIteratorFor(Variable first)
    {
        var variables = new List<Variable> { first };
        while (Take(Token.Comma))
            variables.Add(new Variable(ExpectName()));
        Expect(Token.In);
        var values = ParseExpressions();
        Expect(Token.Do);
        foreach (var variable in variables)
            Declare(variable);
        return new IteratorForStatement(variables, values, ParseLoopBody());
    }

    private AssignStatement ParseNamedFunction(int line)
    {
        Advance();
        var target = scope.Resolve(ExpectName());
        bool isMethod = false;
        // "function a.b:c()" resolves a, then indexes it with "b" and "c". A colon makes it a
        // method and ends the loop, so no further index can follow.
        while (!isMethod && token is Token.Dot or Token.Colon)
        {
            isMethod = token == Token.Colon;
            Advance();
            // ExpectName has moved on to the next token, so the name's line is now in lastLine.
            target = new IndexExpression(target, new ConstantExpression(ExpectName())) { Line = lastLine };
        }
        return new AssignStatement([target], [ParseFunction(isMethod, line)]);
    }

    private LocalFunctionStatement ParseLocalFunction()
    {
        // Declared before the body is parsed, so that the function can call itself by this name.
        var variable = Declare(new Variable(ExpectName()));
        return new LocalFunctionStatement(variable, ParseFunction(false, Line));
    }

    private LocalStatement ParseLocal()
    {
        var variables = new List<Variable>();
        do
        {
            variables.Add(new Variable(ExpectName()));
        } while (Take(Token.Comma));
        var values = Take(Token.Assign) ? ParseExpressions() : [];
        // Declared after the values, so "local x = x" reads the outer x. In "local a, a" the later
        // one wins, since Scope searches from the end.
        foreach (var variable in variables)
            Declare(variable);
        return new LocalStatement(variables, values);
    }

    private Statement ParseCallOrAssignment()
    {
        var first = ParseSuffixed();
        if (first is CallExpression call)
            return new CallStatement(call);
        var targets = new List<Expression> { first };
        while (true)
        {
            // Tests each target, the first included: "(a) = 1" and "a, f() = 1, 2" are errors. A
            // lone "x" passes, then fails for want of "=".
            if (targets[^1] is CallExpression or GroupExpression)
                throw Error("syntax error");
            if (!Take(Token.Comma))
                break;
            targets.Add(ParseSuffixed());
        }
        Expect(Token.Assign);
        return new AssignStatement(targets, ParseExpressions());
    }
}
