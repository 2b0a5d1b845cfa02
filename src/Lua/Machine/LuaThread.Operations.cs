/*
 * Applies Lua operators to values whose behaviour may come from a metatable: indexing, comparison,
 * arithmetic, conversion to text and concatenation. FindReader and FindWriter walk a chain of
 * handlers and return a function without running it. Index and SetIndex then call that function at
 * once, while ReadIndex and WriteIndex may start a script frame for it. Comparison and
 * concatenation try the raw rule first and look for a handler when that doesn't settle the matter.
 * CallForValue runs such a handler and takes its first result from Stack at ResultStart.
 */
using System.Text;

namespace Lua;

/// <summary>Operators on values with metatables.</summary>
public sealed partial class LuaThread
{
    /// <summary>
    /// Bounds the walk, so two tables that name each other as handlers end in an error after 100
    /// rounds instead of looping forever.
    /// </summary>
    private const int LongestIndexChain = 100;

    /// <summary>
    /// A missing metatable and a missing entry both give a value with null Content, so callers need
    /// test nothing else.
    /// </summary>
    private LuaValue Handler(in LuaValue value, LuaString name) =>
        State.MetatableOf(value) is { } metatable ? metatable.GetString(name) : default;

    internal LuaValue Index(LuaValue target, in LuaValue key)
    {
        // The walk moves target, so the handler gets the value at which the function was found. If
        // a's handler is table b and b's handler is function f, f receives b and the key.
        var handler = FindReader(ref target, key, out var value);
        return handler == null ? value : CallForValue(handler, target, key);
    }

    internal void SetIndex(LuaValue target, in LuaValue key, in LuaValue value)
    {
        var handler = FindWriter(ref target, key, value);
        if (handler != null)
            Call(handler, [target, key, value]);
    }

    /// <summary>
    /// Reads a key along the chain of metatables. Gives null if the value was found, otherwise the function to ask about
    /// <paramref name="target"/>.
    /// </summary>
    private LuaFunction? FindReader(ref LuaValue target, in LuaValue key, out LuaValue value, int slot = -1)
    {
        for (int i = 0; i < LongestIndexChain; i++)
        {
            LuaValue handler;
            if (target.Content is LuaTable table)
            {
                value = table.Get(key);
                // Null also covers an absent key: value then holds nil, which is the answer when
                // there is nobody left to ask.
                if (value.Content != null || table.Metatable == null)
                    return null;
                handler = table.Metatable.GetString(Names.Index);
                if (handler.Content == null)
                    return null;
            }
            else
            {
                handler = Handler(target, Names.Index);
                // Unlike a table, a value of another kind has no raw content to fall back on, so a
                // missing handler is an error.
                if (handler.Content == null)
                    throw TypeError("index", target, slot);
            }
            if (handler.Content is LuaFunction function)
            {
                value = default;
                return function;
            }
            target = handler;
            // The slot describes the first target. A handler comes from a metatable, so a later
            // error must not point to that slot.
            slot = -1;
        }
        throw LuaException.ByOperator("loop in gettable");
    }

    /// <summary>The same for writing: null if the value is stored.</summary>
    private LuaFunction? FindWriter(ref LuaValue target, in LuaValue key, in LuaValue value, int slot = -1)
    {
        for (int i = 0; i < LongestIndexChain; i++)
        {
            LuaValue handler;
            if (target.Content is LuaTable table)
            {
                handler = table.Metatable == null ? default : table.Metatable.GetString(Names.NewIndex);
                // An existing key is overwritten without asking the handler. If t holds x but not
                // y, writing t.x stores directly and writing t.y goes to the handler.
                if (handler.Content == null || table.Get(key).Content != null)
                {
                    table.Set(key, value);
                    return null;
                }
            }
            else
            {
                handler = Handler(target, Names.NewIndex);
                if (handler.Content == null)
                    throw TypeError("index", target, slot);
            }
            if (handler.Content is LuaFunction function)
                return function;
            // A handler that isn't a function takes the write in place of the target, subject to
            // its own metatable.
            target = handler;
            slot = -1;
        }
        throw LuaException.ByOperator("loop in settable");
    }

    /// <summary>
    /// With no results, nothing at ResultStart belongs to this call, so nil is given instead.
    /// Further results are ignored.
    /// </summary>
    private LuaValue CallForValue(in LuaValue function, in LuaValue first, in LuaValue second) =>
        Call(function, [first, second]) > 0 ? Stack[ResultStart] : default;

    internal bool AreEqual(in LuaValue a, in LuaValue b)
    {
        if (LuaValue.RawEquals(a, b))
            return true;
        // For nil and strings the raw comparison is final, and values of different kinds are
        // unequal without a call.
        if (a.Content is null or LuaString or string || a.Kind != b.Kind)
            return false;
        LuaValue handler = SharedHandler(a, b, Names.Equal);
        return handler.Content != null && CallForValue(handler, a, b).IsTruthy;
    }

    internal bool IsLess(in LuaValue a, in LuaValue b)
    {
        if (a.Content == LuaValue.NumberMarker && b.Content == LuaValue.NumberMarker)
            return a.Number < b.Number;
        if (a.Content is LuaString text && b.Content is LuaString other)
            return LuaString.Compare(text, other) < 0;
        LuaValue handler = SharedHandler(a, b, Names.Less);
        if (handler.Content == null)
            throw NotComparable(a, b);
        return CallForValue(handler, a, b).IsTruthy;
    }

    private bool IsLessOrEqual(in LuaValue a, in LuaValue b)
    {
        // Numbers are compared directly rather than through a negated "less": with NaN, a <= b
        // must be false, but !(b < a) would be true.
        if (a.Content == LuaValue.NumberMarker && b.Content == LuaValue.NumberMarker)
            return a.Number <= b.Number;
        if (a.Content is LuaString text && b.Content is LuaString other)
            return LuaString.Compare(text, other) <= 0;
        LuaValue handler = SharedHandler(a, b, Names.LessOrEqual);
        if (handler.Content != null)
            return CallForValue(handler, a, b).IsTruthy;
        // Without its own handler, a <= b is computed as not (b < a), hence the swapped operands.
        // For equal values b < a is false, which gives true.
        handler = SharedHandler(b, a, Names.Less);
        if (handler.Content == null)
            throw NotComparable(a, b);
        return !CallForValue(handler, b, a).IsTruthy;
    }

    /// <summary>The comparison's metamethod, used only if both values have the same kind and method.</summary>
    private LuaValue SharedHandler(in LuaValue a, in LuaValue b, LuaString name)
    {
        if (a.Kind != b.Kind)
            return default;
        // Two different handlers count as none, so AreEqual then gives false and the ordering
        // comparisons throw.
        LuaValue handler = Handler(a, name);
        return handler.Content != null && LuaValue.RawEquals(handler, Handler(b, name)) ? handler : default;
    }

    private static LuaException NotComparable(in LuaValue a, in LuaValue b) =>
        LuaException.ByOperator(
            a.Kind == b.Kind
                ? $"attempt to compare two {a.KindName} values"
                : $"attempt to compare {a.KindName} with {b.KindName}"
        );

    /// <summary>
    /// The last arm takes every other opcode as a power, so callers must map theirs to the six
    /// plain operations first.
    /// </summary>
    internal static double Calculate(Opcode operation, double a, double b) =>
        operation switch
        {
            Opcode.Add => a + b,
            Opcode.Subtract => a - b,
            Opcode.Multiply => a * b,
            Opcode.Divide => a / b,
            Opcode.Modulo => Modulo(a, b),
            _ => Power(a, b),
        };

    /// <summary>
    /// Rounding down gives the result the divisor's sign: -5 modulo 3 is -5 - (-2 * 3) = 1, where
    /// the C# operator gives -2.
    /// </summary>
    private static double Modulo(double a, double b) => a - Math.Floor(a / b) * b;

    private static double Power(double a, double b) => b == 2 ? a * a : Math.Pow(a, b);

    /// <summary>The string that <c>tostring</c> gives.</summary>
    internal LuaString ToDisplay(in LuaValue value)
    {
        // Strings and numbers are converted here, before any handler is looked up.
        if (value.TryGetString(out var text))
            return text;
        LuaValue handler = Handler(value, Names.ToText);
        if (handler.Content == null)
            return LuaString.FromText(value.ToString());
        return CallForValue(handler, value, default).TryGetString(out text)
            ? text
            : throw LuaException.ByOperator("'tostring' must return a string to 'print'");
    }

    /// <summary>
    /// Joins count neighbouring slots in a single allocation if all are strings or numbers. The
    /// slots are overwritten on the way, so their old values are lost.
    /// </summary>
    private LuaValue Concat(int first, int count)
    {
        const int StepsPerPart = 4;
        var values = Stack.AsSpan(first, count);
        // This check finishes before any slot is changed, so handlers reached through ConcatPairs
        // still see numbers as numbers.
        foreach (ref LuaValue value in values)
        {
            if (value.Content is not LuaString && !value.IsNumber)
            {
                State.Owe(count * StepsPerPart);
                return ConcatPairs(first, count);
            }
        }
        // A long keeps the sum of many int lengths from overflowing before SpendOnString receives
        // it.
        long length = 0;
        foreach (ref LuaValue value in values)
        {
            value.TryGetString(out var part);
            // Writes through the reference into Stack, which lets the code below cast each Content
            // to LuaString.
            value = part;
            length += part!.Length;
        }
        State.SpendOnString(length, count * StepsPerPart);
        if (count == 2)
            return new LuaString(((LuaString)values[0].Content!).Bytes + ((LuaString)values[1].Content!).Bytes);
        return new LuaString(
            string.Create(
                (int)length,
                (Stack, first, count),
                static (target, parts) =>
                {
                    // The target shrinks by each part copied: for "ab", "c" and "de" it has 5, 3,
                    // 2 and finally 0 characters left.
                    foreach (LuaValue part in parts.Stack.AsSpan(parts.first, parts.count))
                    {
                        string bytes = ((LuaString)part.Content!).Bytes;
                        bytes.CopyTo(target);
                        target = target[bytes.Length..];
                    }
                }
            )
        );
    }

    /// <summary>Concatenates from the right in pairs, as needed when a metamethod is involved.</summary>
    private LuaValue ConcatPairs(int first, int count)
    {
        int last = first + count - 1;
        LuaValue joined = Stack[last];
        // Going leftwards matters, since a handler may return anything: in a .. b .. c, the result
        // of b .. c becomes the right operand for a.
        for (int i = last - 1; i >= first; i--)
        {
            LuaValue left = Stack[i];
            if (left.TryGetString(out var a) && joined.TryGetString(out var b))
            {
                State.SpendOnString((long)a.Length + b.Length);
                joined = new LuaString(a.Bytes + b.Bytes);
                continue;
            }
            // The left operand's handler takes precedence over the right one's.
            LuaValue handler = Handler(left, Names.Concat);
            if (handler.Content == null)
                handler = Handler(joined, Names.Concat);
            if (handler.Content == null)
            {
                bool leftIsText = left.Content is LuaString || left.IsNumber;
                // Blames the right operand if the left one is a string or number, and the left one
                // otherwise.
                throw TypeError("concatenate", leftIsText ? joined : left, leftIsText ? i + 1 : i);
            }
            joined = CallForValue(handler, left, joined);
        }
        return joined;
    }
}
