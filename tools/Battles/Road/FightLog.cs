using System.IO.Compression;
using System.Text;
using Engine;
using Lockstep;

namespace Battles;

/// <summary>
/// Logs the state after each step of a shared fight. A client that rejoins begins another file, since it simulates the
/// fight again from the first step.
/// </summary>
internal sealed class FightLog : IDisposable
{
    private const string StepSign = "Step ";

    // In characters: how much of a long line is shown at its start and around the difference.
    private const int LineStart = 12;
    private const int Context = 40;

    private readonly string folder;
    private readonly int side;
    private readonly StringBuilder text = new();
    private StreamWriter? file;
    private int files;

    public FightLog(string folder, int side)
    {
        this.folder = folder;
        this.side = side;
        LockstepManager.Stepped += Write;
    }

    public void Dispose()
    {
        LockstepManager.Stepped -= Write;
        file?.Dispose();
    }

    /// <summary>The number of equal steps in a fight's logs, and the first difference; null for none.</summary>
    public static (int Steps, string? Parting) Compare(string folder)
    {
        Reader[] readers = [.. Directory.GetFiles(folder, "*.gz").Order().Select(static path => new Reader(path))];
        try
        {
            for (int step = 0; ; step++)
            {
                Reader[] present = [.. readers.Where(reader => reader.ReadStep(step))];
                if (present.Length == 0)
                    return (step, null);
                foreach (Reader other in present.Skip(1))
                {
                    if (!present[0].Lines.SequenceEqual(other.Lines))
                        return (step, $"at step {step}: {Describe(present[0], other)}");
                }
            }
        }
        finally
        {
            Array.ForEach(readers, static reader => reader.Dispose());
        }
    }

    private static string Describe(Reader one, Reader other)
    {
        int line = CountSame(one.Lines, other.Lines);
        string left = one.Lines.ElementAtOrDefault(line) ?? "";
        string right = other.Lines.ElementAtOrDefault(line) ?? "";
        int place = CountSame(left, right);
        return $"""
            line {line + 1}, {left[..Math.Min(place, LineStart)]}
              {one.Name}: {Cut(left, place)}
              {other.Name}: {Cut(right, place)}
            """;
    }

    private static int CountSame<T>(IEnumerable<T> one, IEnumerable<T> other) =>
        one.Zip(other).TakeWhile(static pair => Equals(pair.First, pair.Second)).Count();

    private static string Cut(string line, int place) =>
        line[Math.Max(0, place - Context)..Math.Min(line.Length, place + 2 * Context)];

    private void Write()
    {
        if (LockstepManager.Instance is not { isLocalPlaying: false } loop)
            return;
        if (loop.frameID == 0)
        {
            file?.Dispose();
            string path = Path.Combine(folder, $"{side}-{++files}.gz");
            file = new(new GZipStream(File.Create(path), CompressionLevel.Fastest));
        }
        StateDump.Describe(text.Clear().Append(StepSign).Append(loop.frameID).Append('\n'));
        foreach (ReadOnlyMemory<char> chunk in text.GetChunks())
            file!.Write(chunk.Span);
    }

    private sealed class Reader(string path) : IDisposable
    {
        private readonly StreamReader text = new(new GZipStream(File.OpenRead(path), CompressionMode.Decompress));
        private string? next;

        public string Name => Path.GetFileName(path);
        public List<string> Lines { get; } = [];

        /// <summary>Reads the state of a step; false if this log has ended before it.</summary>
        public bool ReadStep(int step)
        {
            Lines.Clear();
            next ??= ReadLine();
            if (next != $"{StepSign}{step}")
                return false;
            while ((next = ReadLine()) != null && !next.StartsWith(StepSign, StringComparison.Ordinal))
                Lines.Add(next);
            return true;
        }

        public void Dispose() => text.Dispose();

        private string? ReadLine()
        {
            try
            {
                return text.ReadLine();
            }
            catch (InvalidDataException)
            {
                return null; // The process that wrote it was stopped.
            }
        }
    }
}
