/*
 * Checks that a reloader names a script by its dotted module name once its write time has changed
 * since the reloader was made.
 */
using KvPackSystem;

public class LuaReloaderTests : PackWorldTest
{
    [Fact]
    public void Scripts_that_were_changed_are_named_once()
    {
        string folder = Path.Combine(World.Paths.Program, "Lua", "ui");
        string script = Path.Combine(folder, "login.lua");
        Directory.CreateDirectory(folder);
        File.WriteAllText(script, "");
        File.WriteAllText(Path.Combine(folder, "other.lua"), "");
        var reloader = new LuaReloader();
        // A minute ahead differs surely from the time noted before, however coarse the file
        // system's clock is.
        File.SetLastWriteTimeUtc(script, DateTime.UtcNow.AddMinutes(1));
        File.WriteAllText(Path.Combine(folder, "new.lua"), "");

        var changed = new List<string>();
        reloader.DoHotfixModules(changed.Add);
        // The second call must add nothing, as the first has taken note of the new time.
        reloader.DoHotfixModules(changed.Add);
        Assert.Equal(["ui.login"], changed);
        Assert.Contains(Logged, entry => entry.Text.StartsWith("File path incorrected:"));
    }
}
