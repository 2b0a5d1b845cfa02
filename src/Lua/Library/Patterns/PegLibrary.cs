/*
 * Builds the pattern module for scripts and runs matches with it. Functions and operators turn
 * their arguments into nodes with NodeOf, combine them into a new node and wrap that with the
 * metatable, so results can be operands again. Checks that keep a match from looping or stepping
 * back wrongly happen while a pattern is built. Match runs the node tree on a new matcher and,
 * only after success, has PegValues compute the captures from the recorded marks.
 */
namespace Lua;

/// <summary>
/// The module <c>lpeg</c>: patterns that scripts build of smaller ones with operators, and that give structured captures.
/// </summary>
internal sealed class PegLibrary
{
    /// <summary>
    /// For questions asked outside a grammar: with no rule known to be empty, a rule reference
    /// counts as consuming. PegGrammar asks again when its rules are known.
    /// </summary>
    private static readonly HashSet<LuaValue> NoRules = [];
    private static readonly PegNode Empty = new PegText("");

    private readonly LuaTable metatable = new();
    /// <summary>
    /// Copied into a matcher when a match starts, so a change affects later matches, not one that
    /// is running.
    /// </summary>
    private int depthLimit = PegMatcher.MaxRules;

    /// <summary>
    /// A new instance for each load, so the metatable and the depth limit aren't shared between
    /// loads.
    /// </summary>
    public static int Load(LuaCall call) => call.Return(new PegLibrary().Open(call.State));

    private LuaTable Open(LuaState state)
    {
        LuaTable module = state.AddLibrary(
            "lpeg",
            ("match", Match),
            ("type", call => call.Any(0).Content is PegPattern ? call.Return("pattern") : call.ReturnNil()),
            ("version", call => call.Return("1.0")),
            ("setmaxstack", SetMaxStack),
            ("locale", AddLocale),
            ("P", call => Return(call, NodeOf(call, 0))),
            ("S", call => Return(call, SetOf(call.String(0).Bytes))),
            ("R", call => Return(call, RangesOf(call))),
            ("V", call => Return(call, new PegRule(call.Any(0)))),
            ("B", Behind),
            ("C", call => Capture(call, PegCaptureKind.Text)),
            ("Carg", call => CaptureHere(call, PegCaptureKind.Argument, PositiveInteger(call, 0))),
            ("Cb", call => CaptureHere(call, PegCaptureKind.BackReference, call.Any(0))),
            ("Cc", Constants),
            ("Cf", call => Capture(call, PegCaptureKind.Fold, call.Function(1))),
            ("Cg", call => Capture(call, PegCaptureKind.Group, call[1])),
            ("Cmt", call => Return(call, new PegMatchTime(NodeOf(call, 0), call.Function(1)))),
            ("Cp", call => CaptureHere(call, PegCaptureKind.Position)),
            ("Cs", call => Capture(call, PegCaptureKind.Substitution)),
            ("Ct", call => Capture(call, PegCaptureKind.Table))
        );
        // Lets scripts call the module's functions as methods of a pattern, as in p:match(s).
        metatable.Set(Names.Index, module);
        state.AddFunctions(
            metatable,
            ("__add", call => Return(call, Either(NodeOf(call, 0), NodeOf(call, 1)))),
            ("__mul", call => Return(call, InOrder(NodeOf(call, 0), NodeOf(call, 1)))),
            ("__sub", call => Return(call, Except(NodeOf(call, 0), NodeOf(call, 1)))),
            ("__unm", call => Return(call, new PegLook(NodeOf(call, 0), wantsMatch: false))),
            ("__len", call => Return(call, new PegLook(NodeOf(call, 0), wantsMatch: true))),
            ("__pow", Repeat),
            ("__div", Convert)
        );
        return module;
    }

    private int Return(LuaCall call, PegNode node) => call.Return(Wrap(node));

    private LuaValue Wrap(PegNode node) => LuaValue.FromObject(new PegPattern(node, metatable));

    /// <summary>Converts an argument to a pattern: texts, numbers, booleans, tables and functions.</summary>
    private static PegNode NodeOf(LuaCall call, int index)
    {
        LuaValue value = call.Any(index);
        switch (value.Content)
        {
            case PegPattern pattern:
                return pattern.Node;
            case LuaString text:
                return new PegText(text.Bytes);
            case LuaTable table:
                return GrammarOf(table);
            case LuaFunction:
                return new PegMatchTime(Empty, value);
        }
        if (value.IsBoolean)
            return value.IsTruthy ? Empty : new PegNothing();
        if (!value.IsNumber)
            throw call.ArgumentError(index, $"pattern expected, got {value.KindName}");
        // P(3) takes three bytes. P(-3) succeeds without consuming where fewer than three are
        // left, so P(-1) matches only at the end. The smallest int has no positive counterpart,
        // hence the special case.
        int count = call.Integer(index);
        return count >= 0
            ? new PegAny(count)
            : new PegLook(new PegAny(count == int.MinValue ? int.MaxValue : -count), false);
    }

    /// <summary>The first item is the first rule, or its name.</summary>
    private static PegGrammar GrammarOf(LuaTable table)
    {
        LuaValue first = table[1];
        if (first.IsNil)
            throw new LuaException("grammar has no initial rule");
        // In { p } the item 1 is itself the first rule. In { "S", S = p } it only names the rule,
        // so the loop must skip it.
        bool isNamed = first.Content is not PegPattern;
        var rules = new Dictionary<LuaValue, PegNode>();
        foreach ((LuaValue key, LuaValue value) in table.Entries)
        {
            if (isNamed && key.Equals(1))
                continue;
            // Rules must already be patterns; a plain text or number isn't converted here as it is
            // for operands.
            rules[key] =
                (value.Content as PegPattern)?.Node ?? throw new LuaException($"rule '{key}' is not a pattern");
        }
        first = isNamed ? first : 1;
        // Also catches a name that no entry has, which the first match would otherwise fail to
        // look up.
        return rules.ContainsKey(first) ? new(rules, first) : throw new LuaException("grammar has no initial rule");
    }

    private static PegSet SetOf(string members) => PegSet.Where(value => members.Contains(value));

    private static PegSet RangesOf(LuaCall call)
    {
        var ranges = new string[call.Count];
        for (int i = 0; i < ranges.Length; i++)
        {
            ranges[i] = call.String(i).Bytes;
            if (ranges[i].Length != 2)
                throw call.ArgumentError(i, "range must have two characters");
        }
        // Both ends belong to a range: "az" holds a and z. Without ranges, or with only reversed
        // ones such as "za", the set is empty and never matches.
        return PegSet.Where(value => ranges.Any(range => range[0] <= value && value <= range[1]));
    }

    /// <summary>
    /// Two sets become one, which tests a byte once and needs no marks to be dropped. Choices are
    /// flattened in order, so the first match still wins, and a long a + b + c + ... stays one
    /// level deep instead of running into the nesting limit of PegNode.
    /// </summary>
    private static PegNode Either(PegNode a, PegNode b) =>
        a is PegSet one && b is PegSet other
            ? PegSet.Where(value => one.Has(value) || other.Has(value))
            : new PegChoice([.. a is PegChoice ? a.Parts : [a], .. b is PegChoice ? b.Parts : [b]]);

    /// <summary>
    /// Flattened like choices, so long products don't add a level for each operand.
    /// </summary>
    private static PegNode InOrder(PegNode a, PegNode b) =>
        new PegSequence([.. a is PegSequence ? a.Parts : [a], .. b is PegSequence ? b.Parts : [b]]);

    /// <summary>
    /// The lookahead comes first because it must test b at the place where a would begin.
    /// </summary>
    private static PegNode Except(PegNode a, PegNode b) =>
        a is PegSet one && b is PegSet other
            ? PegSet.Where(value => one.Has(value) && !other.Has(value))
            : new PegSequence(new PegLook(b, wantsMatch: false), a);

    /// <summary>Repeats a pattern at least n times; for a negative n, at most -n times.</summary>
    private int Repeat(LuaCall call)
    {
        PegNode part = NodeOf(call, 0);
        int count = call.Integer(1);
        // Without an upper bound, a body that takes nothing would match at the same place again
        // and again. A negative count is bounded, so such a body is allowed: p^-2 tries p at most
        // twice.
        if (count >= 0 && part.MayBeEmpty(NoRules))
            throw new LuaException("loop body may accept empty string");
        return Return(call, count >= 0 ? new PegRepeat(part, count, int.MaxValue) : new PegRepeat(part, 0, -count));
    }

    private int Convert(LuaCall call)
    {
        LuaValue into = call[1];
        return Capture(
            call,
            into.Kind switch
            {
                LuaKind.String => PegCaptureKind.Format,
                LuaKind.Number when into.Number >= 0 => PegCaptureKind.Choice,
                LuaKind.Table => PegCaptureKind.Query,
                LuaKind.Function => PegCaptureKind.Function,
                _ => throw call.ArgumentError(1, "invalid replacement value"),
            },
            into
        );
    }

    /// <summary>
    /// PegBehind steps back by a fixed number of bytes, so the length must be known now: for "ab"
    /// it tests from two bytes earlier. It doesn't drop marks either, so parts that record some are
    /// refused. Rule references have no known length and are refused for that.
    /// </summary>
    private int Behind(LuaCall call)
    {
        PegNode part = NodeOf(call, 0);
        if (HasCaptures(part))
            throw call.ArgumentError(0, "pattern have captures");
        return Return(
            call,
            new PegBehind(part, part.Length ?? throw call.ArgumentError(0, "pattern may not have fixed length"))
        );
    }

    /// <summary>
    /// A match-time capture counts too, as it can add marks of its own.
    /// </summary>
    private static bool HasCaptures(PegNode node) => node is PegCapture or PegMatchTime || node.Parts.Any(HasCaptures);

    private int Capture(LuaCall call, PegCaptureKind kind, LuaValue value = default) =>
        Return(call, new PegCapture(kind, NodeOf(call, 0), value));

    /// <summary>A capture that consumes no text.</summary>
    private int CaptureHere(LuaCall call, PegCaptureKind kind, LuaValue value = default) =>
        Return(call, new PegCapture(kind, Empty, value));

    /// <summary>
    /// The arguments are copied because the pattern outlives this call.
    /// </summary>
    private int Constants(LuaCall call) =>
        Return(call, new PegCapture(PegCaptureKind.Constants, Empty) { Constants = call.Arguments.ToArray() });

    /// <summary>
    /// Extra arguments are numbered from 1, and ExtraArgument subtracts one, so zero must not get
    /// through.
    /// </summary>
    private static int PositiveInteger(LuaCall call, int index)
    {
        int number = call.Integer(index);
        return number > 0 ? number : throw call.ArgumentError(index, "invalid argument index");
    }

    private int SetMaxStack(LuaCall call)
    {
        depthLimit = PositiveInteger(call, 0);
        return call.Return();
    }

    /// <summary>Patterns for the classes of ASCII characters, in a new table or in the given one.</summary>
    private int AddLocale(LuaCall call)
    {
        // A given table keeps its other entries; those with the names below are replaced. Bytes
        // above 127 belong to none of the classes.
        LuaTable table = call.IsAbsentOrNil(0) ? new() : call.Table(0);
        Add("alnum", char.IsAsciiLetterOrDigit);
        Add("alpha", char.IsAsciiLetter);
        Add("cntrl", static value => value is < ' ' or '\x7F');
        Add("digit", char.IsAsciiDigit);
        Add("graph", static value => value is > ' ' and < '\x7F');
        Add("lower", char.IsAsciiLetterLower);
        Add("print", static value => value is >= ' ' and < '\x7F');
        Add("punct", static value => value is > ' ' and < '\x7F' && !char.IsAsciiLetterOrDigit(value));
        Add("space", static value => value is ' ' or >= '\t' and <= '\r');
        Add("upper", char.IsAsciiLetterUpper);
        Add("xdigit", char.IsAsciiHexDigit);
        return call.Return(table);

        void Add(string name, Func<char, bool> isMember) => table[name] = Wrap(PegSet.Where(isMember));
    }

    /// <summary>Returns the captures or, if there are none, the position after the match.</summary>
    private int Match(LuaCall call)
    {
        PegNode pattern = NodeOf(call, 0);
        LuaString subject = call.String(1);
        int start = call.Integer(2, 1);
        // Turns a position that counts from 1, or from the end if negative, into an offset within
        // the subject. For five bytes, 3 gives 2, -2 gives 3, 9 gives 5 and -9 gives 0.
        start = start > 0 ? Math.Min(start - 1, subject.Length) : Math.Max(0, start == 0 ? 0 : subject.Length + start);
        LuaValue[] extras = call.Count > 3 ? call.Arguments[3..].ToArray() : [];
        // A matcher of its own keeps the marks and rules apart when a function called during a
        // match starts another one.
        var matcher = new PegMatcher(call.State, subject, extras) { DepthLimit = depthLimit };
        int end = pattern.Match(matcher, start);
        if (end == PegNode.Fails)
            return call.ReturnNil();
        var values = new List<LuaValue>();
        // Functions given with the division operator or a fold run only here, so not for
        // alternatives that were tried and given up.
        new PegValues(matcher, 0).AddAll(values);
        // The end is an offset from 0, so one is added for scripts: matching "abc" in "abcd"
        // returns 4. This is also the result if captures exist but give no values, such as a lone
        // named group.
        return values.Count == 0 ? call.Return(end + 1) : call.Return([.. values]);
    }
}
