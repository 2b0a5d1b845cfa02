using System.Diagnostics;

public class NoWindowTests
{
    [WindowFact]
    public void A_driver_that_is_too_old_gives_a_message_and_a_clean_end()
    {
        if (!OperatingSystem.IsLinux())
            return; // Only Mesa can be told to report an old version.
        DirectoryInfo home = Directory.CreateTempSubdirectory("old");
        var start = new ProcessStartInfo("dotnet", [typeof(Desktop.GameWindow).Assembly.Location, "--frames", "1"])
        {
            RedirectStandardError = true,
            Environment =
            {
                ["LIBGL_ALWAYS_SOFTWARE"] = "1",
                ["MESA_GL_VERSION_OVERRIDE"] = "2.1",
                ["XDG_DATA_HOME"] = home.FullName,
            },
        };
        using Process game = Process.Start(start)!;
        if (!game.WaitForExit(TimeSpan.FromMinutes(2)))
            game.Kill();
        string message = game.StandardError.ReadToEnd();
        home.Delete(recursive: true);
        Assert.Equal((3, true), (game.ExitCode, message.Contains("the graphics driver offers no OpenGL 3.3")));
    }
}
