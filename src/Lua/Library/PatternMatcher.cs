/*
 * Matches a Lua pattern against a subject by backtracking. MatchRest walks the pattern in a loop
 * while an item has only one outcome, and recurses through Match where the rest may fail and
 * something must be undone or tried differently. The captures, the recursion depth and the
 * uncharged work are fields shared by these methods, so failed attempts must restore the captures
 * they changed. A caller uses MatchAt for each place to try, reads the results with Capture, and
 * finishes with Charge.
 */
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// Matches Lua patterns. The work is charged to the script meanwhile, since some patterns take practically forever.
/// </summary>
internal ref struct PatternMatcher
{
    public const int MaxCaptures = 32;

    private const int NoMatch = -1;
    /// <summary>
    /// Limits nested calls of Match, which keeps a pattern with many captures or optional items
    /// from exhausting the stack.
    /// </summary>
    private const int MaxDepth = 200;
    /// <summary>
    /// Work is collected up to this amount, so that the state isn't called for each comparison, yet
    /// a long match is still charged while it runs.
    /// </summary>
    private const int WorkBetweenCharges = 1000;
    private const int StepsPerWork = 2;
    private const int CharactersBetweenCharges = 16;

    /// <summary>Marks, in place of a length, a capture that isn't closed yet or that is a position.</summary>
    private const int Unfinished = -1;
    private const int Position = -2;

    /// <summary>
    /// A fixed buffer inside the struct: the one field is repeated MaxCaptures times, so a matcher
    /// needs no array on the heap.
    /// </summary>
    [InlineArray(MaxCaptures)]
    private struct Captures
    {
        private (int Start, int Length) first;
    }

    private readonly LuaState state;
    private readonly string subject;
    private readonly string pattern;

    /// <summary>The number of comparisons that haven't been charged to the script yet.</summary>
    private long work;

    private int depth;
    private Captures captures;

    public PatternMatcher(LuaState state, string subject, string pattern)
    {
        this.state = state;
        this.subject = subject;
        this.pattern = pattern;
    }

    /// <summary>How many captures the last match has.</summary>
    public int CaptureCount { get; private set; }

    /// <summary>Matches at one place of the subject; gives the end of the match, or -1.</summary>
    public int MatchAt(int start, int patternStart)
    {
        // Dropping the count is enough to forget the last match, since entries beyond it aren't
        // read. A '^' at patternStart would be matched as an ordinary character.
        CaptureCount = 0;
        AddWork(1);
        return Match(start, patternStart);
    }

    /// <summary>Charges the remaining work. Call it after the last match.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Charge()
    {
        state.Spend(work * StepsPerWork);
        work = 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void AddWork(long amount)
    {
        work += amount;
        if (work > WorkBetweenCharges)
            Charge();
    }

    /// <summary>A capture of the last match; without any, the first one is the whole match.</summary>
    public readonly LuaValue Capture(int index, int start, int end)
    {
        if (index >= CaptureCount)
        {
            if (index != 0)
                throw new LuaException("invalid capture index");
            return Cut(start, end - start);
        }
        var (from, length) = captures[index];
        // Positions are stored from 0 but given to scripts from 1.
        return length switch
        {
            Position => from + 1,
            Unfinished => throw new LuaException("unfinished capture"),
            _ => Cut(from, length),
        };
    }

    private readonly LuaString Cut(int start, int length) =>
        length == 1 ? LuaString.FromByte(subject[start]) : new LuaString(subject.Substring(start, length));

    /// <summary>The pattern's character at an index; 0 beyond its end.</summary>
    private readonly char Sign(int at) => (uint)at < (uint)pattern.Length ? pattern[at] : '\0';

    /// <summary>
    /// Matches the rest of the pattern from a choice point. The depth is lowered on a match and on
    /// a failure alike, so it counts only calls still running.
    /// </summary>
    private int Match(int at, int sign)
    {
        if (++depth > MaxDepth)
            throw new LuaException("pattern too complex");
        int end = MatchRest(at, sign);
        depth--;
        return end;
    }

    private int MatchRest(int at, int sign)
    {
        // Cases that finish the match return; the others move on and leave the switch, and a
        // failed item is caught by the test below it.
        while (true)
        {
            switch (Sign(sign))
            {
                case '\0':
                    return at;
                case '(':
                    // "()" captures a position and needs no closing, so both brackets are skipped.
                    return Sign(sign + 1) == ')' ? Open(at, sign + 2, Position) : Open(at, sign + 1, Unfinished);
                case ')':
                    return Close(at, sign + 1);
                // Only a '$' at the end of the pattern is an anchor; elsewhere it falls to the
                // default case as a literal.
                case '$' when Sign(sign + 1) == '\0':
                    return at == subject.Length ? at : NoMatch;
                case '%' when Sign(sign + 1) == 'b':
                    at = MatchBalanced(at, sign + 2);
                    // Skips the '%', the 'b' and the two delimiters. MatchBalanced has checked
                    // that both exist.
                    sign += 4;
                    break;
                case '%' when Sign(sign + 1) == 'f':
                    sign += 2;
                    if (!MatchesFrontier(at, sign))
                        return NoMatch;
                    // A frontier uses up no characters, so only the place in the pattern moves on.
                    sign = ClassEnd(sign);
                    break;
                case '%' when char.IsAsciiDigit(Sign(sign + 1)):
                    // "%1" means the capture at index 0. "%0" becomes -1, which MatchCapture
                    // rejects.
                    at = MatchCapture(at, Sign(sign + 1) - '1');
                    sign += 2;
                    break;
                default:
                    int end = ClassEnd(sign);
                    char repeat = Sign(end);
                    AddWork(end - sign);
                    if (repeat is '*' or '+')
                        return MatchMost(at, sign, end, repeat == '+' ? 1 : 0);
                    if (repeat == '-')
                        return MatchLeast(at, sign, end);
                    bool matches = MatchesOne(at, sign, end);
                    if (repeat == '?')
                    {
                        // Taking the character is tried first. If the rest then fails, the loop
                        // goes on after the '?' without it.
                        int longer = matches ? Match(at + 1, end + 1) : NoMatch;
                        if (longer != NoMatch)
                            return longer;
                        sign = end + 1;
                        break;
                    }
                    at = matches ? at + 1 : NoMatch;
                    sign = end;
                    break;
            }
            if (at == NoMatch)
                return NoMatch;
        }
    }

    /// <summary>
    /// The capture is recorded before the rest is matched, because the closing bracket and back
    /// references look for it there. A failure removes it again, so the next alternative starts
    /// with the old count.
    /// </summary>
    private int Open(int at, int sign, int length)
    {
        if (CaptureCount >= MaxCaptures)
            throw new LuaException("too many captures");
        captures[CaptureCount++] = (at, length);
        int end = Match(at, sign);
        if (end == NoMatch)
            CaptureCount--;
        return end;
    }

    private int Close(int at, int sign)
    {
        // Looks for the innermost open capture; finished ones and positions are skipped. In
        // "((a)b)" the first ')' closes index 1 and the second index 0.
        int index = CaptureCount - 1;
        while (index >= 0 && captures[index].Length != Unfinished)
            index--;
        if (index < 0)
            throw new LuaException("invalid pattern capture");
        captures[index].Length = at - captures[index].Start;
        int end = Match(at, sign);
        // Reopened, because another attempt may reach this bracket at a different place.
        if (end == NoMatch)
            captures[index].Length = Unfinished;
        return end;
    }

    /// <summary>
    /// Takes as many repeats as it can, then gives them back one by one until the rest matches. For
    /// "a*ab" on "aaab" it counts 3, fails on the next 'a', and succeeds with 2. With fewer repeats
    /// than least, the second loop doesn't run and there is no match.
    /// </summary>
    private int MatchMost(int at, int sign, int end, int least)
    {
        int count = 0;
        while (MatchesOne(at + count, sign, end))
        {
            // Charged during the count, so that a long run can't go by unnoticed; the remainder
            // follows after the loop.
            if (++count % CharactersBetweenCharges == 0)
                AddWork(CharactersBetweenCharges * (long)(end - sign));
        }
        AddWork(count % CharactersBetweenCharges * (long)(end - sign));
        for (; count >= least; count--)
        {
            int result = Match(at + count, end + 1);
            if (result != NoMatch)
                return result;
        }
        return NoMatch;
    }

    /// <summary>
    /// The opposite of MatchMost: the rest is tried first, and one more character is taken only
    /// after it fails.
    /// </summary>
    private int MatchLeast(int at, int sign, int end)
    {
        while (true)
        {
            int result = Match(at, end + 1);
            if (result != NoMatch)
                return result;
            if (!MatchesOne(at, sign, end))
                return NoMatch;
            AddWork(end - sign);
            at++;
        }
    }

    /// <summary>
    /// Returns the place after the delimiter that brings the level back to 0. For "%b()" on
    /// "(a(b)c)" the level goes 1, 2, 1, 0 and the result is 7.
    /// </summary>
    private int MatchBalanced(int at, int sign)
    {
        char open = Sign(sign);
        char close = Sign(sign + 1);
        if (open == '\0' || close == '\0')
            throw new LuaException("unbalanced pattern");
        if (at >= subject.Length || subject[at] != open)
            return NoMatch;
        int level = 1;
        for (int i = at + 1; i < subject.Length; i++)
        {
            // The closing delimiter is tested first, so that with two equal delimiters the second
            // occurrence ends the match.
            if (subject[i] == close)
            {
                if (--level == 0)
                {
                    AddWork(i - at);
                    return i + 1;
                }
            }
            else if (subject[i] == open)
            {
                level++;
            }
        }
        AddWork(subject.Length - at);
        return NoMatch;
    }

    private bool MatchesFrontier(int at, int sign)
    {
        if (Sign(sign) != '[')
            throw new LuaException("missing '[' after '%f' in pattern");
        int last = ClassEnd(sign) - 1;
        AddWork(last - sign);
        // Both ends of the subject count as a zero character. So "%f[%a]" matches at the start of
        // "word": nothing precedes it, and 'w' is a letter.
        char before = at == 0 ? '\0' : subject[at - 1];
        char after = at < subject.Length ? subject[at] : '\0';
        return !IsInSet(before, sign, last) && IsInSet(after, sign, last);
    }

    private int MatchCapture(int at, int index)
    {
        if (index < 0 || index >= CaptureCount || captures[index].Length == Unfinished)
            throw new LuaException("invalid capture index");
        var (start, length) = captures[index];
        // Comparing text is cheap, so 16 characters count as one unit. A position has a negative
        // length, which adds no work and can't match below.
        AddWork(Math.Max(0, length) >> 4);
        bool repeats =
            length >= 0
            && subject.Length - at >= length
            && subject.AsSpan(start, length).SequenceEqual(subject.AsSpan(at, length));
        return repeats ? at + length : NoMatch;
    }

    /// <summary>Where the single character class that begins at a place ends.</summary>
    private readonly int ClassEnd(int sign)
    {
        switch (Sign(sign++))
        {
            case '%':
                if (Sign(sign) == '\0')
                    throw new LuaException("malformed pattern (ends with '%')");
                return sign + 1;
            case '[':
                if (Sign(sign) == '^')
                    sign++;
                // The first character is taken before looking for the end, so a ']' right after
                // '[' or '[^' belongs to the set: "[]]" is a complete set. A character after '%'
                // is skipped too and can't close it.
                do
                {
                    if (Sign(sign) == '\0')
                        throw new LuaException("malformed pattern (missing ']')");
                    if (Sign(sign++) == '%' && Sign(sign) != '\0')
                        sign++;
                } while (Sign(sign) != ']');
                return sign + 1;
            default:
                return sign;
        }
    }

    /// <summary>
    /// Tests one character against the class from sign to end. The end of the subject matches
    /// nothing, which also stops the loops in MatchMost and MatchLeast.
    /// </summary>
    private readonly bool MatchesOne(int at, int sign, int end)
    {
        if ((uint)at >= (uint)subject.Length)
            return false;
        char c = subject[at];
        return pattern[sign] switch
        {
            '.' => true,
            '%' => IsInClass(c, pattern[sign + 1]),
            '[' => IsInSet(c, sign, end - 1),
            var literal => literal == c,
        };
    }

    /// <summary>Whether a character belongs to the set between two brackets.</summary>
    private readonly bool IsInSet(char c, int sign, int last)
    {
        // The answer for a character that is found; '^' swaps it. Here sign is the place of '['
        // and last that of the closing ']'.
        bool listed = true;
        if (pattern[sign + 1] == '^')
        {
            listed = false;
            sign++;
        }
        while (++sign < last)
        {
            if (pattern[sign] == '%')
            {
                sign++;
                if (IsInClass(c, pattern[sign]))
                    return listed;
            }
            else if (pattern[sign + 1] == '-' && sign + 2 < last)
            {
                sign += 2;
                if (pattern[sign - 2] <= c && c <= pattern[sign])
                    return listed;
            }
            else if (pattern[sign] == c)
            {
                return listed;
            }
        }
        return !listed;
    }

    /// <summary>
    /// Setting bit 0x20 makes a letter lower case, so both cases share one test. A name that is no
    /// class letter stands for itself, as in "%.".
    /// </summary>
    private static bool IsInClass(char c, char name)
    {
        bool isIn;
        switch (name | 0x20)
        {
            case 'a':
                isIn = char.IsAsciiLetter(c);
                break;
            case 'c':
                isIn = c is < ' ' or '\x7f';
                break;
            case 'd':
                isIn = char.IsAsciiDigit(c);
                break;
            case 'l':
                isIn = char.IsAsciiLetterLower(c);
                break;
            case 'p':
                isIn = c is > ' ' and < '\x7f' && !char.IsAsciiLetterOrDigit(c);
                break;
            case 's':
                isIn = c is ' ' or (>= '\t' and <= '\r');
                break;
            case 'u':
                isIn = char.IsAsciiLetterUpper(c);
                break;
            case 'w':
                isIn = char.IsAsciiLetterOrDigit(c);
                break;
            case 'x':
                isIn = char.IsAsciiHexDigit(c);
                break;
            case 'z':
                isIn = c == '\0';
                break;
            default:
                return name == c;
        }
        // An upper-case name reverses the test: for 'D' and '7', isIn is true but the name isn't
        // lower case, so the result is false.
        return isIn == char.IsAsciiLetterLower(name);
    }
}
