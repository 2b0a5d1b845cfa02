/*
 * Runs the real program with its output sent to a full device and expects a normal end without
 * errors.
 */
using System.Diagnostics;

public class ConsoleLogTests
{
    [Fact]
    public void The_game_goes_on_when_its_log_cannot_be_written()
    {
        if (!OperatingSystem.IsLinux())
            return; // Only Linux has a file that behaves like one on a full disk.
        DirectoryInfo home = Directory.CreateTempSubdirectory("full");
        string program = typeof(Desktop.GameWindow).Assembly.Location;
        // The shell is needed for the redirection; exec then puts dotnet in its place, so the exit
        // code is the game's own.
        var start = new ProcessStartInfo("sh", ["-c", "exec dotnet \"$0\" --headless --frames 2 > /dev/full", program])
        {
            RedirectStandardError = true,
        };
        start.Environment["XDG_DATA_HOME"] = home.FullName;
        using Process game = Process.Start(start)!;
        string errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        home.Delete(recursive: true);
        Assert.Equal((0, ""), (game.ExitCode, errors));
    }
}
