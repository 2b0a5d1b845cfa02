/*
 * Runs the game from its command line to an exit code. It parses the options, builds the world,
 * loads a scene or joins a shared room, steps frames until the loop ends and may then save a
 * screenshot. Order matters: the console is joined before the first output, and the display is
 * checked before the world is built. A headless run takes the same path with a null window, so Run
 * steps the world itself.
 */
using System.Diagnostics;
using System.Text;
using Desktop;
using Engine;

const int Done = 0;
const int WrongWords = 2;
const int WrongScene = 4;
const int NoScreenshot = 5;

StartConsole.Join();
Console.OutputEncoding = new UTF8Encoding(false); // Some systems' encodings lack letters that the game uses.
CommandLine? options = CommandLine.Parse(args, out string problem);
if (options == null)
{
    StartConsole.Complain($"{problem}\n{CommandLine.Help}");
    return WrongWords;
}
if (options.WantsHelp)
{
    Console.WriteLine($"{CommandLine.Help}\n\n{CommandLine.Scenes}");
    return Done;
}
if (!options.IsHeadless && Display.FindProblem() is { } reason)
{
    return NoWindow.Tell(reason);
}

EarlyCompiler.Begin();
Log.Written += ConsoleLog.Write;
using var troubles = new Troubles();
using var world = new World
{
    Preferences = new(GamePaths.Usual.Preferences),
    CrashReports = new CrashFile(GamePaths.Usual.CrashFile),
    Native = new LocalDevice(),
};
if (options.Update != null)
    AppData.otherServer = $"http://{options.Update}/api/gameChannel/";
if (InstalledFiles.FindDamaged(world.Paths.Program) is { Length: > 0 } damaged)
    Log.Exception(new InvalidDataException(string.Join(", ", damaged)), "Missing or damaged");
string scene = options.Scene ?? (options.Relay == null ? ClientStart.FirstScene : "");
ClientStart.Prepare(world, scene);
Demos.AddTo(world);
ClientStart.OpenPacks(world);
ClientStart.ApplySettings(world);
// Only a scene named on the command line is checked here; the default one goes straight to
// loading.
if (options.Scene != null && !world.Assets.SceneNames.Contains(options.Scene))
{
    StartConsole.Complain(
        $"There is no scene \"{options.Scene}\". Scenes: {string.Join(", ", world.Assets.SceneNames)}"
    );
    return WrongScene;
}
if (options.Size is { } size)
    world.Screen.FitInto(size.Width, size.Height); // Panels fit themselves to it before there is a window.
// Stays false if loading throws a DataException. With a window the run then still goes on, and the
// failure shows in the exit code at its end.
bool isLoaded = false;
try
{
    if (options.Relay != null)
        SharedKickRoom.Open(world, options.Relay);
    else
        world.LoadScene(scene);
    isLoaded = true;
}
catch (DataException exception)
{
    Log.Exception(exception, "The game can't start");
    if (options.IsHeadless)
        return WrongScene;
}
try
{
    using GameWindow? window = options.IsHeadless ? null : OpenWindow(world, options);
    if (window != null)
        troubles.TellIn(world);
    Run(world, window, options.Frames);
    if (options.Screenshot != null)
        window?.SaveScreenshot(options.Screenshot);
    return isLoaded ? Done : WrongScene;
}
catch (IOException exception) when (options.Screenshot != null)
{
    StartConsole.Complain($"The screenshot can't be written: {exception.Message}");
    return NoScreenshot;
}

static GameWindow OpenWindow(World world, CommandLine options)
{
    (int width, int height) = options.Size ?? (world.Screen.Width, world.Screen.Height);
    // A run with a frame count skips WindowPlace, so its window keeps the given size whatever the
    // monitor.
    if (options.Frames != null)
        return new(world, width, height);
    // Without a requested size the window starts hidden, so that WindowPlace can size and centre
    // it before the player sees it.
    bool isFree = options.Size == null;
    var window = new GameWindow(world, width, height, isHidden: isFree, framesPerSecond: world.Screen.FrameRate);
    if (isFree)
        WindowPlace.Show();
    return window;
}

// A run with a fixed number of frames must be the same on every machine, so it uses no real time.
static void Run(World world, GameWindow? window, int? frames)
{
    world.Clock.IsMeasured = frames == null;
    long last = Stopwatch.GetTimestamp();
    // With null frames the first comparison is always true, so there is no limit; with 0 the body
    // never runs. The last test also holds for a null window.
    for (int frame = 0; frame != frames && !world.IsQuitting && window is not { IsClosing: true }; frame++)
    {
        long now = Stopwatch.GetTimestamp();
        float seconds = frames != null ? 1f / 60f : (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        if (window != null)
            window.Step(seconds);
        else
            world.Step(seconds);
        // Without a window or a frame count this loop has no other wait of its own. The integer
        // division gives 16 ms.
        if (window == null && frames == null)
            Thread.Sleep(1000 / 60);
    }
}
