/*
 * Keeps a text file of one run's errors. Start replaces the previous file with a header line, then
 * subscribes to logged errors and unhandled exceptions, which Write appends until the limit is
 * reached or a write fails.
 */
namespace Engine;

/// <summary>Writes the errors of a run to a file, which players can attach to a report.</summary>
public sealed class CrashFile(string path) : CrashReports, IDisposable
{
    /// <summary>
    /// The header counts too, so at most 99 errors follow it.
    /// </summary>
    private const int MaxReports = 100;

    private readonly Lock gate = new();
    private int reports;

    public override void Start(string appID, string channel, string version)
    {
        // Write has already counted the header, so a second call neither erases the file nor
        // subscribes twice, even after Dispose.
        if (reports > 0)
            return;
        Write($"{appID} {channel} {version}", FileMode.Create);
        Log.Written += Report;
        AppDomain.CurrentDomain.UnhandledException += ReportEnd;
    }

    public void Dispose()
    {
        Log.Written -= Report;
        AppDomain.CurrentDomain.UnhandledException -= ReportEnd;
    }

    private void Report(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            Write($"{entry.Text}\n{entry.Exception?.StackTrace}", FileMode.Append);
    }

    private void ReportEnd(object sender, UnhandledExceptionEventArgs error) =>
        Write($"The game ended: {error.ExceptionObject}", FileMode.Append);

    private void Write(string text, FileMode mode)
    {
        lock (gate)
        {
            if (reports++ >= MaxReports)
                return;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                // Closing the file after each entry flushes it, so the text isn't lost in a buffer
                // when the process ends right afterwards.
                using var file = new StreamWriter(File.Open(path, mode));
                file.WriteLine($"{DateTime.UtcNow:u} {text}");
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                reports = MaxReports; // Stops writing: logging this error would call this method again.
            }
        }
    }
}
