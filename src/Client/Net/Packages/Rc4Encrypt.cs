namespace Korlink;

/// <summary>
/// The RC4 cipher for message bodies, with one difference that the servers share: an entry that would be swapped with
/// itself becomes 0.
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

    /// <summary>Encrypts or decrypts a body in place. Each message starts with the same state.</summary>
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
