using Engine;

// Paths inside the project, for tools: the client is a folder of the project, and its data a folder of the client. An
// installed game has no project around it.
public static partial class FilePathUtil
{
    private const string BranchMark = "ref: refs/heads/";

    public static string ProjectRootPath => Path.GetFullPath(Path.Combine(DataPath, "../../"));
    public static string ClientRootPath => Path.GetFullPath(Path.Combine(DataPath, "../"));

    /// <summary>The name of the project's folder; empty if the path is too short to contain it.</summary>
    public static string ProjectName => DataPath.Replace('\\', '/').Split('/').ElementAtOrDefault(^3) ?? "";

    /// <summary>The drive that the project lies on.</summary>
    public static string ProjectDriver => Path.GetPathRoot(ProjectRootPath) ?? "";

    /// <summary>The branch that is being worked on, or the commit where there is none; empty without a repository.</summary>
    public static string GitBranch
    {
        get
        {
            string head = Path.Combine(ProjectRootPath, ".git/HEAD");
            return File.Exists(head) ? File.ReadAllText(head).Trim().Replace(BranchMark, "") : "";
        }
    }

    public static string ServerRootPath => Path.Combine(ProjectRootPath, "server");
    public static string ToolsRootPath => Path.Combine(ProjectRootPath, "tools");
    public static string SharedPath => Path.Combine(ProjectRootPath, "shared");
    public static string LuaPath => Path.Combine(DataPath, "Lua");
    public static string ScenePath => Path.Combine(DataPath, "Builds/Scene");

    private static string DataPath => Path.TrimEndingDirectorySeparator(World.Current.Paths.Program);
}
