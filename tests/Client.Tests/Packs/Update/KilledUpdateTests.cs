using System.Diagnostics;
using KvPackSystem;

/// <summary>A client that is killed at any moment of its update.</summary>
public class KilledUpdateTests : UpdateTest
{
    public const int Files = 200;

    /// <summary>More of them find more, and take longer.</summary>
    private static readonly int kills = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "4");

    [Fact]
    public void The_next_start_finds_one_version_whole()
    {
        Publish("program", 0);
        Publish("server", 1);
        int version = 1;
        var chance = new Random(1);
        int longest = Run(version, patience: Timeout.Infinite, out _);
        Publish("server", ++version);
        for (int kill = 0; kill < kills; kill++)
        {
            Run(version, chance.Next(longest), out bool isFinished);
            if (isFinished)
                Publish("server", ++version);
        }
        Run(version, patience: Timeout.Infinite, out bool isLastFinished);
        Assert.True(isLastFinished);
        Assert.Equal($"{version}", Read("android/ui/0.ab"));
    }

    private void Publish(string where, int version) =>
        Describe(
            where,
            version,
            Enumerable.Range(0, Files).ToDictionary(number => $"android/ui/{number}.ab", _ => $"{version}")
        );

    /// <summary>Starts a client, and kills it some milliseconds after it has looked at its files.</summary>
    /// <returns>How long it lived from there on.</returns>
    private int Run(int version, int patience, out bool isFinished)
    {
        using Process client = OtherProcess.Start(UpdatingClient.Mode, Home, Server.ConfigurationUrl);
        Assert.Contains(ReadVersion(client), (string[])[$"{version - 1}", $"{version}"]);
        long start = Environment.TickCount64;
        Task<string> rest = Task.Run(client.StandardOutput.ReadToEnd);
        isFinished = client.WaitForExit(patience);
        client.Kill();
        Assert.DoesNotContain(nameof(UpdateState.CheckSumFailed), rest.Result);
        return (int)(Environment.TickCount64 - start);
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
