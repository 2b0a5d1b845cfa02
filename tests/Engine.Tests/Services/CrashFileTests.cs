/*
 * Checks which log entries a CrashFile keeps: errors between Start and Dispose, the first ones up
 * to a limit, and no warnings.
 */
using Engine;

/// <summary>The file in which a run keeps its errors.</summary>
public class CrashFileTests
{
    [Fact]
    public void Errors_are_kept_from_the_start_on_but_not_without_end()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        // The folder "game" doesn't exist yet, so the path also checks that it gets made.
        string path = Path.Combine(folder, "game", "errors.txt");
        using (var reports = new CrashFile(path))
        {
            Log.Error("too early");
            reports.Start("game", "N1", "1.0.0");
            Log.Warning("harmless");
            for (int i = 0; i < 1000; i++)
                Log.Error($"error {i}");
        }
        Log.Error("too late");
        string text = File.ReadAllText(path);
        Assert.Contains("game N1 1.0.0", text);
        Assert.Contains("error 0", text);
        // This one word covers both the error before Start and the one after Dispose.
        Assert.DoesNotContain("too", text);
        Assert.DoesNotContain("harmless", text);
        Assert.DoesNotContain("error 999", text);
        Directory.Delete(folder, recursive: true);
    }
}
