/*
 * Turns one script value into JSON text. Append picks the form by the value's content and calls
 * itself through AppendTable for nested tables, and all methods write to one shared TextBuilder
 * that Write finishes. ArrayLength walks a whole table before anything of it is written, because
 * its keys decide between brackets and braces. Values that JSON can't express end in a
 * LuaException, and the text written so far is dropped.
 */
using System.Buffers;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>Writes a script value as JSON. A table whose keys are all whole numbers from 1 up is an array.</summary>
internal sealed class JsonWriter(LuaState state, JsonSettings settings)
{
    private const int StepsPerValue = 8;

    /// <summary>
    /// Tells AppendString whether a string needs the slow way. It must contain each character that
    /// AppendEscaped treats specially, or strings with only that character would be written
    /// unescaped. The range covers the 32 codes below the blank.
    /// </summary>
    private static readonly SearchValues<char> Escaped = SearchValues.Create([
        .. Enumerable.Range(0, ' ').Select(code => (char)code),
        '"',
        '\\',
        '/',
        '\x7f',
    ]);

    private readonly TextBuilder text = new(state);
    private int depth;

    public LuaString Write(in LuaValue value)
    {
        Append(value);
        return text.Finish();
    }

    private void Append(in LuaValue value)
    {
        state.Spend(StepsPerValue);
        switch (value.Content)
        {
            case null:
                text.Append("null");
                break;
            case LuaString bytes:
                AppendString(bytes.Bytes);
                break;
            case LuaTable table:
                AppendTable(table);
                break;
            // Script strings are LuaString objects; a .NET string as content belongs to a number
            // or a boolean, so the number is tested first and what remains is a boolean.
            case string when value.IsNumber:
                AppendNumber(value.Number);
                break;
            case string:
                text.Append(value.IsTruthy ? "true" : "false");
                break;
            // Compares the reference with the one null object, so other proxies fall through to
            // the error.
            case var other when other == JsonLibrary.Null.Content:
                text.Append("null");
                break;
            default:
                throw new LuaException($"Cannot serialise {value.KindName}: type not supported");
        }
    }

    private void AppendNumber(double number)
    {
        if (!double.IsFinite(number))
            throw new LuaException("Cannot serialise number: must not be NaN or Inf");
        // The default of 14 digits takes a formatter of its own; other settings pass their digit
        // count.
        text.Append(settings.Digits == 14 ? NumberText.Format(number) : NumberText.General(number, settings.Digits));
    }

    private void AppendTable(LuaTable table)
    {
        // A table that contains itself also ends here, once the depth is used up. The stack check
        // guards against an overflow, which couldn't be caught, if the configured depth is very
        // large.
        if (++depth > settings.EncodeDepth || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new LuaException($"Cannot serialise, excessive depth ({depth})");
        int length = ArrayLength(table);
        // An empty table has length 0 and is written as {}.
        if (length > 0)
            AppendArray(table, length);
        else
            AppendObject(table);
        depth--;
    }

    /// <summary>The largest index of a table that is an array; 0 for any other.</summary>
    private int ArrayLength(LuaTable table)
    {
        double largest = 0;
        int count = 0;
        foreach (var (key, _) in table.Entries)
        {
            state.Spend(1);
            // A single key that isn't a whole number from 1 up makes the table an object.
            if (!key.IsNumber || key.Number < 1 || key.Number != Math.Floor(key.Number))
                return 0;
            largest = Math.Max(largest, key.Number);
            count++;
        }
        // Both limits must be exceeded. With the default settings, keys 1, 2 and 30 are sparse, as
        // 30 is more than 3 * 2 and more than 10; keys 1 and 10 are not, and the gap is filled
        // with null. The product is computed as double so that it can't overflow.
        bool isSparse = largest > (double)count * settings.SparseRatio && largest > settings.SparseAlwaysAllowed;
        // A ratio of 0 or less switches the check off.
        if (!isSparse || settings.SparseRatio <= 0)
            return (int)Math.Min(largest, int.MaxValue);
        return settings.TurnsSparseIntoObjects
            ? 0
            : throw new LuaException("Cannot serialise table: excessively sparse array");
    }

    private void AppendArray(LuaTable table, int length)
    {
        text.Append('[');
        for (int i = 1; i <= length; i++)
        {
            if (i > 1)
                text.Append(',');
            // A missing index reads as nil and is written as null. Each gap is charged like a
            // value, so a huge index with few items isn't free.
            Append(table.GetInteger(i));
        }
        text.Append(']');
    }

    private void AppendObject(LuaTable table)
    {
        text.Append('{');
        bool isFirst = true;
        foreach (var (key, value) in table.Entries)
        {
            if (!isFirst)
                text.Append(',');
            isFirst = false;
            // Sparse arrays turned into objects and tables with mixed keys come here with number
            // keys as well.
            if (!key.TryGetString(out var name))
                throw new LuaException("Cannot serialise table: table key must be a number or string");
            AppendString(name.Bytes);
            text.Append(':');
            Append(value);
        }
        text.Append('}');
    }

    private void AppendString(string bytes)
    {
        text.Append('"');
        // Most strings hold nothing to escape and are added whole.
        if (bytes.AsSpan().ContainsAny(Escaped))
            AppendEscaped(bytes);
        else
            text.Append(bytes);
        text.Append('"');
    }

    private void AppendEscaped(string bytes)
    {
        foreach (char c in bytes)
        {
            switch (c)
            {
                case '"' or '\\' or '/':
                    text.Append('\\');
                    text.Append(c);
                    break;
                case '\b':
                    text.Append("\\b");
                    break;
                case '\t':
                    text.Append("\\t");
                    break;
                case '\n':
                    text.Append("\\n");
                    break;
                case '\f':
                    text.Append("\\f");
                    break;
                case '\r':
                    text.Append("\\r");
                    break;
                case < ' ' or '\x7f':
                    text.Append($"\\u{(int)c:x4}");
                    break;
                default:
                    text.Append(c);
                    break;
            }
        }
    }
}
