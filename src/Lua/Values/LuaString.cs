using System.Runtime.CompilerServices;
using System.Text;

namespace Lua;

/// <summary>
/// A script's string: a sequence of bytes. Text of C# enters and leaves as UTF-8.
/// </summary>
public sealed class LuaString : IEquatable<LuaString>
{
    /// <summary>Processing a string up to this length costs no extra steps.</summary>
    private const int LongText = 4096;

    private static readonly LuaString[] SingleBytes = MakeSingleBytes();

    public static readonly LuaString Empty = new("");

    /// <summary>The bytes, one to a character (0 to 255), which lets C#'s fast string functions work on them.</summary>
    internal readonly string Bytes;

    private int hash;

    internal LuaString(string bytes) => Bytes = bytes;

    internal LuaString(string bytes, int hash)
    {
        Bytes = bytes;
        this.hash = hash;
    }

    public static LuaString FromText(string text) => new(ToBytes(text));

    public static LuaString FromBytes(ReadOnlySpan<byte> bytes) => new(Encoding.Latin1.GetString(bytes));

    internal static LuaString FromByte(int value) => SingleBytes[value];

    /// <summary>Text of C# as UTF-8 bytes, one to a character. Pure ASCII passes through as it is.</summary>
    internal static string ToBytes(string text) =>
        Ascii.IsValid(text) ? text : Encoding.Latin1.GetString(Encoding.UTF8.GetBytes(text));

    public int Length => Bytes.Length;

    public byte this[int index] => (byte)Bytes[index];

    public byte[] ToArray() => Encoding.Latin1.GetBytes(Bytes);

    /// <summary>The text that the bytes mean as UTF-8; what isn't valid becomes U+FFFD.</summary>
    public override string ToString()
    {
        if (Length > LongText)
            LuaState.Charge(Length >> 3);
        return Ascii.IsValid(Bytes) ? Bytes : Encoding.UTF8.GetString(Encoding.Latin1.GetBytes(Bytes));
    }

    /// <summary>Never 0, and the same in every process.</summary>
    internal int Hash => hash != 0 ? hash : hash = ComputeHash(Bytes);

    public bool Equals(LuaString? other) =>
        (object?)other == this || (other != null && other.Hash == Hash && HasSameBytes(other));

    private bool HasSameBytes(LuaString other)
    {
        bool isSame = other.Bytes == Bytes;
        // Charged to the script, since many strings with the same hash make a table slow.
        if (!isSame || Length > LongText)
            LuaState.Charge(1 + (Length >> 6));
        return isSame;
    }

    /// <summary>The order of the bytes, as in <see cref="string.CompareOrdinal(string, string)"/>.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    internal static int Compare(LuaString a, LuaString b)
    {
        if (a.Length > LongText)
            LuaState.Charge(a.Length >> 6);
        return string.CompareOrdinal(a.Bytes, b.Bytes);
    }

    public override bool Equals(object? other) => Equals(other as LuaString);

    public override int GetHashCode() => Hash;

    internal static int ComputeHash(ReadOnlySpan<char> bytes)
    {
        // The hash of a long string uses only a sample of some hundred bytes.
        int step = (bytes.Length >> 7) + 1;
        uint hash = (uint)bytes.Length ^ 2166136261;
        for (int i = bytes.Length - 1; i >= 0; i -= step)
            hash = (hash ^ bytes[i]) * 16777619;
        hash ^= hash >> 15;
        return hash == 0 ? 1 : (int)hash;
    }

    private static LuaString[] MakeSingleBytes()
    {
        var strings = new LuaString[256];
        for (int i = 0; i < strings.Length; i++)
            strings[i] = new LuaString(((char)i).ToString());
        return strings;
    }
}
