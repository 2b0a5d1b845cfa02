/*
 * Implements the pattern functions find, match, gmatch and gsub on top of PatternMatcher, whose
 * MatchAt tries one start and gives the end of the match or a negative number. The callers here
 * move the start along the subject, and read captures from the same matcher before they try
 * another place. Places are counted from 0 with an exclusive end inside and turned into Lua's
 * inclusive places from 1 on return. Plain searches bypass the matcher through IndexOf.
 */
using System.Buffers;

namespace Lua;

internal static partial class StringLibrary
{
    /// <summary>
    /// A pattern without any of these characters matches only itself, so Find can search for it as
    /// plain text.
    /// </summary>
    private static readonly SearchValues<char> PatternSigns = SearchValues.Create("^$*+?.([%-");

    private static int Find(LuaCall call) => Search(call, wantsPlace: true);

    private static int Match(LuaCall call) => Search(call, wantsPlace: false);

    private static int Search(LuaCall call, bool wantsPlace)
    {
        string subject = call.String(0).Bytes;
        string pattern = call.String(1).Bytes;
        // The clamp allows a start at the very end, where an empty match is still possible. For
        // length 5, -3 gives place 3 and start 2, while 10 gives start 5.
        int start = Math.Clamp(FromEnd(call.Integer(2, 1), subject.Length) - 1, 0, subject.Length);
        if (wantsPlace && (call[3].IsTruthy || !pattern.AsSpan().ContainsAny(PatternSigns)))
        {
            int found = IndexOf(call.State, subject.AsSpan(start), pattern);
            // In 'hello', 'lo' is found at 3 and returns 4 and 5. An empty pattern returns an end
            // one below its start.
            return found < 0 ? call.ReturnNil() : call.Return(start + found + 1, start + found + pattern.Length);
        }

        bool isAnchored = pattern.StartsWith('^');
        var matcher = new PatternMatcher(call.State, subject, pattern);
        int end;
        // An anchored pattern is read from after its '^' and tried at one place only. Otherwise
        // the last try is at subject.Length itself.
        while ((end = matcher.MatchAt(start, isAnchored ? 1 : 0)) < 0 && start < subject.Length && !isAnchored)
            start++;
        matcher.Charge();
        if (end < 0)
            return call.ReturnNil();
        if (!wantsPlace)
            return ReturnCaptures(call, ref matcher, start, end);

        var results = call.ReserveResults(2 + matcher.CaptureCount);
        results[0] = start + 1;
        // An exclusive end counted from 0 equals an inclusive one counted from 1: 'ell' in 'hello'
        // has start 1 and end 4, and returns 2 and 4.
        results[1] = end;
        for (int i = 0; i < matcher.CaptureCount; i++)
            results[2 + i] = matcher.Capture(i, start, end);
        return results.Length;
    }

    /// <summary>
    /// Searches in pieces and charges each to the script, since a repetitive text may need a long comparison at every
    /// position.
    /// </summary>
    private static int IndexOf(LuaState state, ReadOnlySpan<char> subject, string pattern)
    {
        const int WorkPerPiece = 1 << 24;
        const int WorkPerStep = 64;
        // The number of starting places per piece. A pattern of 15 characters gives 1 + 16777216 /
        // 16 = 1048577.
        int places = 1 + WorkPerPiece / (pattern.Length + 1);
        for (int start = 0; start + pattern.Length <= subject.Length; start += places)
        {
            // Pieces overlap by one character less than the pattern, so a match across a border is
            // found. With 15 characters a full piece has 1048591.
            int length = Math.Min(places + pattern.Length - 1, subject.Length - start);
            int found = subject.Slice(start, length).IndexOf(pattern);
            // The product is made as a long, since length times pattern length can exceed an int.
            // A full piece for 15 characters costs 1048591 * 16 / 64 = 262147.
            state.Spend((long)(found < 0 ? length : found) * (pattern.Length + 1) / WorkPerStep);
            if (found >= 0)
                return start + found;
        }
        return -1;
    }

    /// <summary>Returns all captures, or the whole match if the pattern has none.</summary>
    private static int ReturnCaptures(LuaCall call, ref PatternMatcher matcher, int start, int end)
    {
        var results = call.ReserveResults(Math.Max(1, matcher.CaptureCount));
        for (int i = 0; i < results.Length; i++)
            results[i] = matcher.Capture(i, start, end);
        return results.Length;
    }

    /// <summary>
    /// Returns an iterator that keeps the subject, the pattern and the next start in its closure,
    /// so each call continues where the last match ended.
    /// </summary>
    private static int MatchAll(LuaCall call)
    {
        string subject = call.String(0).Bytes;
        string pattern = call.String(1).Bytes;
        int next = 0;
        return call.Return(new HostFunction(NextMatch));

        int NextMatch(LuaCall inner)
        {
            var matcher = new PatternMatcher(inner.State, subject, pattern);
            for (int start = next; start <= subject.Length; start++)
            {
                // The pattern is passed from its first character even if that is '^', and later
                // places are tried all the same, unlike in Search.
                int end = matcher.MatchAt(start, 0);
                if (end < 0)
                    continue;
                // After an empty match the start must move on by one, or the iterator would return
                // the same match forever.
                next = end == start ? end + 1 : end;
                matcher.Charge();
                return ReturnCaptures(inner, ref matcher, start, end);
            }
            // Puts the start beyond the loop's limit, so that further calls return nil without
            // searching again.
            next = subject.Length + 1;
            matcher.Charge();
            return inner.ReturnNil();
        }
    }

    private static int Replace(LuaCall call)
    {
        string subject = call.String(0).Bytes;
        string pattern = call.String(1).Bytes;
        LuaValue replacement = call[2];
        if (replacement.Kind is not (LuaKind.Number or LuaKind.String or LuaKind.Function or LuaKind.Table))
            throw call.ArgumentError(2, "string/function/table expected");
        // The default is the largest possible number of matches: an empty one at each character
        // and one at the end.
        int most = call.Integer(3, subject.Length + 1);

        bool isAnchored = pattern.StartsWith('^');
        var matcher = new PatternMatcher(call.State, subject, pattern);
        var result = new TextBuilder(call.State, subject.Length);
        int at = 0;
        // Subject text before this place is already in the result, copied or replaced; text
        // skipped later is appended in one go.
        int copied = 0;
        int count = 0;
        while (count < most)
        {
            int end = matcher.MatchAt(at, isAnchored ? 1 : 0);
            if (end >= 0)
            {
                count++;
                if (at > copied)
                    result.Append(subject, copied, at - copied);
                copied = end;
                AppendReplacement(call, result, ref matcher, replacement, subject, at, end);
            }
            // An empty match or none moves on by one character, which the next append copies.
            // Replacing '' by '-' in 'abc' thus gives '-a-b-c-' and a count of 4.
            if (end > at)
                at = end;
            else if (at < subject.Length)
                at++;
            else
                break;
            if (isAnchored)
                break;
        }
        matcher.Charge();
        // Without a replacement the subject itself is returned, and the builder is dropped.
        if (count == 0)
            return call.Return(call.String(0), 0);
        result.Append(subject, copied, subject.Length - copied);
        return call.Return(result.Finish(), count);
    }

    private static void AppendReplacement(
        LuaCall call,
        TextBuilder result,
        ref PatternMatcher matcher,
        in LuaValue replacement,
        string subject,
        int start,
        int end
    )
    {
        LuaValue value;
        if (replacement.Content is LuaTable)
        {
            value = call.State.Index(replacement, matcher.Capture(0, start, end));
        }
        else if (replacement.Content is LuaFunction)
        {
            // The function gets the captures as its arguments, or the whole match if there are
            // none.
            var arguments = new LuaValue[Math.Max(1, matcher.CaptureCount)];
            for (int i = 0; i < arguments.Length; i++)
                arguments[i] = matcher.Capture(i, start, end);
            value = call.State.Call(replacement, arguments);
        }
        else
        {
            // Replace has checked the kind, so only a number or a string gets here.
            replacement.TryGetString(out var template);
            AppendTemplate(result, ref matcher, template!.Bytes, subject, start, end);
            return;
        }

        // nil and false keep the matched text.
        if (!value.IsTruthy)
            result.Append(subject, start, end - start);
        else if (value.TryGetString(out var text))
            result.Append(text.Bytes);
        else
            throw new LuaException($"invalid replacement value (a {value.KindName})");
    }

    /// <summary>Appends a text in which %0 stands for the match and %1 to %9 for its captures.</summary>
    private static void AppendTemplate(
        TextBuilder result,
        ref PatternMatcher matcher,
        string template,
        string subject,
        int start,
        int end
    )
    {
        for (int i = 0; i < template.Length; i++)
        {
            char c = template[i];
            if (c != '%')
            {
                result.Append(c);
                continue;
            }
            c = ++i < template.Length ? template[i] : '\0';
            // A character that is no digit stands for itself, so '%%' gives one percent sign.
            // Digits 1 to 9 become capture indexes 0 to 8.
            if (!char.IsAsciiDigit(c))
                result.Append(c);
            else if (c == '0')
                result.Append(subject, start, end - start);
            else if (matcher.Capture(c - '1', start, end).TryGetString(out var capture))
                result.Append(capture.Bytes);
        }
    }
}
