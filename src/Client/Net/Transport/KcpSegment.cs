using System.Buffers.Binary;

namespace Korlink;

internal enum KcpCommand : byte
{
    Push = 81,
    Acknowledge,
    AskWindow,
    TellWindow,
}

/// <summary>The header of a segment; a datagram holds one or more segments.</summary>
internal readonly record struct KcpHead(
    uint Conversation,
    KcpCommand Command,
    ushort Window,
    uint Time,
    uint Number,
    uint FirstMissing,
    uint Length
)
{
    public const int Size = 24;

    public static KcpHead Read(ReadOnlySpan<byte> bytes) =>
        new(
            BinaryPrimitives.ReadUInt32LittleEndian(bytes),
            (KcpCommand)bytes[4],
            BinaryPrimitives.ReadUInt16LittleEndian(bytes[6..]),
            BinaryPrimitives.ReadUInt32LittleEndian(bytes[8..]),
            BinaryPrimitives.ReadUInt32LittleEndian(bytes[12..]),
            BinaryPrimitives.ReadUInt32LittleEndian(bytes[16..]),
            BinaryPrimitives.ReadUInt32LittleEndian(bytes[20..])
        );

    public void Write(Span<byte> bytes)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(bytes, Conversation);
        bytes[4] = (byte)Command;
        bytes[5] = 0; // The fragment number: always 0, since the stream has no message boundaries.
        BinaryPrimitives.WriteUInt16LittleEndian(bytes[6..], Window);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[8..], Time);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[12..], Number);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[16..], FirstMissing);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[20..], Length);
    }
}

/// <summary>A piece of the outgoing stream, kept until the other side confirms it.</summary>
internal sealed class KcpSegment
{
    public readonly byte[] Data = new byte[KcpLink.LongestData];
    public int Length;
    public uint Number;
    public uint SentAt;
    public uint ResendAt;
    public int Patience;
    public int Sendings;

    /// <summary>Acknowledgements of later segments since the last sending.</summary>
    public int Overtaken;
}
