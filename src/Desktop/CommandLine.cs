/*
 * Turns the program's arguments into an immutable record, and holds the texts that explain them.
 * Parse goes through the words from left to right and copies the record with one more value for
 * each option, so a repeated option keeps its last value. The Try methods check the values, and
 * TryFindServer also looks up host names, which can block for a while. Parse gives either a record
 * and an empty problem, or null and a text for the player.
 */
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Engine;

namespace Desktop;

/// <summary>The options that the program was started with.</summary>
internal sealed record CommandLine
{
    /// <summary>What starts the game, as players type it.</summary>
    public static readonly string Command =
        (OperatingSystem.IsWindows() ? "" : "./") + (GamePaths.IsPublished ? "Desktop" : "play");

    /// <summary>
    /// Must stay below Command: static fields are set in the order of the text, and the usage line
    /// would lack the command otherwise.
    /// </summary>
    public static readonly string Help = $"""
        Usage: {Command} [options]

          --scene NAME       opens a scene of the content pack instead of the first one
          --relay HOST:PORT  joins the battle of a relay, in the scene made for it
          --update HOST:PORT asks an update server for a newer version
          --size WxH         size of the window in pixels; if left out, one that suits the monitor,
                             or 1280x720 with --frames
          --frames N         ends after N frames, each 1/60 s of game time, as fast as they come
          --screenshot FILE  writes the last frame as a PNG picture; needs --frames
          --headless         runs without window, picture and sound
          --help             shows this text, and all scenes
        """;

    public const string Scenes = """
        The game's own scenes, in the order of its road:

          Start             the game from its first window on
          Login             the heroes ask for your name
          CharacterCreation three heroes to choose from
          Lobby             home between battles
          Inn               an evening between battles: sign in, watch a film, buy a round
          Study             spells to drag onto a belt and cast
          Wardrobe          heads, coats and weapons to try on
          WorldMap          the islands to choose a stage from
          Glade             the first stage: wave after wave
          MoonGate          the second stage: a gate into an old town's last evening
          LongNight         the third stage: three fires in a winter night
          Trials            the fourth stage: a year in three minutes
          Melee             ten for themselves for three minutes
          Duel              a fight with a training partner, and a book of lessons
          Summons           waves of monsters with tricks of their own, and a helper to call
          Rivals            four robots who live off a snowy wood
          Shrine            six fires to light around a mirroring pool
          Range             seven kinds of projectiles, on the keys 1 to 7

        To try out one part of the game each:

          Arena             a stroll in peace: space strikes, 1 to 4 show off
          Buffs             what can befall a character: the keys 1 to 9 bring it, Tab shows more
          Crowd             forty fighters at once, and what floats above them
          Data              the game's tables, and a console for scripts
          Dusk              the arena in the evening: lamps light up as you pass
          Effects           what spells and blows look like
          FallingBody       crates that fall, and a push that throws the lightest highest
          Formation         where each of a group would stand
          Gallery           all figures and many things, to walk among
          Letters           the letters of other languages
          Lockstep          a minute of ball game; R plays it again from its inputs
          Navmesh           ways around trees and stones
          Packs             the packs that are loaded
          QuadTree          how neighbours are found
          RayPicker         what the mouse points at
          Ruins             an old town that the grass has taken back
          Scuffle           a yard full of figures that walk, shove and brace themselves
          Settings          sign boards, and a settings panel that remembers
          Signs             portraits, icons and maps
          Snow              the arena in winter
          StateMachine      a figure and its moves
          Timers            the game's clocks
          Widgets           what panels are made of
        """;

    /// <summary>
    /// Not checked here against the scenes that exist. Null means left out, as for the other
    /// options with a value.
    /// </summary>
    public string? Scene { get; init; }
    public string? Relay { get; init; }
    public string? Update { get; init; }
    /// <summary>
    /// Both sides are from 1 to 16384.
    /// </summary>
    public (int Width, int Height)? Size { get; init; }
    /// <summary>
    /// At least 1 if given.
    /// </summary>
    public int? Frames { get; init; }
    public string? Screenshot { get; init; }
    public bool IsHeadless { get; init; }
    public bool WantsHelp { get; init; }

    /// <summary>Parses the arguments; null and the reason if they are invalid.</summary>
    public static CommandLine? Parse(IReadOnlyList<string> words, out string problem)
    {
        var options = new CommandLine();
        problem = "";
        for (int i = 0; i < words.Count; i++)
        {
            // Empty after the last word, which fails the check of each option that needs a value.
            string value = i + 1 < words.Count ? words[i + 1] : "";
            // A failed check in a when clause falls through to the last case, so a known option
            // with a bad value ends up as null, like an unknown one.
            CommandLine? next = words[i] switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "--headless" => options with { IsHeadless = true },
                "--scene" when value != "" => options with { Scene = value },
                "--relay" when TryFindServer(value, out string relay, out problem) => options with { Relay = relay },
                "--update" when TryFindServer(value, out string server, out problem) => options with
                {
                    Update = server,
                },
                "--screenshot" when value != "" => options with { Screenshot = value },
                "--frames" when TryCount(value, out int frames) => options with { Frames = frames },
                "--size" when TrySize(value, out int width, out int height) => options with { Size = (width, height) },
                _ => null,
            };
            if (next == null)
            {
                // TryFindServer may have given a better reason already, such as an unknown host.
                // The trimming is for a last word without value.
                if (problem == "")
                    problem = $"Can't understand: {words[i]} {value}".TrimEnd();
                return null;
            }
            options = next;
            if (words[i] is not ("--help" or "-h" or "--headless"))
                i++; // All other options are followed by a value.
        }
        // Checked after the loop, so that the options can come in any order.
        if (options.Screenshot != null && (options.Frames == null || options.IsHeadless))
            problem = "--screenshot needs --frames and a window";
        return problem == "" ? options : null;
    }

    /// <summary>Finds the numeric address of a HOST:PORT, since the game's connections take no names.</summary>
    /// <param name="problem">Why a host that was named can't be used; otherwise empty.</param>
    private static bool TryFindServer(string text, out string address, out string problem)
    {
        // Set before the checks, as numeric addresses are passed on as they were typed.
        address = text;
        problem = "";
        if (IPEndPoint.TryParse(text, out IPEndPoint? known))
            return known.Port > 0;
        // Exactly one colon, with a name before it and a port from 1 to 65535 after it. The
        // problem stays empty, so Parse reports the words themselves.
        if (
            text.Split(':') is not [{ Length: > 0 } host, var number]
            || !TryCount(number, out int port)
            || port > IPEndPoint.MaxPort
        )
            return false;
        try
        {
            // Takes the first IPv4 address. An empty list would throw at the index, which is
            // caught below like a failed lookup.
            address = $"{new IPEndPoint(Dns.GetHostAddresses(host, AddressFamily.InterNetwork)[0], port)}";
            return true;
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or IndexOutOfRangeException)
        {
            problem = $"Can't find the server {host}: {exception.Message}";
            return false;
        }
    }

    /// <summary>
    /// Digits only: signs, spaces and separators are refused, and so are zero and numbers too large
    /// for an int.
    /// </summary>
    private static bool TryCount(string text, out int count) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out count) && count > 0;

    private static bool TrySize(string text, out int width, out int height)
    {
        // Splitting gives at least one part, even for an empty text, so parts[0] exists. 1280x720
        // gives two; 1280 alone and 1x2x3 fail at the count below.
        string[] parts = text.Split('x');
        // The checks below can stop before they set it, but an out parameter needs a value on
        // every path.
        height = 0;
        // The order matters: parts[1] may only be read once the count is known to be 2.
        return TryCount(parts[0], out width)
            && parts.Length == 2
            && TryCount(parts[1], out height)
            && Math.Max(width, height) <= 16384;
    }
}
