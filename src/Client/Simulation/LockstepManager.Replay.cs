using System.Text.Json;

namespace Lockstep;

// A replay is the text of a stage's frames, one a line.
public partial class LockstepManager
{
    // Some hours of play.
    private const long LongestReplay = 64 * 1024 * 1024;

    private DebugFile? inputsLogStream;

    /// <summary>Where a battle is recorded and played from.</summary>
    public string replayFile = "lockstep_replay.txt";

    private void BeginRecording()
    {
        EndRecording();
        if (saveInputsToLog && !isReplay)
            inputsLogStream = new(replayFile);
    }

    private void EndRecording()
    {
        inputsLogStream?.Dispose();
        inputsLogStream = null;
    }

    private void SaveInputs(LockstepFrame frame) => inputsLogStream?.Write($"{frame.ToJson()}\n");

    private List<LockstepFrame> ReadReplay()
    {
        var file = new FileInfo(replayFile);
        if (!file.Exists)
            throw new InvalidDataException($"There is no replay {file.FullName}");
        if (file.Length > LongestReplay)
            throw new InvalidDataException($"{replayFile} is too long for a replay");
        var replay = new List<LockstepFrame>();
        foreach (string line in File.ReadLines(replayFile))
            replay.Add(ReadFrame(line, replay.Count));
        return replay;
    }

    /// <summary>A gap or a cut would lead to another battle, without a word.</summary>
    private LockstepFrame ReadFrame(string line, int expected)
    {
        var frame = new LockstepFrame();
        try
        {
            frame.FromJson(JsonText.Parse(line) as JsonObject ?? throw new FormatException("this is no frame"));
            if (frame.frameID != expected)
                throw new FormatException($"frame {frame.frameID} stands where frame {expected} belongs");
            return frame;
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            throw new InvalidDataException($"{replayFile}, line {expected + 1}: {exception.Message}", exception);
        }
    }
}
