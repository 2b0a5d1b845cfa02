/*
 * Starts the real program as a process of its own under conditions that could stop it from opening
 * a window, and checks the exit code and the error output. Start does the running for all three
 * tests; a failure that is explained to the player ends with code 3.
 */
using System.Diagnostics;

public class NoWindowTests
{
    [WindowFact]
    public void A_driver_that_is_too_old_gives_a_message_and_a_clean_end()
    {
        if (!OperatingSystem.IsLinux())
            return; // Only Mesa can be told to report an old version.
        (int exitCode, string message) = Start(
            typeof(Desktop.GameWindow).Assembly.Location,
            ("LIBGL_ALWAYS_SOFTWARE", "1"),
            ("MESA_GL_VERSION_OVERRIDE", "2.1")
        );
        Assert.Equal((3, true), (exitCode, message.Contains("the graphics driver offers no OpenGL 3.3")));
    }

    [Fact]
    public void Who_unpacks_the_program_alone_hears_what_is_missing()
    {
        string program = typeof(Desktop.GameWindow).Assembly.Location;
        DirectoryInfo place = Directory.CreateTempSubdirectory("alone");
        // GetFiles doesn't enter subfolders, so libraries that lie there stay behind, as if only
        // the program had been unpacked.
        foreach (string file in Directory.GetFiles(Path.GetDirectoryName(program)!))
        {
            if (!file.EndsWith(".deps.json")) // It would name the missing library.
                File.Copy(file, Path.Combine(place.FullName, Path.GetFileName(file)));
        }
        (int exitCode, string message) = Start(Path.Combine(place.FullName, Path.GetFileName(program)));
        place.Delete(recursive: true);
        Assert.Equal((3, true), (exitCode, message.Contains("Unpack its whole folder")));
    }

    [WindowFact]
    public void A_screen_that_ends_with_its_last_program_waits_for_the_window()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // With -displayfd 1 the server chooses a free display and writes its number to the
        // standard output. With -terminate it ends when its last client leaves, so a program that
        // closed its only connection too early would lose the screen.
        var start = new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-terminate"]) { RedirectStandardOutput = true };
        using Process screen = Process.Start(start)!;
        // Also waits until the screen is ready, since the number is written only then.
        string number = screen.StandardOutput.ReadLine()!;
        (int exitCode, string message) = Start(typeof(Desktop.GameWindow).Assembly.Location, ("DISPLAY", $":{number}"));
        screen.Kill();
        Assert.Equal((0, ""), (exitCode, message));
    }

    /// <summary>
    /// Runs one frame with a temporary data folder, so the player's own data isn't touched. The
    /// settings are added to the inherited environment.
    /// </summary>
    private static (int ExitCode, string Message) Start(string program, params (string Name, string Value)[] settings)
    {
        DirectoryInfo home = Directory.CreateTempSubdirectory("old");
        var start = new ProcessStartInfo("dotnet", [program, "--frames", "1"]) { RedirectStandardError = true };
        foreach ((string name, string value) in settings.Append(("XDG_DATA_HOME", home.FullName)))
            start.Environment[name] = value;
        using Process game = Process.Start(start)!;
        // A program that hangs is killed after two minutes, so that it can't hold up the other
        // tests.
        if (!game.WaitForExit(TimeSpan.FromMinutes(2)))
            game.Kill();
        string message = game.StandardError.ReadToEnd();
        home.Delete(recursive: true);
        return (game.ExitCode, message);
    }
}
