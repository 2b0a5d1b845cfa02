using Engine;

// Where things lie while the game is being made: the client is a folder of its project, and its data a folder of the client.
public static partial class FilePathUtil
{
    public static string ProjectRootPath => Path.GetFullPath(Path.Combine(DataPath, "../../"));
    public static string ClientRootPath => Path.GetFullPath(Path.Combine(DataPath, "../"));
    public static string ProjectName => DataPath.Replace('\\', '/').Split('/')[^3];

    /// <summary>The drive that the project lies on.</summary>
    public static string ProjectDriver => Path.GetPathRoot(ProjectRootPath) ?? "";

    /// <summary>The branch that is being worked on.</summary>
    public static string GitBranch => File.ReadAllText(Path.Combine(ProjectRootPath, ".git/HEAD")).Split('/')[^1];
    public static string ServerRootPath => Path.Combine(ProjectRootPath, "server");
    public static string ToolsRootPath => Path.Combine(ProjectRootPath, "tools");
    public static string SharedPath => Path.Combine(ProjectRootPath, "shared");
    public static string LuaPath => Path.Combine(DataPath, "Lua");
    public static string ScenePath => Path.Combine(DataPath, "Builds/Scene");

    private static string DataPath => Path.TrimEndingDirectorySeparator(World.Current.Paths.Program);
}
