/*
 * Splits source text into tokens on demand: each call of Next skips blanks and comments, picks a
 * reader by the first character and returns the token's kind. The readers share position, which
 * they move past what they consume, while tokenStart stays at the token's first character for
 * error messages. The content of names, strings and numbers is left in Text and Number, so a
 * caller has to take it before a later token replaces it. Line ends are counted in SkipNewline
 * alone, so a reader that can cross one must go through it to keep Line right. Malformed input
 * ends in a LuaException.
 */
using System.Text;

namespace Lua;

/// <summary>Cuts a source, one byte to a character, into tokens.</summary>
internal sealed class Lexer
{
    private readonly string source;
    private readonly ChunkName chunk;
    private readonly StringPool pool;
    private int position;
    private int tokenStart;

    public Lexer(string source, ChunkName chunk, StringPool pool)
    {
        this.source = source;
        this.chunk = chunk;
        this.pool = pool;
    }

    /// <summary>The line where the current token ends.</summary>
    public int Line { get; private set; } = 1;

    /// <summary>The text of a name or string.</summary>
    public LuaString Text { get; private set; } = LuaString.Empty;

    public double Number { get; private set; }

    private char Current => Ahead(0);

    /// <summary>
    /// Gives '\0' beyond the end, so callers can look ahead without range checks. A source may
    /// contain a real '\0' too, so the end itself has to be detected by comparing position with the
    /// length.
    /// </summary>
    private char Ahead(int distance)
    {
        int at = position + distance;
        return (uint)at < (uint)source.Length ? source[at] : '\0';
    }

    public Token Next()
    {
        while (true)
        {
            // Set again after each blank or comment, so that it ends up at the token and not at
            // what precedes it.
            tokenStart = position;
            if (position >= source.Length)
                return Token.EndOfSource;
            char c = source[position];
            switch (c)
            {
                case '\n' or '\r':
                    SkipNewline();
                    continue;
                case ' ' or '\t' or '\v' or '\f':
                    position++;
                    continue;
                case '-' when Ahead(1) == '-':
                    SkipComment();
                    continue;
                // Reserved words of Lua are all lower case, so only names that begin this way need
                // the lookup.
                case >= 'a' and <= 'z':
                    return ReadName(mayBeWord: true);
                case >= 'A' and <= 'Z' or '_':
                    return ReadName(mayBeWord: false);
                case >= '0' and <= '9':
                    return ReadNumber();
                // Has to precede the default case: ".5" is a number, while ".", ".." and "..." are
                // signs.
                case '.' when char.IsAsciiDigit(Ahead(1)):
                    return ReadNumber();
                case '"' or '\'':
                    return ReadQuoted(c);
                case '[' when Ahead(1) is '[' or '=':
                    return ReadBracket();
                default:
                    return ReadSign(c);
            }
        }
    }

    /// <summary>A syntax error at the current token.</summary>
    public LuaException Error(string message, Token near) =>
        near switch
        {
            Token.EndOfSource => ErrorNear(message, "<eof>"),
            Token.Name or Token.String or Token.Number => ErrorNear(message, source[tokenStart..position]),
            Token.Unknown when char.IsControl(source[tokenStart]) => ErrorNear(
                message,
                $"char({(int)source[tokenStart]})"
            ),
            Token.Unknown => ErrorNear(message, source[tokenStart].ToString()),
            _ => ErrorNear(message, Tokens.Text(near)),
        };

    public LuaException Error(string message) => new((LuaValue)$"{chunk.Display}:{Line}: {message}");

    private LuaException ErrorNear(string message, string text) => Error($"{message} near '{new LuaString(text)}'");

    private Token ReadName(bool mayBeWord)
    {
        while (char.IsAsciiLetterOrDigit(Current) || Current == '_')
            position++;
        var text = source.AsSpan(tokenStart, position - tokenStart);
        // For a reserved word Text keeps its former value, since only names are fetched from the
        // pool.
        var token = mayBeWord ? Tokens.WordOrName(text) : Token.Name;
        if (token == Token.Name)
            Text = pool.Get(text);
        return token;
    }

    /// <summary>
    /// Takes the longest run that could belong to a number and leaves judging it to NumberText.
    /// "3x" and "1..2" are therefore one malformed number each, not several tokens.
    /// </summary>
    private Token ReadNumber()
    {
        while (char.IsAsciiDigit(Current) || Current == '.')
            position++;
        // A sign is taken only behind an e that directly follows decimal digits or points. In
        // "0x1e+1" the x stops the first loop, so the plus stays an operator and the sum is 31.
        if (Current is 'e' or 'E')
        {
            position++;
            if (Current is '+' or '-')
                position++;
        }
        while (char.IsAsciiLetterOrDigit(Current) || Current == '_')
            position++;
        if (!NumberText.TryParse(source.AsSpan(tokenStart, position - tokenStart), out double number))
            throw Error("malformed number", Token.Number);
        Number = number;
        return Token.Number;
    }

    private Token ReadSign(char c)
    {
        // The first matching arm wins, so the signs of two characters must stand before those of
        // one. A lone '~' matches none and becomes Unknown.
        var (token, length) = (c, Ahead(1)) switch
        {
            ('=', '=') => (Token.Equal, 2),
            ('~', '=') => (Token.NotEqual, 2),
            ('<', '=') => (Token.LessOrEqual, 2),
            ('>', '=') => (Token.GreaterOrEqual, 2),
            ('.', '.') => Ahead(2) == '.' ? (Token.Varargs, 3) : (Token.Concat, 2),
            ('+', _) => (Token.Plus, 1),
            ('-', _) => (Token.Minus, 1),
            ('*', _) => (Token.Star, 1),
            ('/', _) => (Token.Slash, 1),
            ('%', _) => (Token.Percent, 1),
            ('^', _) => (Token.Caret, 1),
            ('#', _) => (Token.Hash, 1),
            ('<', _) => (Token.Less, 1),
            ('>', _) => (Token.Greater, 1),
            ('=', _) => (Token.Assign, 1),
            ('(', _) => (Token.LeftParenthesis, 1),
            (')', _) => (Token.RightParenthesis, 1),
            ('{', _) => (Token.LeftBrace, 1),
            ('}', _) => (Token.RightBrace, 1),
            ('[', _) => (Token.LeftBracket, 1),
            (']', _) => (Token.RightBracket, 1),
            (';', _) => (Token.Semicolon, 1),
            (':', _) => (Token.Colon, 1),
            (',', _) => (Token.Comma, 1),
            ('.', _) => (Token.Dot, 1),
            _ => (Token.Unknown, 1),
        };
        position += length;
        return token;
    }

    /// <summary>Any of \n, \r, \r\n and \n\r is one line end.</summary>
    private void SkipNewline()
    {
        LuaState.Charge(1);
        char first = source[position++];
        // A second character joins only if it differs from the first: "\r\n" is one line end,
        // "\n\n" is two.
        if (Current is '\n' or '\r' && Current != first)
            position++;
        Line++;
    }

    /// <summary>
    /// Stops in front of the line end, which Next then passes to SkipNewline to be counted.
    /// </summary>
    private void SkipLine()
    {
        int length = source.AsSpan(position).IndexOfAny('\n', '\r');
        position = length < 0 ? source.Length : position + length;
    }

    private void SkipComment()
    {
        position += 2;
        // With the dashes skipped, position is at the bracket, as LongBracketLevel expects.
        // "--[==[" opens a long comment; "--[x" runs only to the end of the line.
        if (Current == '[' && LongBracketLevel() is var level and >= 0)
            ReadLong(level, "unfinished long comment");
        else
            SkipLine();
    }

    private Token ReadBracket()
    {
        int level = LongBracketLevel();
        if (level >= 0)
        {
            Text = new LuaString(ReadLong(level, "unfinished long string"));
            return Token.String;
        }
        if (Ahead(1) == '=')
        {
            // Collects the bracket with all its equals signs for the message: "[==x" is reported
            // near "[==".
            int end = position + 1;
            while (end < source.Length && source[end] == '=')
                end++;
            throw ErrorNear("invalid long string delimiter", source[position..end]);
        }
        position++;
        return Token.LeftBracket;
    }

    /// <summary>The number of = between two opening brackets; -1 if this isn't a long bracket.</summary>
    private int LongBracketLevel()
    {
        // Expects position at the first bracket and doesn't move it. "[[" has level 0, "[==["
        // level 2, and "[=x" gives -1.
        int level = 0;
        while (Ahead(level + 1) == '=')
            level++;
        return Ahead(level + 1) == '[' ? level : -1;
    }

    private string ReadLong(int level, string unfinished)
    {
        // Skips both opening brackets and the signs between them. A line end right behind them
        // isn't part of the text, but still counts as a line.
        position += level + 2;
        if (Current is '\n' or '\r')
            SkipNewline();
        var text = new StringBuilder();
        while (true)
        {
            int length = source.AsSpan(position).IndexOfAny('\n', '\r', ']');
            if (length < 0)
            {
                position = source.Length;
                throw ErrorNear(unfinished, "<eof>");
            }
            text.Append(source, position, length);
            position += length;
            if (source[position] != ']')
            {
                // Whichever form the line end has in the source, the text gets a single '\n'.
                SkipNewline();
                text.Append('\n');
            }
            else if (ClosesLong(level))
            {
                position += level + 2;
                return text.ToString();
            }
            else
            {
                // Moves by one character only, because the next bracket may begin the real end: at
                // level 1, "]]=]" yields "]" and then closes.
                text.Append(']');
                position++;
            }
        }
    }

    private bool ClosesLong(int level)
    {
        // Looks for exactly as many equals signs as the opening had, without moving position. At
        // level 0 the loop is skipped and "]]" closes.
        for (int i = 1; i <= level; i++)
        {
            if (Ahead(i) != '=')
                return false;
        }
        return Ahead(level + 1) == ']';
    }

    private Token ReadQuoted(char quote)
    {
        position++;
        int length = source.AsSpan(position).IndexOfAny(quote, '\\', '\n');
        // The fast way for strings without escapes or line ends, which can be cut out as they are.
        // The search doesn't stop at '\r', so that is checked separately; otherwise a raw line end
        // could slip into the string.
        if (length >= 0 && source[position + length] == quote && !source.AsSpan(position, length).Contains('\r'))
        {
            Text = pool.Get(source.AsSpan(position, length));
            position += length + 1;
            return Token.String;
        }
        // The slow way starts again at the first character behind the quote, since position hasn't
        // moved. It handles escapes and reports unfinished strings.
        var text = new StringBuilder();
        while (Current != quote || position >= source.Length)
        {
            if (position >= source.Length)
                throw ErrorNear("unfinished string", "<eof>");
            if (Current is '\n' or '\r')
                throw Error("unfinished string", Token.String);
            if (Current == '\\')
                ReadEscape(text);
            else
                text.Append(source[position++]);
        }
        position++;
        Text = new LuaString(text.ToString());
        return Token.String;
    }

    private void ReadEscape(StringBuilder text)
    {
        position++;
        char c = Current;
        // A backslash lets a string continue on the next line, and the line end becomes '\n'.
        // Without the backslash ReadQuoted throws.
        if (c is '\n' or '\r')
        {
            SkipNewline();
            text.Append('\n');
            return;
        }
        if (char.IsAsciiDigit(c))
        {
            text.Append(ReadDecimalEscape());
            return;
        }
        if (position >= source.Length)
            return; // the caller reports the unfinished string
        position++;
        // Characters without a meaning of their own stand for themselves, which covers quotes and
        // the backslash: "\q" is "q".
        text.Append(
            c switch
            {
                'a' => '\a',
                'b' => '\b',
                'f' => '\f',
                'n' => '\n',
                'r' => '\r',
                't' => '\t',
                'v' => '\v',
                _ => c,
            }
        );
    }

    private char ReadDecimalEscape()
    {
        int value = 0;
        // Reads three digits at most, so "\0651" is "A" followed by "1".
        for (int i = 0; i < 3 && char.IsAsciiDigit(Current); i++)
            value = value * 10 + (source[position++] - '0');
        // A character stands for one byte, so 255 is the limit. The digits are already consumed
        // and thus appear in the error text.
        return value <= 255 ? (char)value : throw Error("escape sequence too large", Token.String);
    }
}
