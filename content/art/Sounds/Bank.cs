using System.Text.Json;
using System.Text.Json.Nodes;

namespace Art;

/// <summary>Which event plays which sounds, and how far it is heard.</summary>
public static class Bank
{
    public static byte[] Describe()
    {
        var events = new JsonArray();
        // Panels sound the same everywhere.
        foreach (
            (string name, string sample) in ((string, string)[])
                [
                    ("Click", "click"),
                    ("Tab", "tab"),
                    ("Open", "open"),
                    ("Close", "close"),
                    ("Error", "error"),
                    ("Win", "win"),
                    ("Lose", "lose"),
                    ("LevelUp", "levelUp"),
                ]
        )
            events.Add(Event(name, [sample]));
        events.Add(Placed("Step", ["step1", "step2", "step3"], 0.5f, 0.12f, 14f));
        events.Add(Placed("Swing", ["swing1", "swing2"], 0.7f, 0.1f, 22f));
        events.Add(Placed("Hit", ["hit1", "hit2"], 0.9f, 0.1f, 30f));
        events.Add(Placed("Smash", ["smash"], 1f, 0.06f, 45f));
        events.Add(Placed("Shot", ["shot"], 0.8f, 0.08f, 26f));
        events.Add(Placed("Cast", ["cast"], 0.8f, 0.05f, 32f));
        events.Add(Placed("Heal", ["heal"], 0.7f, 0.02f, 26f));
        events.Add(Placed("Pickup", ["pickup"], 0.7f, 0.04f, 18f));
        events.Add(Placed("Eat", ["eat"], 0.7f, 0.1f, 18f));
        events.Add(Placed("Chest", ["chest"], 0.9f, 0f, 30f));
        foreach (string tune in (string[])["Lobby", "Battle", "Boss"])
        {
            JsonObject music = Event("Music/" + tune, ["music" + tune]);
            music["loop"] = true;
            music["volume"] = 0.6f;
            music["fadeOut"] = 1.2f;
            events.Add(music);
        }
        return JsonSerializer.SerializeToUtf8Bytes(new JsonObject { ["events"] = events });
    }

    /// <summary>Every bank has a second file beside it. This one keeps its paths itself.</summary>
    public static byte[] DescribeCompanion() => """{ "events": [] }"""u8.ToArray();

    private static JsonObject Event(string name, string[] samples) =>
        new()
        {
            ["path"] = "event:/" + name,
            ["samples"] = new JsonArray([.. samples.Select(static sample => (JsonNode)sample)]),
        };

    private static JsonObject Placed(string name, string[] samples, float volume, float spread, float distance)
    {
        JsonObject sound = Event(name, samples);
        sound["volume"] = volume;
        sound["pitchSpread"] = spread;
        sound["minDistance"] = 6f;
        sound["maxDistance"] = distance;
        return sound;
    }
}
