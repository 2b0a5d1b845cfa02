using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>Starts clients in processes of their own, and contains the entry point of such a process.</summary>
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
        // Ends the process if its test has died, or waits for it in vain.
        using var end = new Timer(static _ => Environment.Exit(1), null, longestLife, Timeout.InfiniteTimeSpan);
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Log.Written += static entry => Console.WriteLine(entry.Text);
        Run(arguments);
    }

    /// <summary>The work of such a process, which each test project defines.</summary>
    private static partial void Run(string[] arguments);
}
