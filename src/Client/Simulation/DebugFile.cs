/*
 * Writes text to a file that is opened on the first use. Both Write overloads and Dispose pass
 * through Try, which opens the writer and turns an I/O or access error into a single log entry.
 * From then on hasFailed makes each call return at once.
 */
using System.Text;
using Engine;

/// <summary>A text file for debugging. If it can't be written, that is logged once, and the game goes on.</summary>
internal sealed class DebugFile(string path, FileMode mode = FileMode.Create) : IDisposable
{
    private StreamWriter? writer;
    private bool hasFailed;

    public void Write(StringBuilder text) => Try(text, static (writer, text) => writer.Write(text));

    public void Write(string text) => Try(text, static (writer, text) => writer.Write(text));

    public void Dispose()
    {
        // Try opens the writer if needed, so the file is created here even when nothing was
        // written.
        Try(0, static (writer, _) => writer.Dispose());
        // Also marks the closed state: later writes and a second Dispose do nothing instead of
        // reaching the disposed writer.
        hasFailed = true;
    }

    private void Try<T>(T text, Action<StreamWriter, T> run)
    {
        if (hasFailed)
            return;
        try
        {
            writer ??= Open();
            run(writer, text);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            hasFailed = true;
            Log.Exception(exception, path);
        }
    }

    private StreamWriter Open()
    {
        // The full path is needed because a bare file name has no directory part, and
        // CreateDirectory rejects an empty one.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // AutoFlush hands over each text at once, so it isn't lost in the writer's buffer if the
        // game crashes. Other programs may read the file meanwhile.
        return new(new FileStream(path, mode, FileAccess.Write, FileShare.Read)) { AutoFlush = true };
    }
}
