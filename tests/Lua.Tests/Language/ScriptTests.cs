using System.Reflection;
using Lua;

/// <summary>Runs the tables of small chunks in Scripts/, each with what it must return.</summary>
public class ScriptTests
{
    internal static string Read(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!;
        return new StreamReader(stream).ReadToEnd();
    }

    [Theory]
    [InlineData("language")]
    [InlineData("strings")]
    [InlineData("tables")]
    [InlineData("errors")]
    [InlineData("library")]
    [InlineData("beyond")]
    [InlineData("patterns")]
    public void Scripts_give_what_they_must(string name)
    {
        var state = new LuaState();
        state.Run(Read("check"), "check.lua");
        state.Run(Read(name), name + ".lua");
        string failures = state.ToText(state.Call(state["failures"]));
        Assert.True(failures == "", failures);
    }

    /// <summary>Guards the tables themselves; "beyond" holds what lua5.1 doesn't do.</summary>
    [OracleTheory]
    [InlineData("language")]
    [InlineData("strings")]
    [InlineData("tables")]
    [InlineData("errors")]
    [InlineData("library")]
    public void The_reference_gives_the_same(string name) =>
        Assert.Equal("\n", Oracle.Run(Read("check") + Read(name) + "\nprint(failures())"));
}
