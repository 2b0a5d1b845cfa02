namespace Engine;

public sealed partial class World
{
    private const int LongestAnswer = 64 << 20; // Longer ones have to be read piece by piece.
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(30);

    /// <summary>The program gives those of the player's file; without it they last as long as the world.</summary>
    public Preferences Preferences { get; init; } = new();

    public GamePaths Paths { get; init; } = GamePaths.Usual;

    public INativeCalls Native { get; init; } = new NoNativeCalls();

    /// <summary>Shows the pages of the web that the player is sent to.</summary>
    public WebPages WebPages { get; set; } = new();

    public ShareSheet ShareSheet
    {
        get => field ??= new(this);
        set;
    }

    public GameCenter GameCenter { get; set; } = new();

    public CrashReports CrashReports { get; set; } = new();

    /// <summary>
    /// For servers on the web. What follows an <c>await</c> of it on the main thread runs there. A test gives one that answers
    /// by itself.
    /// </summary>
    public HttpClient Http
    {
        get => field ??= new() { Timeout = LongestSilence, MaxResponseContentBufferSize = LongestAnswer };
        init;
    }

    public Device Device => field ??= new(Preferences);
}
