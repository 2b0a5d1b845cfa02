/*
 * Updates real client processes that share one folder, and kills them or lets them run side by
 * side. Publish gives all files of a version its number as content, so a single file tells which
 * version is installed. Run starts a client, checks the version it reports, and kills it when a
 * condition on the folders tmp and patch holds; the next client has to cope with what is left.
 */
using System.Diagnostics;
using KvPackSystem;

/// <summary>A client that is killed at any moment of its update.</summary>
public class KilledUpdateTests : UpdateTest
{
    public const int Files = 200;

    /// <summary>How often a client is killed. The environment variable KILLS sets more for a longer run.</summary>
    private static readonly int kills = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "2");

    [Fact]
    public void The_next_start_finds_one_version_whole()
    {
        Publish("program", 0);
        int version = 1;
        Publish("server", version);
        var chance = new Random(1);
        // Even rounds kill during the download, odd ones while files are moved into place. The
        // seed is fixed, so each run picks the same files. A new version is published only if the
        // client finished first; otherwise the next client goes on with the same one.
        for (int kill = 0; kill < kills; kill++)
        {
            string file = $"android/ui/{chance.Next(Files)}.ab";
            if (Run(version, kill % 2 == 0 ? () => HasArrived(file) : () => IsInPlace(file)))
                Publish("server", ++version);
        }
        Assert.True(Run(version, isTimeToDie: static () => false));
        Assert.Equal($"{version}", Read("android/ui/0.ab"));
    }

    [Fact]
    public void Windows_that_update_at_once_do_not_disturb_each_other()
    {
        Publish("program", 0);
        Publish("server", 1);
        Task<string>[] clients =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(_ => OtherProcess.Start(Home, Server.ConfigurationUrl))
                .Select(static client => Task.Run(client.StandardOutput.ReadToEnd)),
        ];
        // Reading Result waits for a client's end. All three were started when the array was
        // filled, so they do run at once.
        IEnumerable<string> told = clients.Select(static client => client.Result.ReplaceLineEndings("\n"));
        Assert.All(told, static text => Assert.EndsWith($"\n{UpdateState.Completed}\n", text));
        Assert.Equal("1", Read("android/ui/0.ab"));
        // Three clients, but 200 requests and not 600: each file is downloaded by one of them.
        Assert.Equal(Files, Server.Requests.Count(static path => path.Contains("/ui/")));
    }

    /// <summary>
    /// The first window waits, before its version check or before its download, while another one installs the update.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_window_goes_on_with_what_another_one_has_installed(bool hasAsked)
    {
        Publish("program", 0);
        Publish("server", 1);
        Configure("""{ "code": 200, "enableUpdate": true, "fileServerUrl": "FILES" }"""); // The player decides when.
        Wait(Updater.InitAsync());
        if (hasAsked)
        {
            _ = Launcher.FetchServerConfigAsync();
            WaitUntil(() => states.Contains(UpdateState.Prepare));
        }
        // An empty extraInfo lets the other client download by itself, while the missing one above
        // made this window wait for the player.
        Configure("""{ "code": 200, "enableUpdate": true, "extraInfo": "", "fileServerUrl": "FILES" }""");
        Assert.True(Run(1, isTimeToDie: static () => false));

        Server.Requests.Clear();
        if (hasAsked)
            Launcher.StartUpdate();
        else
            _ = Launcher.FetchServerConfigAsync();
        WaitUntil(() => states.Contains(UpdateState.Completed));
        Assert.Equal(built.AddDays(1).ToUnixTimeSeconds(), Updater.localBuildVersion!.TimeStamp);
        Assert.DoesNotContain(Server.Requests, static path => path.Contains("/ui/"));
        // The turn must be free again after the update. TryTakeTurn gives null while it is taken,
        // and Free hands it back at once.
        WaitUntil(static () => Updater.Folder.TryTakeTurn() is { } turn && Free(turn));

        static bool Free(IDisposable turn)
        {
            turn.Dispose();
            return true;
        }
    }

    private void Publish(string where, int version) =>
        Describe(
            where,
            version,
            Enumerable.Range(0, Files).ToDictionary(number => $"android/ui/{number}.ab", _ => $"{version}")
        );

    private bool HasArrived(string file) => File.Exists(Path.Combine(Fetched, "tmp", file));

    /// <summary>
    /// The folder is checked too, because before the installation the file is missing from patch as
    /// well.
    /// </summary>
    private bool IsInPlace(string file) =>
        Directory.Exists(Path.Combine(Fetched, "patch")) && !File.Exists(Path.Combine(Fetched, "patch", file));

    /// <summary>Starts a client and kills it when a condition holds.</summary>
    /// <returns>Whether the client had finished before.</returns>
    private bool Run(int version, Func<bool> isTimeToDie)
    {
        using Process client = OtherProcess.Start(Home, Server.ConfigurationUrl);
        // A client starts with the old version or the new one, since the one before may have been
        // killed after installing. With version 3 it may report 2 or 3.
        Assert.Contains(ReadVersion(client), (string[])[$"{version - 1}", $"{version}"]);
        // Reading on in the background keeps the client from blocking on a full pipe, and the end
        // of its output shows that it has ended.
        Task<string> rest = Task.Run(client.StandardOutput.ReadToEnd);
        while (!rest.IsCompleted && !isTimeToDie())
            Thread.Yield();
        // Noted before the kill, which ends the output too.
        bool isFinished = rest.IsCompleted;
        client.Kill();
        Assert.DoesNotContain(nameof(UpdateState.CheckSumFailed), rest.Result);
        return isFinished;
    }

    private static string ReadVersion(Process client)
    {
        while (client.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(UpdatingClient.Version))
                return line[UpdatingClient.Version.Length..];
        }
        throw new InvalidOperationException("The client has ended");
    }
}
