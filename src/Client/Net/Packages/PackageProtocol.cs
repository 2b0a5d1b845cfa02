using System.Buffers.Binary;
using Korlink.Common;

namespace Korlink;

/// <summary>What a package is for.</summary>
public enum PackageType
{
    PKG_HANDSHAKE = 1,
    PKG_HANDSHAKE_ACK,
    PKG_HEARTBEAT,
    PKG_DATA,
    PKG_KICK,
}

/// <summary>
/// The packages that a connection is made of: a byte for the type, three for the length of what follows.
/// </summary>
public static class PackageProtocol
{
    public const int HEADER_LENGTH = 4;
    public const int LongestBody = 0xFFFFFF;

    public static Bytes Encode(PackageType type, ReadOnlySpan<byte> body = default)
    {
        if (body.Length > LongestBody)
            throw new ArgumentException($"A package can't hold {body.Length} bytes");
        Bytes package = MemoryPool.Instance.Alloc(HEADER_LENGTH + body.Length);
        BinaryPrimitives.WriteInt32BigEndian(package.Span, (int)type << 24 | body.Length);
        body.CopyTo(package.Span[HEADER_LENGTH..]);
        return package;
    }

    public static int ReadBodyLength(ReadOnlySpan<byte> head) =>
        BinaryPrimitives.ReadInt32BigEndian(head) & LongestBody;
}
