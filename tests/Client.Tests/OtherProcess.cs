using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>Some tests need a client in a process of its own. It begins here.</summary>
internal static class OtherProcess
{
    private static readonly TimeSpan longestLife = TimeSpan.FromMinutes(10);

    public static Process Start(params string[] arguments) =>
        Process.Start(
            new ProcessStartInfo("dotnet", [typeof(OtherProcess).Assembly.Location, .. arguments])
            {
                RedirectStandardOutput = true,
            }
        )!;

    private static void Main(string[] arguments)
    {
        // Whoever started it may be gone, or wait for what it never does.
        using var end = new Timer(static _ => Environment.Exit(1), null, longestLife, Timeout.InfiniteTimeSpan);
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Log.Written += static entry => Console.WriteLine(entry.Text);
        if (arguments is [UpdatingClient.Mode, string home, string server])
            UpdatingClient.Run(home, server);
        else if (arguments is [MeleeGuest.Mode, string relay, string folder, string frames, string isRestless])
            MeleeGuest.Run(relay, folder, int.Parse(frames), bool.Parse(isRestless));
        else
            SameSceneTests.Run(arguments[0]);
    }
}
