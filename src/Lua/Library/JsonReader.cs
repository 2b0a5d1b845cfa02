/*
 * Parses one JSON text by recursive descent. Read takes a value and requires that nothing but
 * blanks follows; ReadValue picks a method by the next character, and objects and arrays come back
 * to it through Nested. All methods share the field position, which each leaves just behind what
 * it consumed. Errors are thrown as LuaException built by Unexpected from the current position, so
 * a method must not move past a fault before reporting it. A reader serves one text only.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>Reads JSON, one byte to a character, into script values.</summary>
internal sealed class JsonReader(LuaState state, string source, JsonSettings settings)
{
    private const int StepsPerValue = 8;

    private int position;
    private int depth;

    public LuaValue Read()
    {
        LuaValue value = ReadValue();
        SkipBlanks();
        return position == source.Length ? value : throw Unexpected("the end");
    }

    /// <summary>
    /// Past the end this gives a zero character, which matches nothing the callers look for, so
    /// they need no bounds check of their own.
    /// </summary>
    private char Current => position < source.Length ? source[position] : '\0';

    private void SkipBlanks()
    {
        while (Current is ' ' or '\t' or '\n' or '\r')
            position++;
    }

    private LuaValue ReadValue()
    {
        // Charged per value, so long arrays of tiny items count too.
        state.Spend(StepsPerValue);
        SkipBlanks();
        switch (Current)
        {
            case '{':
                return Nested(ReadObject);
            case '[':
                return Nested(ReadArray);
            case '"':
                return ReadString();
            case '-' or (>= '0' and <= '9'):
                return ReadNumber();
            default:
                // Null becomes a special value instead of nil, which would leave gaps in arrays
                // and drop keys from objects.
                if (TakeWord("null"))
                    return JsonLibrary.Null;
                if (TakeWord("true"))
                    return true;
                if (TakeWord("false"))
                    return false;
                throw Unexpected("value");
        }
    }

    private bool TakeWord(string word)
    {
        if (!source.AsSpan(position).StartsWith(word))
            return false;
        position += word.Length;
        return true;
    }

    private LuaTable Nested(Func<LuaTable> read)
    {
        // Besides the configured depth the real stack is checked, since a stack overflow would end
        // the process and can't be caught. The depth is lowered only on success; after an error
        // the reader isn't used again.
        if (++depth > settings.DecodeDepth || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new LuaException($"Found too many nested data structures ({depth})");
        // Skips the opening bracket, on which ReadValue stopped.
        position++;
        var table = read();
        depth--;
        return table;
    }

    private LuaTable ReadObject()
    {
        var table = new LuaTable();
        SkipBlanks();
        if (Take('}'))
            return table;
        do
        {
            SkipBlanks();
            // Also checked after each comma, so {"a":1,} is refused.
            if (Current != '"')
                throw Unexpected("object key string");
            var key = ReadString();
            SkipBlanks();
            if (!Take(':'))
                throw Unexpected("colon");
            // A repeated key overwrites the earlier value.
            table.Set(key, ReadValue());
            SkipBlanks();
        } while (Take(','));
        return Take('}') ? table : throw Unexpected("comma or object end");
    }

    private LuaTable ReadArray()
    {
        var table = new LuaTable();
        SkipBlanks();
        if (Take(']'))
            return table;
        int count = 0;
        do
        {
            // Indexes start at 1, as scripts expect. After a comma a value must follow, so [1,]
            // fails in ReadValue.
            table.SetInteger(++count, ReadValue());
            SkipBlanks();
        } while (Take(','));
        return Take(']') ? table : throw Unexpected("comma or array end");
    }

    private bool Take(char sign)
    {
        if (Current != sign)
            return false;
        position++;
        return true;
    }

    private double ReadNumber()
    {
        int end = position + 1;
        // Takes the longest run of letters, digits, signs and points, so 1e+5 is tried as a whole
        // and 12abc isn't split into a number and a rest.
        while (end < source.Length && (char.IsAsciiLetterOrDigit(source[end]) || source[end] is '+' or '-' or '.'))
            end++;
        // The position is still at the start of the number here, so the message points there.
        if (!NumberText.TryParse(source.AsSpan(position, end - position), out double number))
            throw Unexpected("value");
        position = end;
        return number;
    }

    private LuaString ReadString()
    {
        int start = ++position;
        // Short cut for strings without escapes, which are copied in one piece. For "ab" at
        // position 0, start is 1 and plain is 2, and reading goes on at 4. If a backslash comes
        // first or no quote follows, the loop below starts again from the first character.
        int plain = source.AsSpan(start).IndexOfAny('"', '\\');
        if (plain >= 0 && source[start + plain] == '"')
        {
            state.SpendOnString(plain);
            position = start + plain + 1;
            return new LuaString(source.Substring(start, plain));
        }
        var text = new TextBuilder(state);
        while (!Take('"'))
        {
            // Compared with the length rather than with Current, because a zero character may be
            // part of the text.
            if (position >= source.Length)
                throw Unexpected("string end");
            if (Take('\\'))
                ReadEscape(text);
            else
                text.Append(source[position++]);
        }
        return text.Finish();
    }

    private void ReadEscape(TextBuilder text)
    {
        char c = Current;
        position++;
        switch (c)
        {
            case '"' or '\\' or '/':
                text.Append(c);
                break;
            case 'b':
                text.Append('\b');
                break;
            case 'f':
                text.Append('\f');
                break;
            case 'n':
                text.Append('\n');
                break;
            case 'r':
                text.Append('\r');
                break;
            case 't':
                text.Append('\t');
                break;
            case 'u':
                text.Append(LuaString.ToBytes(ReadUnicode()));
                break;
            default:
                // Steps back so that the message names the wrong character and its place.
                position--;
                throw Unexpected("escape code");
        }
    }

    private string ReadUnicode()
    {
        char first = ReadFourDigits();
        if (!char.IsSurrogate(first))
            return first.ToString();
        if (char.IsHighSurrogate(first) && TakeWord("\\u") && ReadFourDigits() is var second)
        {
            if (char.IsLowSurrogate(second))
                return new string([first, second]);
        }
        throw Unexpected("unicode escape code");
    }

    private char ReadFourDigits()
    {
        // The slice is shortened near the end of the text, where taking four characters would
        // throw an exception of the wrong type. The hexadecimal style refuses signs and blanks.
        var digits = source.AsSpan(position, Math.Min(4, source.Length - position));
        if (
            digits.Length < 4
            || !ushort.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort code)
        )
            throw Unexpected("unicode escape code");
        position += 4;
        return (char)code;
    }

    private LuaException Unexpected(string wanted)
    {
        string found = position < source.Length ? $"'{new LuaString(source[position].ToString())}'" : "the end";
        // Positions in messages count from 1, and in bytes.
        return new LuaException($"Expected {wanted} but found {found} at character {position + 1}");
    }
}
