/*
 * Builds the JSON that lists the game's sound events, as UTF-8 bytes. Describe gathers them in one
 * array: panel sounds come from Event, sounds with a position from Placed, which extends Event's
 * object, and the tunes from Event with a loop flag added. The sample names of the effects must
 * match the names in Effects.All, since only the text joins the two.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Art;

/// <summary>Describes the sound events: which samples each one plays, and how far it can be heard.</summary>
public static class Bank
{
    public static byte[] Describe()
    {
        var events = new JsonArray();
        // Sounds of panels have no position.
        foreach (
            (string name, string sample, float volume) in ((string, string, float)[])
                [
                    ("Click", "click", 1f),
                    ("Tab", "tab", 1f),
                    ("Open", "open", 1f),
                    ("Close", "close", 1f),
                    ("Error", "error", 0.8f),
                    ("Win", "win", 0.6f),
                    ("Lose", "lose", 0.7f),
                    ("LevelUp", "levelUp", 0.7f),
                    ("Ice", "ice", 0.8f),
                ]
        )
            events.Add(Event(name, [sample], volume));
        events.Add(Placed("Step", ["step1", "step2", "step3"], 0.6f, 0.12f, 13f));
        events.Add(Placed("Swing", ["swing1", "swing2"], 0.4f, 0.1f, 18f));
        events.Add(Placed("Hit", ["hit1", "hit2"], 0.62f, 0.1f, 21f));
        events.Add(Placed("Smash", ["smash"], 0.6f, 0.06f, 32f));
        events.Add(Placed("Shot", ["shot"], 0.42f, 0.08f, 19f));
        events.Add(Placed("Cast", ["cast"], 0.42f, 0.05f, 22f));
        events.Add(Placed("Gate", ["cast"], 0.55f, 0f, 90f)); // Heard from all over its stage.
        events.Add(Placed("Heal", ["heal"], 0.5f, 0.02f, 26f));
        events.Add(Placed("Pickup", ["pickup"], 0.45f, 0.04f, 18f));
        events.Add(Placed("Eat", ["eat"], 0.7f, 0.1f, 18f));
        // Shares its sample with the LevelUp event above, but has a position and fades with
        // distance.
        events.Add(Placed("Rise", ["levelUp"], 0.6f, 0f, 24f));
        events.Add(Placed("Chest", ["chest"], 0.7f, 0f, 30f));
        foreach (string tune in (string[])["Lobby", "Battle", "Boss"])
        {
            // "Lobby" becomes the path event:/Music/Lobby with the sample musicLobby, at Event's
            // default volume of 1.
            JsonObject music = Event("Music/" + tune, ["music" + tune]);
            music["loop"] = true;
            music["fadeOut"] = 1.2f;
            events.Add(music);
        }
        return JsonSerializer.SerializeToUtf8Bytes(new JsonObject { ["events"] = events });
    }

    /// <summary>The engine expects a second file beside a bank; this bank keeps its paths itself.</summary>
    public static byte[] DescribeCompanion() => """{ "events": [] }"""u8.ToArray();

    /// <summary>
    /// Adds the path prefix, so callers pass the bare name. The nodes are new on each call, which
    /// matters because a JSON node can have only one parent.
    /// </summary>
    private static JsonObject Event(string name, string[] samples, float volume = 1f) =>
        new()
        {
            ["path"] = "event:/" + name,
            ["samples"] = new JsonArray([.. samples.Select(static sample => (JsonNode)sample)]),
            ["volume"] = volume,
        };

    /// <summary>
    /// Only what differs between placed sounds is a parameter; the fade and the near distance are
    /// the same for them all. Keep the distance above that near value of 6, as the calls do with 13
    /// to 90.
    /// </summary>
    private static JsonObject Placed(string name, string[] samples, float volume, float spread, float distance)
    {
        JsonObject sound = Event(name, samples, volume);
        sound["pitchSpread"] = spread;
        sound["fadeOut"] = 0.08f;
        sound["minDistance"] = 6f;
        sound["maxDistance"] = distance;
        return sound;
    }
}
