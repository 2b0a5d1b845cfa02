using Engine;

// Where things lie while the game is being made: the client is a folder of its project, and its data a folder of the client.
public static partial class FilePathUtil
{
    public static string ProjectRootPath => Path.GetFullPath(Path.Combine(DataPath, "../../"));
    public static string ClientRootPath => Path.GetFullPath(Path.Combine(DataPath, "../"));
    public static string LuaPath => Path.Combine(DataPath, "Lua");
    private static string DataPath => Path.TrimEndingDirectorySeparator(World.Current.Paths.Program);
}
