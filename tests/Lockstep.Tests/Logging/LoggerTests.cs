/*
 * Checks what Logger and Debug write to the engine's log and to a trace file. Both keep static
 * settings, namely the severity level, the prefix and the trace path, so each change has to be
 * undone before another test runs.
 */
using Engine;
using Lockstep.Logging;

public class LoggerTests : WorldTest
{
    public override void Dispose()
    {
        Logger.LogSeverityLevel = (LogSeverity)15;
        Debug.prefix = "";
        base.Dispose();
    }

    [Fact]
    public void Messages_reach_the_log_by_severity()
    {
        Debug.prefix = "[2D] ";
        Debug.Log("{0} of {1}", 1, 2);
        Debug.Log("{0} stays");
        // A bare null is passed as the argument array itself, so there is nothing to format and
        // the braces stay.
        Debug.Log("{0} stays", null);
        Logger.Warn(this, "careful");
        // The default level drops this message; the same call gets through once all severities are
        // on, and arrives as Info.
        Logger.Trace(this, "too quiet");
        Logger.SetLogAllSeverities();
        Logger.Trace(this, "heard");

        Assert.Equal(
            [
                new(LogLevel.Info, "[2D] 1 of 2"),
                new(LogLevel.Info, "[2D] {0} stays"),
                new(LogLevel.Info, "[2D] {0} stays"),
                new(LogLevel.Warning, "careful"),
                new LogEntry(LogLevel.Info, "heard"),
            ],
            Logged
        );
    }

    [Fact]
    public void Errors_name_their_callers()
    {
        Debug.Assert(true, "fine");
        // The braces in the text must come through as they are; formatting them would fail, as
        // {wall} is no index.
        Debug.Assert(false, "no {wall}");
        LogEntry error = Assert.Single(Logged);
        string[] lines = error.Text.Split('\n');
        Assert.Equal((LogLevel.Error, "AssertFailed!!! no {wall}"), (error.Level, lines[0]));
        Assert.StartsWith($"{nameof(LoggerTests)}::{nameof(Errors_name_their_callers)} Line=", lines[1]);
    }

    [Fact]
    public void A_trace_goes_to_its_file_in_pieces()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        // The subfolder "new" doesn't exist yet, so writing the trace has to create it.
        string path = Path.Combine(folder, "new", "trace.txt");
        Debug.Trace("before ", isNewLine: false);
        // With no path set, this flush must keep the text, which later opens the file.
        Debug.FlushTrace();

        Debug.TraceSavePath = path;
        // Together with the 7 characters of "before " this makes exactly 131072, which is still
        // held in memory.
        Debug.Trace(new string('x', 131072 - "before ".Length));
        Assert.False(File.Exists(path));
        Debug.Trace("!");
        Debug.Trace("rest", isNewLine: true, isNeedLogTrace: true);
        Debug.FlushTrace();
        Debug.TraceSavePath = null;

        // The trace file stays open for further entries.
        using var file = new StreamReader(File.Open(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        string text = file.ReadToEnd();
        Assert.StartsWith("before xxx", text);
        Assert.Contains($"x!rest{Environment.NewLine}{nameof(LoggerTests)}::", text);
    }
}
