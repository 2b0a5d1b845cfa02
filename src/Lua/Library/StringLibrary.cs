using System.Text;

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
            ("lower", call => call.Return(Convert(call.String(0), 'A', 'Z'))),
            ("match", Match),
            ("rep", Repeat),
            ("reverse", Reverse),
            ("sub", Sub),
            ("upper", call => call.Return(Convert(call.String(0), 'a', 'z')))
        );
        library["gfind"] = library["gmatch"];
        state.StringMetatable.Set(Names.Index, library);
    }

    /// <summary>A place in a string, where negative ones count from its end.</summary>
    private static int FromEnd(int place, int length) => place >= 0 ? place : Math.Max(0, length + place + 1);

    private static int Sub(LuaCall call)
    {
        var text = call.String(0);
        int first = Math.Max(1, FromEnd(call.Integer(1), text.Length));
        int last = Math.Min(text.Length, FromEnd(call.Integer(2, -1), text.Length));
        if (first > last)
            return call.Return(LuaString.Empty);
        if (first == last)
            return call.Return(LuaString.FromByte(text[first - 1]));
        if (first == 1 && last == text.Length)
            return call.Return(text);
        return call.Return(new LuaString(text.Bytes.Substring(first - 1, last - first + 1)));
    }

    private static int Byte(LuaCall call)
    {
        var text = call.String(0);
        int first = FromEnd(call.Integer(1, 1), text.Length);
        int last = Math.Min(text.Length, FromEnd(call.Integer(2, first), text.Length));
        first = Math.Max(1, first);
        if (first > last)
            return call.Return();
        if (first == last)
            return call.Return(text[first - 1]);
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
        call.State.SpendOnString((long)text.Length * count);
        if (text.Length == 1)
            return call.Return(new LuaString(new string(text[0], count)));
        var result = new StringBuilder(text.Length * count);
        return call.Return(new LuaString(result.Insert(0, text, text.Length == 0 ? 0 : count).ToString()));
    }

    private static int Reverse(LuaCall call)
    {
        char[] bytes = call.String(0).Bytes.ToCharArray();
        Array.Reverse(bytes);
        return call.Return(new LuaString(new string(bytes)));
    }

    /// <summary>Changes the case of the letters in a range. Other bytes stay, as those of UTF-8 text must.</summary>
    private static LuaString Convert(LuaString text, char first, char last) =>
        new(
            string.Create(
                text.Length,
                (text.Bytes, first, last),
                static (target, source) =>
                {
                    for (int i = 0; i < target.Length; i++)
                    {
                        char c = source.Bytes[i];
                        target[i] = c >= source.first && c <= source.last ? (char)(c ^ 0x20) : c;
                    }
                }
            )
        );
}
