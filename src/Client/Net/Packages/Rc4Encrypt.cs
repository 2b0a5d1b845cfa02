namespace Korlink;

/// <summary>
/// The cipher of message bodies. It isn't quite the published one: where that swaps an entry with itself, here the entry
/// becomes 0. The servers do the same.
/// </summary>
public sealed class Rc4Encrypt
{
    private const int KeyBufferSize = 256;

    private readonly byte[] sandBox = new byte[KeyBufferSize];

    public Rc4Encrypt(ReadOnlySpan<byte> key)
    {
        if (key.IsEmpty)
            throw new ArgumentException("The cipher needs a key");
        for (int i = 0; i < KeyBufferSize; i++)
            sandBox[i] = (byte)i;
        byte j = 0;
        for (int i = 0; i < KeyBufferSize; i++)
        {
            j += (byte)(sandBox[i] + key[i % key.Length]);
            Swap(ref sandBox[i], ref sandBox[j]);
        }
    }

    /// <summary>Enciphers a body in place, or deciphers it. Each message begins anew, so that any order will do.</summary>
    public void Apply(Span<byte> body)
    {
        Span<byte> box = stackalloc byte[KeyBufferSize];
        sandBox.CopyTo(box);
        byte i = 0;
        byte j = 0;
        foreach (ref byte value in body)
        {
            i++;
            j += box[i];
            Swap(ref box[i], ref box[j]);
            value ^= box[(byte)(box[i] + box[j])];
        }
    }

    private static void Swap(ref byte a, ref byte b)
    {
        a ^= b;
        b ^= a;
        a ^= b;
    }
}
