using System.Text.Json;

namespace Lockstep;

/// <summary>
/// The frames of a stage as text, one per line. The first one contains the random seed, unless that is the default.
/// </summary>
internal static class ReplayFile
{
    // Enough for some hours of play.
    private const long LongestReplay = 64 * 1024 * 1024;

    private const string Seed = "seed";

    public static string ToLine(LockstepFrame frame)
    {
        JsonObject json = frame.ToJson();
        if (frame.frameID == 0 && SimulationRandom.RoomSeed != SimulationRandom.FirstSeed)
            json[Seed] = (long)SimulationRandom.RoomSeed;
        return $"{json}\n";
    }

    /// <param name="seed">The random seed with which the room began.</param>
    /// <exception cref="InvalidDataException">The file doesn't exist or isn't a complete replay.</exception>
    public static List<LockstepFrame> Read(string path, out ulong seed)
    {
        seed = SimulationRandom.FirstSeed;
        var file = new FileInfo(path);
        if (!file.Exists)
            throw new InvalidDataException($"There is no replay {file.FullName}");
        if (file.Length > LongestReplay)
            throw new InvalidDataException($"{path} is too long for a replay");
        var replay = new List<LockstepFrame>();
        foreach (string line in File.ReadLines(path))
            replay.Add(ReadFrame(path, line, replay.Count, ref seed));
        return replay;
    }

    /// <summary>Reads a frame. Throws if one is missing, which would lead to a different battle.</summary>
    private static LockstepFrame ReadFrame(string path, string line, int expected, ref ulong seed)
    {
        var frame = new LockstepFrame();
        try
        {
            JsonObject json = JsonText.Parse(line) as JsonObject ?? throw new FormatException("this is no frame");
            frame.FromJson(json);
            if (json.ContainsKey(Seed))
                seed = (ulong)json.NeedLong(Seed);
            if (frame.frameID != expected)
                throw new FormatException($"frame {frame.frameID} stands where frame {expected} belongs");
            return frame;
        }
        catch (Exception exception) when (exception is JsonException or FormatException)
        {
            throw new InvalidDataException($"{path}, line {expected + 1}: {exception.Message}", exception);
        }
    }
}
