// Searching folders.
public static partial class FilePathUtil
{
    private const string MetaExtension = ".meta";

    /// <inheritdoc cref="GetTotalFiles"/>
    public static string[] GetFileList(string path, string[]? fileFilter, string[]? dirFilter)
    {
        var files = new List<string>();
        GetTotalFiles(path, files, fileFilter, dirFilter);
        return [.. files];
    }

    /// <summary>Adds all files below a folder.</summary>
    /// <param name="fileFilter">Leaves out files whose path contains any of these.</param>
    /// <param name="dirFilter">Leaves out folders whose path contains any of these.</param>
    public static void GetTotalFiles(string path, List<string> list, string[]? fileFilter, string[]? dirFilter)
    {
        if (!Directory.Exists(path))
            return;
        list.AddRange(Directory.GetFiles(path).Where(file => CheckFilter(file, fileFilter)));
        foreach (string folder in Directory.GetDirectories(path).Where(folder => CheckFilter(folder, dirFilter)))
            GetTotalFiles(folder, list, fileFilter, dirFilter);
    }

    /// <summary>Whether a text contains none of the filter's items.</summary>
    public static bool CheckFilter(string text, string[]? filter) => filter?.Any(text.Contains) != true;

    /// <summary>Whether a file has one of these extensions, given without dots. Without a list, all do.</summary>
    public static bool CheckExtension(string[]? extensions, string path) =>
        extensions?.Contains(GetFileExtention(path)) != false;

    public static bool CheckList(IEnumerable<string> list, string path) => list.Contains(path);

    /// <summary>A file's extension without its dot.</summary>
    public static string GetFileExtention(string path) => Path.GetExtension(path).TrimStart('.');

    /// <summary>Adds all files and folders below a folder, with '/' between their names.</summary>
    public static void Recursive(string path, List<string> files, List<string> paths)
    {
        files.AddRange(
            Directory
                .GetFiles(path)
                .Where(static file => Path.GetExtension(file) != MetaExtension)
                .Select(static file => file.Replace('\\', '/'))
        );
        foreach (string folder in Directory.GetDirectories(path))
        {
            paths.Add(folder.Replace('\\', '/'));
            Recursive(folder, files, paths);
        }
    }

    /// <summary>Calls back for each file, those of a folder before those of its subfolders.</summary>
    public static void WalkDir(string dir, Action<string> action, string searchPattern)
    {
        foreach (string file in Directory.GetFiles(dir, searchPattern))
            action(file);
        foreach (string folder in Directory.GetDirectories(dir))
            WalkDir(folder, action, searchPattern);
    }

    /// <summary>The relative path from a folder to a path, escaped as in a URL.</summary>
    public static string GetRelatviePath(string parent, string absolute) =>
        UriOfFolder(parent).MakeRelativeUri(UriOfFolder(absolute)).ToString();

    public static string ReplaceDirSepChar(string text, char newChar) =>
        text.TrimStart(Path.DirectorySeparatorChar).Replace(Path.DirectorySeparatorChar, newChar).Replace('/', newChar);

    /// <summary>The relative path from one path to another, all written with backslashes.</summary>
    /// <exception cref="ArgumentException">The paths have no common base.</exception>
    public static string RelativePath(string absolutePath, string relativeTo)
    {
        string[] from = absolutePath.Split('\\');
        string[] to = relativeTo.Split('\\');
        int common = from.Zip(to).TakeWhile(static step => step.First == step.Second).Count();
        if (common == 0)
            throw new ArgumentException("Paths do not have a common base");
        IEnumerable<string> back = from.Skip(common).Where(static step => step != "").Select(static _ => "..");
        return string.Join('\\', back.Concat(to.Skip(common)));
    }

    private static Uri UriOfFolder(string path)
    {
        string uri = ResourcePathUtil.GetAbsoluteUri(path);
        return new(uri.EndsWith('/') ? uri : uri + '/');
    }
}
