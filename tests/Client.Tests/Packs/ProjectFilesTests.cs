/*
 * Checks what can be learnt from a source project around the game: its name, its git branch, its
 * configuration and the paths of its sources. Each test builds a temporary project, puts the
 * world's program folder at client/data in it, and adds the files it needs.
 */
using Engine;
using KvPackSystem;

/// <summary>The name, branch and files of the game's source project, for authoring tools.</summary>
public class ProjectFilesTests : WorldTest
{
    private readonly string project;

    /// <summary>
    /// The folder is made here and passed on, because both the base constructor and the field need
    /// the same path.
    /// </summary>
    public ProjectFilesTests()
        : this(Directory.CreateTempSubdirectory("project").FullName) { }

    private ProjectFilesTests(string project)
        : base(new World { Paths = new(Path.Combine(project, "client", "data"), Path.Combine(project, "personal")) }) =>
        this.project = project;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(project, recursive: true);
    }

    private void Add(string path, string text)
    {
        string file = Path.Combine(project, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [Fact]
    public void The_branch_has_its_whole_name()
    {
        // Without a .git folder the branch is empty, and no exception is thrown.
        Assert.Equal("", FilePathUtil.GitBranch);
        Add(".git/HEAD", "ref: refs/heads/fix/long-night\n");
        // The branch keeps its own slash, so cutting at the last one would wrongly give
        // "long-night". The line break at the end is dropped.
        Assert.Equal("fix/long-night", FilePathUtil.GitBranch);
        Assert.Equal(Path.GetFileName(project), FilePathUtil.ProjectName);
    }

    /// <summary>
    /// Dots in the name stand for folders, so "waves.night" is waves/night.csv. The extension in
    /// the fourth case would climb from Config through GameResource to client/secret.txt, which
    /// exists, so an empty answer shows a refusal and no mere lack of the file.
    /// </summary>
    [Theory]
    [InlineData("waves.night", "csv", "table")]
    [InlineData("waves.noon", "csv", "")]
    [InlineData("", "csv", "")]
    [InlineData("waves", "x/../../../secret.txt", "")]
    [InlineData("/../../secret", "txt", "")]
    public void Only_configuration_is_read_out_of_the_project(string name, string extension, string expected)
    {
        Add("client/GameResource/Config/waves/night.csv", "table");
        Add("client/secret.txt", "secret");
        Assert.Equal(expected, ConfigLoader.LoadEditorMode(name, extension));
    }

    [Fact]
    public void A_source_is_found_by_its_folder_or_by_what_an_editor_noted()
    {
        ResourcePathUtil.Init(
            new()
            {
                configs =
                [
                    new() { resType = ResourceType.UI, path = "ui" },
                    new() { resType = ResourceType.Effect, searchOption = SearchOption.AllDirectories },
                ],
            }
        );
        ResourcePathUtil.resName2Path["Spark"] = "effect/fire/Spark.template.json";
        // Menu follows from the folder of its type, and Spark from the noted path. Frost has
        // neither and is logged, while a type without settings gives an empty path and no entry.
        Assert.Equal(
            (Path.Combine("ui", "Menu.template.json"), "effect/fire/Spark.template.json", "", ""),
            (Find("Menu", ResourceType.UI), Find("Spark"), Find("Frost"), Find("Menu", ResourceType.Scene))
        );
        Assert.Equal("no res name: Frost type Effect", Assert.Single(Logged).Text);
    }

    private static string Find(string name, ResourceType type = ResourceType.Effect) =>
        ResourcePathUtil.GetEditorModePath(new(name, type));
}
