using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>Some tests need a client in a process of its own. It begins here.</summary>
internal static partial class OtherProcess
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
        Run(arguments);
    }

    /// <summary>What the tests of this project do there.</summary>
    private static partial void Run(string[] arguments);
}
