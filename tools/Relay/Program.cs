/*
 * Runs the relay as a console program. It reads the numeric options, opens the server, attaches
 * the battle's handlers to it and then loops on this thread until the process is ended. Each round
 * steps the world, then lets the server receive and answer, and then has the battle add the frames
 * that are due. Wrong options end it with exit code 2, a port that can't be opened with 1.
 */
using System.Net.Sockets;
using Engine;
using Relay;

const string Usage = """
    Usage: dotnet run --project tools/Relay -- [options]
    Lets several windows on this machine play together; each joins with ./play --relay 127.0.0.1:PORT.

      --port N      3010 if left out
      --players N   in games that don't say it themselves; 2 if left out
      --delay MS    everything that the relay sends takes so much longer
      --pieces N    it arrives in pieces of N bytes
      --drop N      every Nth answer gets lost
    """;

var numbers = new Dictionary<string, int>
{
    ["--port"] = 3010,
    ["--players"] = 2,
    ["--delay"] = 0,
    ["--pieces"] = 0,
    ["--drop"] = 0,
};
if (!NumberOptions.TryRead(args, numbers))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

Log.Written += static entry =>
{
    if (entry.Level != LogLevel.Warning) // The network's code warns of every player who leaves.
        Console.WriteLine(entry.Text);
};
// Comes before the server, which posts new TCP connections to the current world.
using var world = new World();
using RelayServer? server = TryOpen(numbers["--port"]);
if (server == null)
    return 1;
server.Net = new()
{
    Delay = numbers["--delay"],
    PieceSize = numbers["--pieces"],
    DropEvery = numbers["--drop"],
};
// The options accept 0 to 65535, so "--players 0" becomes 1 here.
var battle = new Battle(server, Math.Clamp(numbers["--players"], 1, RelayProtocol.MaxPlayers));
Console.WriteLine($"The relay is open at 127.0.0.1:{server.Port}. Ctrl+C ends.");
while (true)
{
    world.Step(0.001f);
    server.Update();
    battle.Update();
    Thread.Sleep(1);
}

static RelayServer? TryOpen(int port)
{
    try
    {
        return new(port);
    }
    catch (SocketException exception)
    {
        Console.Error.WriteLine($"Port {port} can't be used ({exception.Message}). Choose another one with --port.");
        return null;
    }
}
