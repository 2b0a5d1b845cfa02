using System.Diagnostics;
using System.Text;

/// <summary>
/// Debian's lua5.1, the reference for our interpreter. Tests that need it are skipped if it is missing.
/// </summary>
internal static class Oracle
{
    public static readonly string? Program = new[] { "/usr/bin/lua5.1", "/usr/local/bin/lua5.1" }.FirstOrDefault(
        File.Exists
    );

    /// <summary>Runs a script and gives what it prints, errors included.</summary>
    public static string Run(string script)
    {
        string file = Path.Combine(Path.GetTempPath(), $"oracle-{Environment.ProcessId}.lua");
        File.WriteAllText(file, script);
        try
        {
            var start = new ProcessStartInfo(Program!, file)
            {
                RedirectStandardOutput = true,
                StandardOutputEncoding = Encoding.Latin1,
                WorkingDirectory = Path.GetTempPath(),
            };
            using var process = Process.Start(start)!;
            string output = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            return output;
        }
        finally
        {
            File.Delete(file);
        }
    }

    /// <summary>Does the same with our own interpreter.</summary>
    public static string RunOurs(string script)
    {
        var output = new StringBuilder();
        var state = new Lua.LuaState { Output = line => output.Append(line).Append('\n') };
        state.Run(script, "=script");
        return Encoding.Latin1.GetString(Encoding.UTF8.GetBytes(output.ToString()));
    }
}

[AttributeUsage(AttributeTargets.Method)]
internal sealed class OracleFactAttribute : FactAttribute
{
    public OracleFactAttribute() => Skip = Oracle.Program == null ? "lua5.1 isn't installed" : null;
}

[AttributeUsage(AttributeTargets.Method)]
internal sealed class OracleTheoryAttribute : TheoryAttribute
{
    public OracleTheoryAttribute() => Skip = Oracle.Program == null ? "lua5.1 isn't installed" : null;
}
