/*
 * Runs script snippets in a world built inside a fresh temporary folder and checks which files
 * they can write, ask about or open. The private constructor puts an arena.ab among the content
 * and a letter.txt at the top of the folder, which scripts must not touch. Each test then goes
 * through a script call or a client class and looks at the answer or at the disk. Dispose deletes
 * the folder once the base class is done with it.
 */
using Engine;
using KvPackSystem;

/// <summary>Scripts are downloaded code, so they must have no access to the player's other files.</summary>
public class ScriptFilesTests : ScriptTest
{
    private readonly string home;

    public ScriptFilesTests()
        : this(Directory.CreateTempSubdirectory("scripts").FullName) { }

    /// <summary>
    /// The world is made from the folder before this body runs, so the public constructor has to
    /// create the folder first and pass it on.
    /// </summary>
    private ScriptFilesTests(string home)
        : base(UpdateTest.MakeWorld(home))
    {
        this.home = home;
        Directory.CreateDirectory(World.Paths.Content);
        File.WriteAllText(Path.Combine(World.Paths.Content, "arena.ab"), "");
        File.WriteAllText(Path.Combine(home, "letter.txt"), "dear");
    }

    public override void Dispose()
    {
        // The base class goes first, so that its own clean-up still finds the folder.
        base.Dispose();
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public void Scripts_keep_files_among_the_games_data()
    {
        // The doubled backslash leaves \0 for the script to turn into a zero character, and the
        // text must not end there. Nothing here creates the folder "notes" beforehand.
        Run("UILuaHelper.SaveLuaStringToFile('notes/a.txt', 'one\\0two')");
        string path = Path.Combine(World.Paths.PersistentData, "notes/a.txt");
        Assert.Equal("one\0two", File.ReadAllText(path));
        Run($"UILuaHelper.SaveLuaStringToFile('{InScripts(path)}', 'three')");
        Assert.Equal("three", File.ReadAllText(path));
    }

    [Theory]
    [InlineData("HOME/letter.txt")]
    [InlineData("../../letter.txt")]
    [InlineData("notes/../../preferences.json")]
    [InlineData("version.xml")]
    [InlineData("./Version.XML")]
    [InlineData("version.xml::$DATA")]
    [InlineData("filelist.txt")]
    [InlineData("android/ui/arena.ab")]
    [InlineData("patch/version.xml")]
    [InlineData("tmp/android/ui/arena.ab")]
    [InlineData("tmp.txt")]
    [InlineData("")]
    [InlineData("a\\0b")]
    public void Scripts_write_nothing_else(string path)
    {
        // Only names are compared, so the content of letter.txt is checked separately.
        string[] before = FindFiles();
        ErrorOf($"UILuaHelper.SaveLuaStringToFile('{path.Replace("HOME", HomeInScripts)}', 'mine')");
        Assert.Equal(before, FindFiles());
        Assert.Equal("dear", File.ReadAllText(Path.Combine(home, "letter.txt")));
    }

    /// <summary>
    /// HOME is replaced at run time, because attributes take only constants. HOME/letter.txt does
    /// exist, so its false is due to the place and not to a missing file.
    /// </summary>
    [Theory]
    [InlineData("android/arena.ab", true)]
    [InlineData("HOME/program/android/arena.ab", true)]
    [InlineData("HOME/letter.txt", false)]
    [InlineData("../letter.txt", false)]
    [InlineData("/etc/passwd", false)]
    public void Scripts_ask_about_the_games_files_only(string path, bool isKnown) =>
        Assert.Equal(isKnown, Get<bool>($"UILuaHelper.CheckFileExists('{path.Replace("HOME", HomeInScripts)}')"));

    /// <summary>
    /// The type becomes the extension with its case kept. An empty type or one that holds a path
    /// gives jpg instead.
    /// </summary>
    [Theory]
    [InlineData("PNG", "ScreenShot.PNG")]
    [InlineData("tga", "ScreenShot.tga")]
    [InlineData("exr", "ScreenShot.exr")]
    [InlineData("", "ScreenShot.jpg")]
    [InlineData("/../../../letter.txt", "ScreenShot.jpg")]
    public void Photos_stay_where_they_belong(string type, string name)
    {
        Camera camera = new SceneObject("Eye").AddComponent<Camera>();
        // Gives blank pixels of four bytes each, so the picture needs no real rendering.
        World.Graphics.Reader = static target => new byte[target!.Width * target.Height * 4];
        string path = UILuaHelper.BuildScreenShotImagePath(camera, 64, type)!;
        Assert.Equal(Path.Combine(World.Paths.PersistentData, name), path);
        Assert.True(File.Exists(path));
    }

    [Fact]
    public void Scripts_use_the_games_preferences_and_no_others()
    {
        Run("GameSettings.Store:SetText('colour', 'red')");
        Assert.Equal("red", World.Preferences.GetText("colour"));
        ErrorOf($"Engine.Preferences('{HomeInScripts}/letter.txt')");
        Assert.True(File.Exists(Path.Combine(home, "letter.txt")));
    }

    [Fact]
    public void Scripts_do_not_say_which_files_an_update_replaces() =>
        ErrorOf($"Const.VersionFilelistFile = '{HomeInScripts}/letter.txt'");

    [Fact]
    public void Packs_from_elsewhere_are_not_opened()
    {
        AppFacade.Instance.AddManager<ResourceManager>();
        string elsewhere = Path.Combine(home, "other.ab");
        // Pack writes this one itself, so its place is what keeps it closed. Loading still has to
        // finish, with no pack in the request.
        Pack.Write(elsewhere, "", []);
        var resource = new Resource("other", ResourceType.UI);
        resource.LoadBundle(elsewhere);
        WaitUntil(resource.IsDone);
        Assert.Null(resource.abRequest!.Pack);
    }

    private string HomeInScripts => InScripts(home);

    /// <summary>
    /// Sorted, because GetFiles promises no order and the lists are compared item by item.
    /// </summary>
    private string[] FindFiles() => [.. Directory.GetFiles(home, "*", SearchOption.AllDirectories).Order()];

    /// <summary>A backslash would start an escape sequence in a script's string.</summary>
    private static string InScripts(string path) => path.Replace('\\', '/');
}
