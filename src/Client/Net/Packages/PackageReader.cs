using Engine;

namespace Korlink;

/// <summary>Handles a package, header included. It may change the bytes, but not keep them.</summary>
public delegate void PackageHandler(Span<byte> package);

/// <summary>Splits a stream, which arrives in pieces of any size, into packages.</summary>
public sealed class PackageReader(PackageHandler handle)
{
    private byte[] buffer = new byte[8192];
    private int filled;
    private int length = PackageProtocol.HEADER_LENGTH;
    private bool isClosed;

    /// <summary>Logs a package whose handler throws, and goes on with the next one.</summary>
    public void Read(ReadOnlySpan<byte> chunk)
    {
        while (!chunk.IsEmpty && !isClosed)
        {
            int count = Math.Min(length - filled, chunk.Length);
            Reserve(filled + count);
            chunk[..count].CopyTo(buffer.AsSpan(filled));
            chunk = chunk[count..];
            filled += count;
            if (filled == PackageProtocol.HEADER_LENGTH)
                BeginBody();
            if (filled == length)
                Deliver();
        }
    }

    /// <summary>Ignores everything after the present package, even in the same piece.</summary>
    public void Close() => isClosed = true;

    private void BeginBody()
    {
        length += PackageProtocol.ReadBodyLength(buffer);
        if (length > buffer.Length)
            Log.Warning($"[Network] package size {length} exceeds default maximun size {buffer.Length}");
    }

    /// <summary>Grows with the bytes that have arrived, not with the length that the header claims.</summary>
    private void Reserve(int size)
    {
        if (size > buffer.Length)
            Array.Resize(ref buffer, Math.Min(length, Math.Max(size, buffer.Length * 2)));
    }

    private void Deliver()
    {
        Span<byte> package = buffer.AsSpan(0, length);
        filled = 0;
        length = PackageProtocol.HEADER_LENGTH;
        try
        {
            handle(package);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"[Korlink] a package of {package.Length} bytes");
        }
    }
}
