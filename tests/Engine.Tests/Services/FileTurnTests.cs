/*
 * Checks the three results of FileTurn.TryTake: a turn to dispose of, null while somebody else
 * holds it, and an exception if the gate can't be opened at all.
 */
using System.Net.Sockets;
using Engine;

public sealed class FileTurnTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("turns").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Only_a_gate_that_somebody_holds_is_worth_waiting_for()
    {
        string gate = Path.Combine(folder, "gate");
        using (FileTurn.TryTake(gate))
            Assert.Null(FileTurn.TryTake(gate));
        FileTurn.TryTake(gate)!.Dispose();

        string closed = Path.Combine(folder, "closed");
        using var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(new UnixDomainSocketEndPoint(closed)); // It exists, but can't be opened as a file.
        // Null here would make a caller that retries on null wait for nobody.
        Assert.ThrowsAny<IOException>(() => FileTurn.TryTake(closed));
    }
}
