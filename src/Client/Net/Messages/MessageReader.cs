using System.Buffers.Binary;
using System.Text;

namespace Korlink.Protobuf;

/// <summary>Reads what a <see cref="MessageWriter"/> wrote. Checks all lengths, which a peer may forge.</summary>
/// <exception cref="FormatException">Thrown by every read that needs more bytes than are left.</exception>
public ref struct MessageReader(ReadOnlySpan<byte> bytes)
{
    public ReadOnlySpan<byte> Rest { get; private set; } = bytes;

    public readonly bool IsAtEnd => Rest.IsEmpty;

    public ReadOnlySpan<byte> ReadBytes(uint count)
    {
        if (count > Rest.Length)
            throw new FormatException($"{count} bytes expected, {Rest.Length} left");
        ReadOnlySpan<byte> bytes = Rest[..(int)count];
        Rest = Rest[(int)count..];
        return bytes;
    }

    public byte ReadByte() => ReadBytes(1)[0];

    public ushort ReadUInt16BigEndian() => BinaryPrimitives.ReadUInt16BigEndian(ReadBytes(2));

    public uint ReadUInt32()
    {
        ulong value = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte group = ReadByte();
            ulong bits = group & 0x7Fu;
            // Superfluous zero bits are accepted.
            if (bits != 0)
                value |= shift < 35 ? bits << shift : ulong.MaxValue;
            if (value > uint.MaxValue)
                throw new FormatException("a number has more than 32 bits");
            if (group < 0x80)
                return (uint)value;
        }
    }

    public int ReadSInt32()
    {
        uint value = ReadUInt32();
        return (int)(value >> 1) ^ -(int)(value & 1);
    }

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(ReadBytes(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(ReadBytes(8));

    public string ReadString() => Encoding.UTF8.GetString(ReadBytes(ReadUInt32()));

    /// <summary>How many values follow, each of at least one byte.</summary>
    public int ReadCount()
    {
        uint count = ReadUInt32();
        return count <= Rest.Length
            ? (int)count
            : throw new FormatException($"{count} values expected, {Rest.Length} bytes left");
    }
}
