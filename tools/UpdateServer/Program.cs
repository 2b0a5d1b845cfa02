/*
 * Makes an update of the built game in a temporary folder and serves it on this machine until
 * Ctrl+C. The packing is finished before the server opens, so no client meets a half-written
 * update. Wrong options end it with exit code 2.
 */
using Engine;
using Updates;

const string Usage = """
    Usage: dotnet run --project tools/UpdateServer -- [options]
    Offers an update for the built game.

      --port N   6688 if left out
      --speed N  kilobytes a second for each file; 400 if left out
    """;

var numbers = new Dictionary<string, int> { ["--port"] = 6688, ["--speed"] = 400 };
if (!NumberOptions.TryRead(args, numbers))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

string home = Directory.CreateTempSubdirectory("updates").FullName;
Console.WriteLine("Packing winter. This takes a minute.");
Winter.Make(GamePaths.Usual.Program, home);
using var server = new WebServer(home, numbers["--port"]) { Speed = Math.Max(1, numbers["--speed"]) * 1024 };
server.Configuration = $$"""
    {
      "code": 200,
      "enableUpdate": true,
      "fileServerUrl": "{{server.FilesUrl}}",
      "extraInfo": "autoDownloadUpdatezip",
      "announcement": "Winter has come to the arena."
    }
    """;
Console.WriteLine($"Clients ask {server.ConfigurationUrl} for their configuration. Ctrl+C ends.");
using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, press) =>
{
    // Otherwise Ctrl+C would end the process at once, and the temporary folder would be left
    // behind.
    press.Cancel = true;
    end.Set();
};
end.Wait();
Directory.Delete(home, recursive: true);
return 0;
