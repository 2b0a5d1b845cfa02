using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>A part of a pattern of the module <c>lpeg</c>. Nodes never change, so patterns share them.</summary>
internal abstract class PegNode
{
    public const int Fails = -1;

    private const int MaxDepth = 200;
    private const int LargestSize = 100_000;

    protected PegNode(params ReadOnlySpan<PegNode> parts)
    {
        Parts = parts.ToArray();
        foreach (PegNode part in parts)
        {
            Depth = Math.Max(Depth, part.Depth + 1);
            Size = Math.Min(Size + part.Size, LargestSize + 1);
        }
        if (Size > LargestSize)
            throw new LuaException("pattern is too large");
        if (Depth > MaxDepth)
            throw new LuaException("pattern is nested too deeply");
    }

    public PegNode[] Parts { get; }

    /// <summary>Limited, so that the tree can be processed recursively.</summary>
    private int Depth { get; }

    /// <summary>The number of nodes, limited too; shared ones count for each use.</summary>
    private int Size { get; } = 1;

    /// <summary>The number of bytes that it always consumes; null if that varies.</summary>
    public virtual int? Length => null;

    /// <summary>Returns the end of the match or <see cref="Fails"/>; then the caller drops leftover captures.</summary>
    public abstract int Match(PegMatcher matcher, int at);

    /// <summary>Whether it can match without taking a byte.</summary>
    /// <param name="emptyRules">The rules that are known to match without consuming a byte.</param>
    public abstract bool MayBeEmpty(HashSet<LuaValue> emptyRules);

    /// <summary>The parts that may be tried before any byte was consumed.</summary>
    public virtual IEnumerable<PegNode> First(HashSet<LuaValue> emptyRules) => Parts;
}

/// <summary>Matches exactly these bytes.</summary>
internal sealed class PegText(string bytes) : PegNode
{
    public override int? Length => bytes.Length;

    public override int Match(PegMatcher matcher, int at) =>
        matcher.Subject.AsSpan(at).StartsWith(bytes) ? at + bytes.Length : Fails;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => bytes == "";
}

/// <summary>Matches so many bytes, whatever they are.</summary>
internal sealed class PegAny(int count) : PegNode
{
    public override int? Length => count;

    public override int Match(PegMatcher matcher, int at) => count <= matcher.Subject.Length - at ? at + count : Fails;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => count == 0;
}

/// <summary>Never matches.</summary>
internal sealed class PegNothing : PegNode
{
    public override int? Length => 0;

    public override int Match(PegMatcher matcher, int at) => Fails;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => false;
}

/// <summary>Matches one byte out of a set.</summary>
internal sealed class PegSet(PegSet.Members members) : PegNode
{
    [InlineArray(256)]
    public struct Members
    {
        private bool first;
    }

    public static PegSet Where(Func<char, bool> isMember)
    {
        var members = new Members();
        for (int i = 0; i < 256; i++)
            members[i] = isMember((char)i);
        return new(members);
    }

    public override int? Length => 1;

    public bool Has(char value) => members[value];

    public override int Match(PegMatcher matcher, int at) =>
        at < matcher.Subject.Length && members[matcher.Subject[at]] ? at + 1 : Fails;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => false;
}

/// <summary>Matches several parts, one after the other.</summary>
internal sealed class PegSequence(params ReadOnlySpan<PegNode> parts) : PegNode(parts)
{
    public override int? Length => Parts.Aggregate((int?)0, (sum, part) => sum + part.Length);

    public override int Match(PegMatcher matcher, int at)
    {
        matcher.Step();
        foreach (PegNode part in Parts)
        {
            at = part.Match(matcher, at);
            if (at == Fails)
                return Fails;
        }
        return at;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => Parts.All(part => part.MayBeEmpty(emptyRules));

    public override IEnumerable<PegNode> First(HashSet<LuaValue> emptyRules)
    {
        foreach (PegNode part in Parts)
        {
            yield return part;
            if (!part.MayBeEmpty(emptyRules))
                break;
        }
    }
}

/// <summary>The first that matches.</summary>
internal sealed class PegChoice(params ReadOnlySpan<PegNode> parts) : PegNode(parts)
{
    public override int? Length => Parts.All(part => part.Length == Parts[0].Length) ? Parts[0].Length : null;

    public override int Match(PegMatcher matcher, int at)
    {
        matcher.Step();
        int captures = matcher.Marks.Count;
        foreach (PegNode part in Parts)
        {
            int end = part.Match(matcher, at);
            if (end != Fails)
                return end;
            matcher.DropCaptures(captures);
        }
        return Fails;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => Parts.Any(part => part.MayBeEmpty(emptyRules));
}

/// <summary>Repeats a part as often as it matches.</summary>
internal sealed class PegRepeat(PegNode part, int least, int most) : PegNode(part)
{
    public override int Match(PegMatcher matcher, int at)
    {
        for (int count = 0; count < most; count++)
        {
            matcher.Step();
            int captures = matcher.Marks.Count;
            int end = part.Match(matcher, at);
            if (end == Fails)
            {
                matcher.DropCaptures(captures);
                return count < least ? Fails : at;
            }
            at = end;
        }
        return at;
    }

    public bool IsEndless => most == int.MaxValue;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => least == 0 || part.MayBeEmpty(emptyRules);
}

/// <summary>Lookahead: tests a part without consuming or capturing anything.</summary>
internal sealed class PegLook(PegNode part, bool wantsMatch) : PegNode(part)
{
    public override int? Length => 0;

    public override int Match(PegMatcher matcher, int at)
    {
        int captures = matcher.Marks.Count;
        bool matches = part.Match(matcher, at) != Fails;
        matcher.DropCaptures(captures);
        return matches == wantsMatch ? at : Fails;
    }

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => true;
}

/// <summary>Lookbehind: tests whether a part matches right before the position.</summary>
internal sealed class PegBehind(PegNode part, int length) : PegNode(part)
{
    public override int? Length => 0;

    public override int Match(PegMatcher matcher, int at) =>
        at >= length && part.Match(matcher, at - length) != Fails ? at : Fails;

    public override bool MayBeEmpty(HashSet<LuaValue> emptyRules) => true;

    public override IEnumerable<PegNode> First(HashSet<LuaValue> emptyRules) => [];
}
