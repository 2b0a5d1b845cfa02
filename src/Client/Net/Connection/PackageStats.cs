/*
 * Adds up package sizes per direction and logs both rates once three seconds or more have passed
 * since the last report. The check runs only when a package is counted, so an idle connection logs
 * nothing, and a pause lowers the next rates.
 */
using Engine;

namespace Korlink;

/// <summary>Logs a connection's data rates, while <see cref="KorlinkClient.enableNetworkStats"/> is set.</summary>
internal sealed class PackageStats(string tag, TimeProvider time)
{
    private static readonly TimeSpan period = TimeSpan.FromSeconds(3);
    private static readonly string[] sizes = ["B", "KB", "MB", "GB"];

    private long start = time.GetTimestamp();
    private long bytesSend;
    private long bytesReceive;

    public void OnSend(int size) => Count(ref bytesSend, size);

    public void OnReceive(int size) => Count(ref bytesReceive, size);

    private void Count(ref long sum, int size)
    {
        if (!KorlinkClient.enableNetworkStats)
            return;
        sum += size;
        TimeSpan passed = time.GetElapsedTime(start);
        if (passed < period)
            return;
        double seconds = passed.TotalSeconds;
        Log.Info(
            $"[Korlink][{tag}] Send:{FormatBytes(bytesSend / seconds)}/s, Receive:{FormatBytes(bytesReceive / seconds)}/s"
        );
        start = time.GetTimestamp();
        bytesSend = bytesReceive = 0;
    }

    private static string FormatBytes(double size)
    {
        int unit = 0;
        // Stops at the last unit, so that the index stays in range: 2048 becomes 2KB, but 2048 GB
        // stay 2048GB.
        for (; size >= 1024 && unit < sizes.Length - 1; unit++)
            size /= 1024;
        return $"{size:0.##}{sizes[unit]}";
    }
}
