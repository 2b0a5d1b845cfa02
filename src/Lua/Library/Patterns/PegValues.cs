/*
 * Turns the flat list of marks into Lua values by recursive descent, with one shared cursor, next.
 * Add consumes one entire capture, from its begin mark past its end mark, and appends what it
 * gives. The helpers for nested captures start just after the begin mark and stop on the end mark,
 * because their callers still read its position; Add then steps over it. A match starts this at
 * mark 0, a match-time capture at its own first mark.
 */
using System.Runtime.CompilerServices;
using System.Text;

namespace Lua;

/// <summary>Computes the values of captures from the marks that a match recorded.</summary>
/// <param name="next">The mark to begin with.</param>
internal sealed class PegValues(PegMatcher matcher, int next)
{
    private readonly List<PegMark> marks = matcher.Marks;

    public void AddAll(List<LuaValue> values)
    {
        while (next < marks.Count)
            Add(values);
    }

    /// <summary>The values of the next capture, none to many.</summary>
    private void Add(List<LuaValue> values)
    {
        // The nesting of patterns is limited, but recursive rules can nest captures much deeper
        // than that.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new LuaException("too many captures inside each other");
        matcher.Step();
        PegMark mark = marks[next++];
        // A value mark stands alone, without an end mark, so it must return before the step at the
        // bottom.
        if (mark.Kind == PegMarkKind.Value)
        {
            values.Add(mark.Value);
            return;
        }
        PegCapture capture = mark.Capture!;
        switch (capture.Kind)
        {
            case PegCaptureKind.Text:
                // The whole text goes before the values inside it, but its end is known only after
                // those were read, so its place is reserved. For "ab" matched by C(C("a") * "b")
                // the values are "ab", "a".
                int place = values.Count;
                values.Add(default);
                AddNested(values, mark.At, orWhole: false);
                values[place] = Cut(mark.At, marks[next].At);
                break;
            case PegCaptureKind.Position:
                values.Add(mark.At + 1);
                break;
            case PegCaptureKind.Constants:
                values.AddRange(capture.Constants);
                break;
            case PegCaptureKind.Argument:
                values.Add(ExtraArgument((int)capture.Value.Number));
                break;
            case PegCaptureKind.Group when capture.Value.IsNil:
                AddNested(values, mark.At);
                break;
            case PegCaptureKind.Group:
                SkipNested(); // A named group gives values only where it is referred to by name.
                break;
            case PegCaptureKind.BackReference:
                AddGroup(capture.Value, values);
                break;
            case PegCaptureKind.Fold:
                values.Add(Fold(capture.Value));
                break;
            case PegCaptureKind.Substitution:
                values.Add(Substitute(mark.At));
                break;
            case PegCaptureKind.Table:
                values.Add(MakeTable());
                break;
            case PegCaptureKind.Format:
                values.Add(Format(capture.Value.AsString!.Bytes, mark.At));
                break;
            case PegCaptureKind.Choice:
                Choose((int)capture.Value.Number, mark.At, values);
                break;
            case PegCaptureKind.Query:
                // Nested gives at least the covered text, so there is a first item; further values
                // are ignored. A nil result adds no value, while false does.
                LuaValue found = matcher.State.Index(capture.Value, Nested(mark.At)[0]);
                if (!found.IsNil)
                    values.Add(found);
                break;
            case PegCaptureKind.Function:
                values.AddRange(matcher.State.CallAll(capture.Value, [.. Nested(mark.At)]));
                break;
        }
        next++; // Skips the capture's end mark.
    }

    private void AddNested(List<LuaValue> values, int start, bool orWhole = true)
    {
        // The list may already hold values of earlier captures, so only growth from here on shows
        // that something was inside.
        int before = values.Count;
        while (marks[next].Kind != PegMarkKind.End)
            Add(values);
        if (orWhole && values.Count == before)
            values.Add(Cut(start, marks[next].At));
    }

    /// <summary>The values inside a capture; without any, the text that it covers.</summary>
    private List<LuaValue> Nested(int start)
    {
        var values = new List<LuaValue>();
        AddNested(values, start);
        return values;
    }

    private void SkipNested()
    {
        // Counts open captures, so that only an end mark at level 0 stops the loop. After Begin,
        // End, End the cursor rests on the second End, which belongs to the skipped group.
        for (int inside = 0; inside > 0 || marks[next].Kind != PegMarkKind.End; next++)
        {
            inside += marks[next].Kind switch
            {
                PegMarkKind.Begin => 1,
                PegMarkKind.End => -1,
                _ => 0,
            };
        }
    }

    private LuaString Cut(int start, int end) => new(matcher.Subject[start..end]);

    private LuaValue ExtraArgument(int number) =>
        number <= matcher.Extras.Length
            ? matcher.Extras[number - 1]
            : throw new LuaException($"reference to absent extra argument #{number}");

    /// <summary>The values of the last group of that name which was complete by then and isn't inside another one.</summary>
    private void AddGroup(LuaValue name, List<LuaValue> values)
    {
        // The cursor is on the end mark of the reference, so next - 2 is the last mark before its
        // begin. The search may go back beyond the mark this object began with, so a match-time
        // capture finds earlier groups.
        int back = next;
        for (int i = next - 2; i >= 0; i--)
        {
            matcher.Step();
            // A begin mark met here belongs to a capture that still encloses the reference and so
            // isn't complete.
            if (marks[i].Kind != PegMarkKind.End)
                continue;
            // Jumps over the entire capture, which hides groups inside it.
            i = BeginningOf(i);
            if (marks[i].Capture is not { Kind: PegCaptureKind.Group } group || !group.Value.Equals(name))
                continue;
            // Moves the cursor into the group and back again. The values are computed anew for
            // each reference, so functions inside the group run again too.
            next = i + 1;
            AddNested(values, marks[i].At);
            next = back;
            return;
        }
        throw new LuaException($"back reference '{name}' not found");
    }

    private int BeginningOf(int end)
    {
        int i = end;
        // Starts at 1 for the given end mark. Going back over Begin, Begin, End, End from the last
        // one, the count goes 2, 1, 0 and stops at the first Begin.
        for (int inside = 1; inside > 0; )
        {
            i--;
            inside += marks[i].Kind switch
            {
                PegMarkKind.Begin => -1,
                PegMarkKind.End => 1,
                _ => 0,
            };
        }
        return i;
    }

    private LuaValue Fold(LuaValue function)
    {
        var values = new List<LuaValue>();
        if (marks[next].Kind != PegMarkKind.End)
            Add(values);
        if (values.Count == 0)
            throw new LuaException("no initial value for fold capture");
        // Only the first value of the first capture counts. Captures giving 1, 2 and 3 lead to
        // f(f(1, 2), 3).
        LuaValue result = values[0];
        while (marks[next].Kind != PegMarkKind.End)
        {
            values.Clear();
            values.Add(result);
            // All values of one capture go into one call; if it has none, the function gets just
            // the result so far.
            Add(values);
            result = matcher.State.Call(function, [.. values]);
        }
        return result;
    }

    private LuaString Substitute(int start)
    {
        var text = new StringBuilder();
        var values = new List<LuaValue>();
        // The subject is taken over up to here. If "a" becomes "x" in "bab", the loop appends "b"
        // and "x" and sets this to 2, and the rest "b" follows after the loop.
        int copied = start;
        while (marks[next].Kind != PegMarkKind.End)
        {
            values.Clear();
            int from = marks[next].At;
            Add(values);
            // Leaves copied as it is, so the text of a capture without values stays in the result.
            if (values.Count == 0)
                continue;
            if (!values[0].TryGetString(out LuaString? replacement))
                throw new LuaException($"invalid replacement value (a {values[0].KindName})");
            text.Append(matcher.Subject, copied, from - copied).Append(replacement.Bytes);
            matcher.State.SpendOnString(text.Length);
            // Add has just passed the capture's end mark, so the mark before the cursor tells
            // where the replaced text ends.
            copied = marks[next - 1].At;
        }
        text.Append(matcher.Subject, copied, marks[next].At - copied);
        return new(text.ToString());
    }

    private LuaTable MakeTable()
    {
        var table = new LuaTable();
        var values = new List<LuaValue>();
        int count = 0;
        while (marks[next].Kind != PegMarkKind.End)
        {
            values.Clear();
            PegMark mark = marks[next];
            // Add would skip a named group, so its marks are stepped over by hand. Its first
            // value, or the covered text, becomes a field under its name and takes no index.
            if (mark is { Kind: PegMarkKind.Begin, Capture: { Kind: PegCaptureKind.Group, Value.IsNil: false } group })
            {
                next++;
                AddNested(values, mark.At);
                next++;
                table[group.Value] = values[0];
                continue;
            }
            Add(values);
            // A nil value uses up an index too, so later values keep their places.
            foreach (LuaValue value in values)
                table[++count] = value;
        }
        return table;
    }

    /// <summary>%0 is the covered text, %1 to %9 are the values inside.</summary>
    private LuaString Format(string format, int start)
    {
        List<LuaValue> values = Nested(start);
        var text = new StringBuilder();
        for (int i = 0; i < format.Length; i++)
        {
            // The index moves past the percent sign within the condition. A character that isn't a
            // digit then stands for itself, so %% gives %, and Math.Min keeps a percent sign that
            // ends the format.
            if (format[i] != '%' || ++i == format.Length || !char.IsAsciiDigit(format[i]))
            {
                text.Append(format[Math.Min(i, format.Length - 1)]);
                continue;
            }
            int index = format[i] - '0';
            // Without captures inside, Nested holds the covered text, so %1 equals %0 then.
            if (index > values.Count)
                throw new LuaException($"invalid capture index ({index})");
            LuaValue value = index == 0 ? Cut(start, marks[next].At) : values[index - 1];
            if (!value.TryGetString(out LuaString? part))
                throw new LuaException($"invalid capture value (a {value.KindName})");
            text.Append(part.Bytes);
            matcher.State.SpendOnString(text.Length);
        }
        return new(text.ToString());
    }

    private void Choose(int number, int start, List<LuaValue> values)
    {
        List<LuaValue> nested = Nested(start);
        if (number > nested.Count)
            throw new LuaException($"no capture '{number}'");
        // Number 0 gives no values, though the captures inside were still computed.
        if (number > 0)
            values.Add(nested[number - 1]);
    }
}
