/*
 * Sets up a complete client in a temporary folder, and a web server for it, for tests that update
 * it. The constructor connects the two and records each state the launcher reports; a test then
 * fills folders with Describe and runs the client with Launch or Start. The program, the fetched
 * files and the server's files all lie below Home. Settings such as those in Const are static, so
 * Dispose resets them for the next test.
 */
using Engine;
using KvPackSystem;
using Updates;

/// <summary>A game with a few packs, and an update server with newer ones.</summary>
public abstract class UpdateTest : WorldTest
{
    /// <summary>
    /// These characters change their meaning when a path is treated as an address. A backslash
    /// separates folders on Windows, so it is part of the name only elsewhere.
    /// </summary>
    private static readonly string oddName = OperatingSystem.IsWindows() ? "f%C3%BCr #1 " : @"f%C3%BCr #1 a\b ";

    protected static readonly DateTimeOffset built = DateTimeOffset.UnixEpoch.AddDays(1);

    protected readonly List<UpdateState> states = [];
    protected readonly List<string?> texts = [];

    protected UpdateTest()
        : this(Directory.CreateTempSubdirectory(oddName).FullName) { }

    /// <summary>
    /// The base constructor needs a World in the new folder, so the folder is created first and
    /// passed through this second constructor.
    /// </summary>
    private UpdateTest(string home)
        : base(MakeWorld(home))
    {
        ClientStart.Prepare(World);
        Home = home;
        Server = new(Path.Combine(home, "server"));
        World.Device.Cores = 8;
        ResourceUpdater.MaxDownloadCount = 10;
        AppFacade.Instance.AddManager<ResourceUpdater>();
        Launcher = AppFacade.Instance.AddManager<LauncherManager>();
        Launcher.onUpdateState += (state, text) =>
        {
            states.Add(state);
            texts.Add(text);
        };
        Configure("""{ "code": 200, "enableUpdate": true, "extraInfo": "", "fileServerUrl": "FILES" }""");
        AppData.DoInit($"requestChannelAPIUrl: true\nchannelAPIUrls: [{Server.ConfigurationUrl}]");
    }

    protected string Home { get; }
    protected WebServer Server { get; }
    protected LauncherManager Launcher { get; }
    protected static ResourceUpdater Updater => ResourceUpdater.Instance;
    protected string Fetched => World.Paths.PersistentData;

    public override void Dispose()
    {
        Server.Dispose();
        AppData.DoInit("");
        base.Dispose();
        Const.serverConfig = [];
        Const.CheckServerGroup = "";
        Const.EnableGotoUpdate = Const.AutoDownloadUpdatezip = Const.EnableChangeLogin = false;
        Directory.Delete(Home, recursive: true);
    }

    protected void Configure(string json) => Server.Configuration = json.Replace("FILES", Server.FilesUrl);

    /// <summary>
    /// Writes files and their build description into a folder, such as the program's or the server's.
    /// </summary>
    protected void Describe(
        string where,
        int day,
        Dictionary<string, string> files,
        string version = "1.0",
        params (string, object)[] more
    )
    {
        string root = Path.Combine(Home, where);
        Directory.CreateDirectory(Path.Combine(root, "android"));
        foreach ((string name, string content) in files)
            Write(Path.Combine(root, name), content);
        // Describes what lies in the folder by now, with files from earlier calls, so it has to
        // follow the writing.
        new BuildDescription(root).Write(version, version + ".0", built.AddDays(day), more);
    }

    protected static void Write(string path, string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, content);
    }

    /// <summary>Starts the game and waits until its update has reached a state.</summary>
    protected void Launch(UpdateState end = UpdateState.Completed)
    {
        // A Completed from an earlier start would end the wait at once. The texts aren't cleared
        // and keep adding up.
        states.Clear();
        Wait(Updater.InitAsync());
        _ = Launcher.FetchServerConfigAsync();
        WaitUntil(() => states.Contains(end));
    }

    /// <summary>Starts the game without asking a server for updates.</summary>
    protected void Start()
    {
        Wait(Updater.InitAsync());
        Updater.UseNewestPacks();
    }

    protected void Wait(Task task)
    {
        WaitUntil(() => task.IsCompleted);
        // The task is finished, so this doesn't block, but it throws the task's own exception if
        // it failed.
        task.GetAwaiter().GetResult();
    }

    protected string Read(string place) => File.ReadAllText(Path.Combine(Fetched, place));

    internal static World MakeWorld(string home) =>
        new() { Paths = new(Path.Combine(home, "program"), Path.Combine(home, "personal")) };
}
