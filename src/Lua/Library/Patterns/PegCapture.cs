namespace Lua;

internal enum PegCaptureKind
{
    Text,
    Position,
    Constants,
    Argument,
    Group,
    BackReference,
    Fold,
    Substitution,
    Table,
    Format,
    Choice,
    Query,
    Function,
}

/// <summary>Notes where its part matches; the values are worked out when the whole pattern has matched.</summary>
/// <param name="value">Belongs to the kind: a name, a function, a table, a text, a number.</param>
internal sealed class PegCapture(PegCaptureKind kind, PegNode part, LuaValue value = default) : PegNode(part)
{
    public PegCaptureKind Kind => kind;
    public LuaValue Value => value;
    public LuaValue[] Constants { get; init; } = [];

    public override int? Length => part.Length;

    public override int Match(PegMatcher matcher, int at)
    {
        matcher.Marks.Add(new(PegMarkKind.Begin, this, at, default));
        int end = part.Match(matcher, at);
        if (end != Fails)
            matcher.Marks.Add(new(PegMarkKind.End, this, end, default));
        return end;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => part.MayBeEmpty(emptyRules);
}

/// <summary>Calls a function during the match, which decides about success, end and captures.</summary>
internal sealed class PegMatchTime(PegNode part, LuaValue function) : PegNode(part)
{
    private readonly PegCapture body = new(PegCaptureKind.Group, part);

    public override int Match(PegMatcher matcher, int at)
    {
        int first = matcher.Marks.Count;
        int end = body.Match(matcher, at);
        if (end == Fails)
            return Fails;
        var arguments = new List<LuaValue> { matcher.Text, end + 1 };
        new PegValues(matcher, first).AddAll(arguments);
        matcher.DropCaptures(first);
        LuaValue[] results = matcher.State.CallAll(function, [.. arguments]);
        if (results is not [{ IsTruthy: true } answer, ..])
            return Fails;
        if (answer.IsNumber)
            end = PlaceOf(answer, end, matcher.Subject.Length);
        if (results.Length == 1)
            return end;
        // These marks enclose the values, as if they were captures of the matched text.
        matcher.Marks.Add(new(PegMarkKind.Begin, body, at, default));
        foreach (LuaValue captured in results.AsSpan(1))
            matcher.Marks.Add(new(PegMarkKind.Value, null, end, captured));
        matcher.Marks.Add(new(PegMarkKind.End, body, end, default));
        return end;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => part.MayBeEmpty(emptyRules);

    private static int PlaceOf(LuaValue answer, int end, int length)
    {
        double place = answer.Number - 1;
        return place >= end && place <= length
            ? (int)place
            : throw new LuaException("invalid position returned by match-time capture");
    }
}
