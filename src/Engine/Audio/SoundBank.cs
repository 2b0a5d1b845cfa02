using System.Text.Json;

namespace Engine;

/// <summary>What one event plays. One of its samples is taken at random each time.</summary>
[Data]
public sealed class SoundEvent
{
    public string Path { get; set; } = "";
    public string[] Samples { get; set; } = [];
    public bool Loop { get; set; }
    public float Volume { get; set; } = 1f;

    /// <summary>Each start varies the speed by up to this part of it, up or down.</summary>
    public float PitchSpread { get; set; }

    /// <summary>How long the sound fades when it is stopped and may fade, in seconds.</summary>
    public float FadeOut { get; set; }

    /// <summary>Up to this distance the sound has its full volume.</summary>
    public float MinDistance { get; set; } = 1f;

    /// <summary>From this distance on the sound is silent; 0 for a sound without a position.</summary>
    public float MaxDistance { get; set; }

    internal bool HasPlace => MaxDistance > 0f;

    /// <summary>What is wrong with the event, if anything.</summary>
    internal string? Fault =>
        !Path.StartsWith(Audio.PathStart, StringComparison.Ordinal) ? $"a path must begin with {Audio.PathStart}"
        : Samples.Length == 0 ? "it has no samples"
        : Volume is < 0f or > 1f ? "its volume must be 0 to 1"
        : PitchSpread is < 0f or > 0.9f ? "its pitchSpread must be 0 to 0.9"
        : HasPlace && MaxDistance <= MinDistance ? "its maxDistance must be above its minDistance"
        : null;
}

/// <summary>
/// A set of events. Its data is JSON in the format of all data files:
/// <c>{ "events": [ { "path": "event:/Hit", "samples": ["hit1", "hit2"], "volume": 0.8, "maxDistance": 30 } ] }</c>
/// </summary>
internal sealed class SoundBank
{
    private readonly Dictionary<string, SoundEvent> events = [];

    public IEnumerable<SoundEvent> Events => events.Values;

    public SoundEvent? Find(string path) => events.GetValueOrDefault(path);

    /// <summary>Throws <see cref="DataException"/>, which names the bank and what is wrong.</summary>
    public static SoundBank Read(string name, ReadOnlyMemory<byte> data)
    {
        try
        {
            using JsonDocument json = DataReader.Parse(data);
            var bank = new SoundBank();
            foreach (SoundEvent item in ReadEvents(json.RootElement))
            {
                if (item is not { Path: not null, Samples: not null })
                    throw new DataException("an event needs a path and samples");
                if (item.Fault is { } fault)
                    throw new DataException($"{item.Path}: {fault}");
                if (!bank.events.TryAdd(item.Path, item))
                    throw new DataException($"{item.Path} comes twice");
            }
            return bank;
        }
        catch (DataException exception)
        {
            exception.SetFile($"Sound bank {name}");
            throw;
        }
    }

    private static SoundEvent[] ReadEvents(JsonElement json)
    {
        var content = new Content();
        new DataReader(static (_, _) => null).Fill(content, json);
        return content.Events ?? [];
    }

    [Data]
    private sealed class Content
    {
        public SoundEvent[] Events { get; set; } = [];
    }
}
