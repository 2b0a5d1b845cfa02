using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>The begin or end of a capture, or a value that was captured during the match.</summary>
internal readonly record struct PegMark(PegMarkKind Kind, PegCapture? Capture, int At, LuaValue Value);

internal enum PegMarkKind : byte
{
    Begin,
    End,
    Value,
}

/// <summary>The state of one match: the subject, the rules in scope and the captures so far.</summary>
internal sealed class PegMatcher(LuaState state, LuaString subject, LuaValue[] extras)
{
    /// <summary>How deep rules may use each other, unless a script sets another limit.</summary>
    public const int MaxRules = 400;

    private const int StepCost = 4;
    private int depth;

    public LuaState State => state;
    public LuaString Text => subject;
    public string Subject => subject.Bytes;

    /// <summary>Further arguments of the match, which captures may refer to.</summary>
    public LuaValue[] Extras => extras;

    public int DepthLimit { get; init; } = MaxRules;

    public List<PegMark> Marks { get; } = [];
    public Dictionary<LuaValue, PegNode>? Rules { get; set; }

    public int MatchRule(LuaValue name, int at)
    {
        if (Rules == null)
            throw new LuaException($"rule '{name}' used outside a grammar");
        Step();
        if (depth >= DepthLimit || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new LuaException($"backtrack stack overflow (current limit is {DepthLimit})");
        depth++;
        int end = Rules[name].Match(this, at);
        depth--;
        return end;
    }

    /// <summary>Charges a step to the script, so that every match ends by the step limit.</summary>
    public void Step() => state.Spend(StepCost);

    public void DropCaptures(int count)
    {
        if (Marks.Count > count)
            Marks.RemoveRange(count, Marks.Count - count);
    }
}
