using Engine;

namespace Korlink;

/// <summary>Takes a package as it came, head included. It may write into it, but not keep it.</summary>
public delegate void PackageHandler(Span<byte> package);

/// <summary>Cuts the packages out of a stream, which arrives in pieces of any size.</summary>
public sealed class PackageReader(PackageHandler handle)
{
    private byte[] buffer = new byte[8192];
    private int filled;
    private int length = PackageProtocol.HEADER_LENGTH;
    private bool isClosed;

    /// <summary>A package that can't be used is logged; those behind it still count.</summary>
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

    /// <summary>What follows doesn't count, not even in the same piece.</summary>
    public void Close() => isClosed = true;

    private void BeginBody()
    {
        length += PackageProtocol.ReadBodyLength(buffer);
        if (length > buffer.Length)
            Log.Warning($"[Network] package size {length} exceeds default maximun size {buffer.Length}");
    }

    /// <summary>Grows with what has really come, not with what a head promises.</summary>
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
