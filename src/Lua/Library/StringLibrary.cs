/*
 * Fills the global table string and makes it the index of the string metatable, so that a script
 * can write s:len() as well as string.len(s). Each function reads its arguments from the LuaCall,
 * leaves its results there and returns what Return gives or the number of reserved results. Text
 * is held with one byte per char, so lengths and places count bytes. Functions that build longer
 * strings charge the state for the length before they create them.
 */
namespace Lua;

/// <summary>The table <c>string</c>, whose functions are also the methods of every string.</summary>
internal static partial class StringLibrary
{
    public static void Open(LuaState state)
    {
        var library = state.AddLibrary(
            "string",
            ("byte", Byte),
            ("char", Char),
            ("find", Find),
            ("format", StringFormat.Format),
            ("gmatch", MatchAll),
            ("gsub", Replace),
            ("len", call => call.Return(call.String(0).Length)),
            ("lower", call => call.Return(Convert(call, 'A', 'Z'))),
            ("match", Match),
            ("rep", Repeat),
            ("reverse", Reverse),
            ("sub", Sub),
            ("upper", call => call.Return(Convert(call, 'a', 'z')))
        );
        // Both names lead to the same function.
        library["gfind"] = library["gmatch"];
        // This is the library table itself, not a copy, so a function that a script adds to string
        // becomes a method too.
        state.StringMetatable.Set(Names.Index, library);
    }

    /// <summary>A place in a string, where negative ones count from its end.</summary>
    private static int FromEnd(int place, int length) => place >= 0 ? place : Math.Max(0, length + place + 1);

    private static int Sub(LuaCall call)
    {
        var text = call.String(0);
        // Both ends are inclusive, counted from 1, and cut to the text. For 'hello', -3 alone
        // gives 3 to 5 and so 'llo'.
        int first = Math.Max(1, FromEnd(call.Integer(1), text.Length));
        int last = Math.Min(text.Length, FromEnd(call.Integer(2, -1), text.Length));
        if (first > last)
            return call.Return(LuaString.Empty);
        if (first == last)
            return call.Return(LuaString.FromByte(text[first - 1]));
        if (first == 1 && last == text.Length)
            return call.Return(text);
        call.State.SpendOnString(last - first + 1);
        return call.Return(new LuaString(text.Bytes.Substring(first - 1, last - first + 1)));
    }

    private static int Byte(LuaCall call)
    {
        var text = call.String(0);
        int first = FromEnd(call.Integer(1, 1), text.Length);
        // The default end is the start before it is raised to 1. Place 0 alone thus gives 0 to 0,
        // then 1 to 0, and returns nothing; raising it earlier would return the first byte.
        int last = Math.Min(text.Length, FromEnd(call.Integer(2, first), text.Length));
        first = Math.Max(1, first);
        if (first > last)
            return call.Return();
        if (first == last)
            return call.Return(text[first - 1]);
        call.State.Spend(last - first + 1);
        var results = call.ReserveResults(last - first + 1);
        for (int i = 0; i < results.Length; i++)
            results[i] = text[first - 1 + i];
        return results.Length;
    }

    private static int Char(LuaCall call)
    {
        var bytes = new char[call.Count];
        for (int i = 0; i < bytes.Length; i++)
        {
            int value = call.Integer(i);
            // Keeps the rule that each char of a LuaString holds one byte.
            if (value is < 0 or > 255)
                throw call.ArgumentError(i, "invalid value");
            bytes[i] = (char)value;
        }
        return call.Return(new LuaString(new string(bytes)));
    }

    private static int Repeat(LuaCall call)
    {
        string text = call.String(0).Bytes;
        int count = Math.Max(0, call.Integer(1));
        // Multiplied as a long, because two ints can overflow an int, and charged before the
        // string is created.
        call.State.SpendOnString((long)text.Length * count);
        return call.Return(new LuaString(string.Create(text.Length * count, text, Fill)));

        static void Fill(Span<char> target, string text)
        {
            text.CopyTo(target[..Math.Min(text.Length, target.Length)]);
            // Copies what is already there, doubling it each time: 'ab' five times grows from 2 to
            // 4 to 8, then takes the last 2. An empty text has an empty target, so the loop does
            // not run with done at 0.
            for (int done = text.Length; done < target.Length; done *= 2)
                target[..Math.Min(done, target.Length - done)].CopyTo(target[done..]);
        }
    }

    private static int Reverse(LuaCall call)
    {
        var text = call.String(0);
        call.State.SpendOnString(text.Length);
        char[] bytes = text.Bytes.ToCharArray();
        Array.Reverse(bytes);
        return call.Return(new LuaString(new string(bytes)));
    }

    /// <summary>Changes the case of the letters in a range. Other bytes stay, as those of UTF-8 text must.</summary>
    private static LuaString Convert(LuaCall call, char first, char last)
    {
        string text = call.String(0).Bytes;
        call.State.SpendOnString(text.Length);
        return new(
            string.Create(
                text.Length,
                (text, first, last),
                static (target, source) =>
                {
                    for (int i = 0; i < target.Length; i++)
                    {
                        char c = source.text[i];
                        // Upper and lower case differ only in bit 0x20 ('A' is 0x41, 'a' is 0x61),
                        // so one flip serves both directions, provided the range holds ASCII
                        // letters of one case.
                        target[i] = c >= source.first && c <= source.last ? (char)(c ^ 0x20) : c;
                    }
                }
            )
        );
    }
}
