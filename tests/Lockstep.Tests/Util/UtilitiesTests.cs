/*
 * Checks separate helpers: searches by reflection, hashes, MD5 sums, walking through files and
 * running a shell script. The nested types serve as search targets, with ReflectionSearchIgnore
 * marking what some searches must skip. Tests that need files make their own temporary folder, so
 * they don't disturb each other.
 */
using Lockstep.Math;
using Lockstep.Util;

public class UtilitiesTests : WorldTest
{
    private abstract class Shape;

    private class Round : Shape;

    [ReflectionSearchIgnore]
    private class Hidden : Shape;

    private class Drawing
    {
        public Shape exact = new Round();
        private readonly Round derived = new();

        [ReflectionSearchIgnore]
        public Round ignored = new();

        public override string ToString() => $"{exact} {derived}";
    }

    [Fact]
    public void Finds_types_and_fields_by_kind()
    {
        // The searches differ in what they keep: GetSubTypes leaves out the abstract base and the
        // marked type, while GetInterfaces gives both.
        Assert.Equal([typeof(Round)], ReflectionUtility.GetSubTypes(typeof(Shape)));
        Assert.Equal([typeof(Shape), typeof(Round), typeof(Hidden)], ReflectionUtility.GetInterfaces(typeof(Shape)));
        Assert.Equal([typeof(Hidden)], ReflectionUtility.GetAttriTypes(typeof(ReflectionSearchIgnoreAttribute), false));
        Assert.Equal(
            ["exact", "derived"],
            ReflectionUtility.GetFieldsOfType(typeof(Drawing), typeof(Shape)).Select(field => field.Name)
        );
    }

    [Fact]
    public void Hashes_are_the_same_on_every_client()
    {
        int unused = 0;
        // The expected numbers are fixed because clients compare hashes. For a long the upper 32
        // bits drop out here, and a text is folded as hash * 31 + character, so "ab" gives 97 * 31
        // + 98 = 3105.
        Assert.Equal(9973, LFloat.FromRaw(-1).GetHash(ref unused));
        Assert.Equal(53, new LVector2(true, 0, 1).GetHash(ref unused));
        Assert.Equal(5, ((1L << 32) + 5).GetHash(ref unused));
        Assert.Equal('a' * 31 + 'b', "ab".GetHash(ref unused));
    }

    [Fact]
    public void Digests_the_wide_form_of_a_text()
    {
        Assert.Equal("D41D8CD98F00B204E9800998ECF8427E", Utils.GetMd5Sum(""));
        // The text is digested as UTF-16, two bytes for "a", so a change to UTF-8 would give
        // another sum.
        Assert.Equal("4144E195F46DE78A3623DA7364D04F11", Utils.GetMd5Sum("a"));
    }

    /// <summary>
    /// Endings are separated by a bar and ignore case. "*.*" also takes "d", which has no dot, and
    /// null takes every file. Inner folders are searched too.
    /// </summary>
    [Theory]
    [InlineData("*.txt", "a.TXT b.txt")]
    [InlineData("*.json|*.txt", "a.TXT b.txt c.json")]
    [InlineData("*.*", "a.TXT b.txt c.json d")]
    [InlineData(null, "a.TXT b.txt c.json d")]
    public void Walks_the_files_with_an_ending(string? endings, string expected)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "inner"));
        foreach (string name in (string[])["a.TXT", "c.json", "d", "inner/b.txt"])
            File.WriteAllText(Path.Combine(folder, name), "");

        var found = new List<string>();
        PathUtil.Walk(folder, endings, file => found.Add(Path.GetFileName(file)));
        // Sorted because the order in which a file system lists its files isn't fixed.
        Assert.Equal(expected, string.Join(' ', found.Order(StringComparer.Ordinal)));

        // A path that is itself a file is handed over directly.
        found.Clear();
        PathUtil.Walk(Path.Combine(folder, "a.TXT"), endings, found.Add);
        Assert.Single(found);
    }

    [ShellFact]
    public void Runs_a_shell_script_and_logs_its_output()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        // Printing the name of the working directory proves that the script runs inside the
        // folder, not just that it was found there.
        File.WriteAllText(Path.Combine(folder, "hello.sh"), "echo hello from $(basename \"$PWD\")");
        Utils.ExecuteCmd("hello.sh", folder);
        Assert.Equal($"hello from {Path.GetFileName(folder)}\n", Logged[^1].Text);
    }
}

/// <summary>
/// Marks a test that needs bash. The check runs when the attribute is created, and a Skip of null
/// means that the test is run.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ShellFactAttribute : FactAttribute
{
    public ShellFactAttribute() =>
        Skip = File.Exists("/bin/bash") && !OperatingSystem.IsWindows() ? null : "there is no bash";
}
