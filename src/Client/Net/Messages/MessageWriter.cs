using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using Korlink.Common;

namespace Korlink.Protobuf;

/// <summary>Writes values one after another into a buffer of the pool, and takes a larger one when it is full.</summary>
public ref struct MessageWriter
{
    private Bytes buffer;
    private Span<byte> space;

    public MessageWriter()
    {
        buffer = MemoryPool.Instance.Alloc(MemoryPool.MemorySizes[^1]);
        space = buffer.Span;
    }

    public int Length { get; private set; }

    /// <summary>What was written from that position on.</summary>
    public readonly Span<byte> From(int start) => space[start..Length];

    /// <summary>The buffer, which belongs to the thread's open pool frame. Nothing may be written after that.</summary>
    public readonly Bytes Finish()
    {
        buffer.Length = Length;
        return buffer;
    }

    public void WriteByte(byte value) => Take(1)[0] = value;

    public void WriteBytes(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Take(bytes.Length));

    public void WriteUInt16BigEndian(ushort value) => BinaryPrimitives.WriteUInt16BigEndian(Take(2), value);

    /// <summary>Seven bits a byte, the lowest first.</summary>
    public void WriteUInt32(uint value) => Fill(Take(SizeOf(value)), value);

    /// <summary>Encodes the sign in the lowest bit, so that small negative numbers take few bytes too.</summary>
    public void WriteSInt32(int value) => WriteUInt32((uint)((value << 1) ^ (value >> 31)));

    public void WriteFloat(float value) => BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);

    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Take(8), value);

    /// <summary>Writes a text without its length.</summary>
    public void WriteText(string text) => Encoding.UTF8.GetBytes(text, Take(Encoding.UTF8.GetByteCount(text)));

    public void WriteString(string text)
    {
        WriteUInt32((uint)Encoding.UTF8.GetByteCount(text));
        WriteText(text);
    }

    /// <summary>Puts the number of bytes written since <paramref name="start"/> in front of them.</summary>
    public void InsertLength(int start)
    {
        uint length = (uint)(Length - start);
        int size = SizeOf(length);
        Take(size);
        Span<byte> all = From(start);
        all[..(int)length].CopyTo(all[size..]);
        Fill(all[..size], length);
    }

    private static int SizeOf(uint value) => (38 - BitOperations.LeadingZeroCount(value | 1)) / 7;

    private static void Fill(Span<byte> target, uint value)
    {
        for (int i = 0; i < target.Length - 1; i++, value >>= 7)
            target[i] = (byte)(value | 0x80);
        target[^1] = (byte)value;
    }

    private Span<byte> Take(int count)
    {
        int start = Length;
        Length += count;
        if (Length > space.Length)
            Grow();
        return space[start..Length];
    }

    private void Grow()
    {
        buffer = MemoryPool.Instance.Alloc(Math.Max(Length, space.Length * 2));
        space.CopyTo(buffer.Span);
        space = buffer.Span;
    }
}
