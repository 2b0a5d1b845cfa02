namespace Engine;

public sealed partial class World
{
    private const int LongestAnswer = 64 << 20; // Longer responses must be read as a stream.
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(30);

    /// <summary>The program sets the player's stored preferences; otherwise they last as long as the world.</summary>
    public Preferences Preferences { get; init; } = new();

    public GamePaths Paths { get; init; } = GamePaths.Usual;

    public INativeCalls Native { get; init; } = new NoNativeCalls();

    /// <summary>Opens web pages for the player.</summary>
    public WebPages WebPages { get; set; } = new();

    public ShareSheet ShareSheet
    {
        get => field ??= new(this);
        set;
    }

    public GameCenter GameCenter { get; set; } = new();

    public CrashReports CrashReports { get; set; } = new();

    /// <summary>
    /// For requests to web servers. Code after an <c>await</c> continues on the main thread. Tests set a client that
    /// answers by itself.
    /// </summary>
    public HttpClient Http
    {
        get => field ??= new() { Timeout = LongestSilence, MaxResponseContentBufferSize = LongestAnswer };
        init;
    }

    public Device Device => field ??= new(Preferences);
}
