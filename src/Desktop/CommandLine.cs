using System.Globalization;
using System.Net;

namespace Desktop;

/// <summary>What the player asked for at the start.</summary>
internal sealed record CommandLine
{
    public const string Help = """
        Usage: ./play [options]

          --scene NAME       opens a scene of the content pack instead of the first one
          --relay HOST:PORT  joins the battle of a relay, in the scene made for it
          --update HOST:PORT asks an update server, such as tools/UpdateServer, for a newer version
          --size WxH         size of the window in pixels, 1280x720 if left out
          --frames N         ends after N frames, each 1/60 s of game time, as fast as they come
          --screenshot FILE  writes the last frame as a PNG picture; needs --frames
          --headless         runs without window, picture and sound
          --help             shows this text
        """;

    public string? Scene { get; init; }
    public string? Relay { get; init; }
    public string? Update { get; init; }
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;
    public int? Frames { get; init; }
    public string? Screenshot { get; init; }
    public bool IsHeadless { get; init; }
    public bool WantsHelp { get; init; }

    /// <summary>Null with the reason when the words make no sense.</summary>
    public static CommandLine? Parse(IReadOnlyList<string> words, out string problem)
    {
        var options = new CommandLine();
        problem = "";
        for (int i = 0; i < words.Count; i++)
        {
            string value = i + 1 < words.Count ? words[i + 1] : "";
            CommandLine? next = words[i] switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "--headless" => options with { IsHeadless = true },
                "--scene" when value != "" => options with { Scene = value },
                "--relay" when IPEndPoint.TryParse(value, out IPEndPoint? relay) && relay.Port > 0 => options with
                {
                    Relay = value,
                },
                "--update" when IPEndPoint.TryParse(value, out IPEndPoint? server) && server.Port > 0 => options with
                {
                    Update = value,
                },
                "--screenshot" when value != "" => options with { Screenshot = value },
                "--frames" when TryCount(value, out int frames) => options with { Frames = frames },
                "--size" when TrySize(value, out int width, out int height) => options with
                {
                    Width = width,
                    Height = height,
                },
                _ => null,
            };
            if (next == null)
            {
                problem = $"Can't understand: {words[i]} {value}".TrimEnd();
                return null;
            }
            options = next;
            if (words[i] is not ("--help" or "-h" or "--headless"))
                i++; // The others have a value.
        }
        if (options.Screenshot != null && (options.Frames == null || options.IsHeadless))
            problem = "--screenshot needs --frames and a window";
        return problem == "" ? options : null;
    }

    private static bool TryCount(string text, out int count) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out count) && count > 0;

    private static bool TrySize(string text, out int width, out int height)
    {
        string[] parts = text.Split('x');
        height = 0;
        return TryCount(parts[0], out width)
            && parts.Length == 2
            && TryCount(parts[1], out height)
            && Math.Max(width, height) <= 16384;
    }
}
