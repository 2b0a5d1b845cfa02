namespace Engine;

public sealed partial class World
{
    /// <summary>The program gives those of the player's file; without it they last as long as the world.</summary>
    public Preferences Preferences { get; init; } = new();

    public GamePaths Paths { get; init; } = GamePaths.Usual;

    public INativeCalls Native { get; init; } = new NoNativeCalls();

    /// <summary>For all addresses that the player is sent to.</summary>
    public WebPages WebPages { get; set; } = new();

    public ShareSheet ShareSheet
    {
        get => field ??= new(this);
        set;
    }

    public GameCenter GameCenter { get; set; } = new();

    public CrashReports CrashReports { get; set; } = new();

    /// <summary>For servers on the web. A test gives one that answers by itself.</summary>
    public HttpClient Http
    {
        get => field ??= new();
        init;
    }

    public Device Device => field ??= new(Preferences);
}
