namespace Lua;

/// <summary>
/// Gives equal names and short texts of sources the same string object, so that a table finds most keys by identity.
/// </summary>
internal sealed class StringPool
{
    private const int LongestPooled = 40;
    private const int MaxStrings = 1 << 17;

    private LuaString?[] places = new LuaString?[1024];
    private int count;

    public void Add(LuaString text)
    {
        if (Find(text.Bytes, text.Hash, out int place) == null)
            Insert(text, place);
    }

    public LuaString Get(ReadOnlySpan<char> bytes)
    {
        if (bytes.Length > LongestPooled)
            return new LuaString(bytes.ToString());
        int hash = LuaString.ComputeHash(bytes);
        var found = Find(bytes, hash, out int place);
        if (found == null)
            Insert(found = new LuaString(bytes.ToString(), hash), place);
        return found;
    }

    private LuaString? Find(ReadOnlySpan<char> bytes, int hash, out int place)
    {
        place = hash & (places.Length - 1);
        while (places[place] is { } text)
        {
            if (text.Hash == hash && bytes.SequenceEqual(text.Bytes))
                return text;
            place = (place + 1) & (places.Length - 1);
        }
        return null;
    }

    private void Insert(LuaString text, int place)
    {
        places[place] = text;
        if (++count * 2 <= places.Length)
            return;
        // A full pool is simply emptied: sharing strings only makes lookups faster.
        var old = places;
        bool isFull = count >= MaxStrings;
        places = new LuaString?[isFull ? 1024 : places.Length * 2];
        count = 0;
        if (isFull)
            return;
        foreach (var kept in old)
        {
            if (kept != null)
                Add(kept);
        }
    }
}
