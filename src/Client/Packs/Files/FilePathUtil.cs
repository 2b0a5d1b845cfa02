using System.IO.Enumeration;
using System.Security.Cryptography;

/// <summary>Thread-safe helpers for files and folders.</summary>
public static partial class FilePathUtil
{
    public static string CombinePath(params string[] parts) => Path.Combine(parts);

    /// <summary>The full path of an untrusted name below a folder; null if it leads out of the folder.</summary>
    public static string? FindInside(string folder, string name)
    {
        // Merely resolving the path of a network share can make Windows connect to it.
        if (name.Contains('\0') || IsOnNetwork(name) && !IsOnNetwork(folder))
            return null;
        string root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        string path = Path.Combine(root, name);
        if (path.StartsWith(root, StringComparison.Ordinal))
            path = root + path[root.Length..].Replace('\\', '/'); // On Linux the root itself may have a '\' in its name.
        path = Path.GetFullPath(path);
        return path.StartsWith(root, StringComparison.Ordinal) && path.Length > root.Length ? path : null;
    }

    /// <summary>Creates a folder unless it exists.</summary>
    public static void CheckFolder(string path) => Directory.CreateDirectory(path);

    /// <summary>Deletes a file, if it exists, even a read-only one.</summary>
    public static void DeleteFile(string path)
    {
        if (!File.Exists(path))
            return;
        Unlock(path);
        File.Delete(path);
    }

    /// <summary>Overwrites an existing file, even a read-only one. Does nothing if the source doesn't exist.</summary>
    public static void MoveFile(string source, string destination)
    {
        if (!File.Exists(source))
            return;
        CheckFolderOf(destination);
        if (File.Exists(destination))
            Unlock(destination);
        File.Move(source, destination, overwrite: true);
    }

    /// <summary>False if the source doesn't exist, which is logged.</summary>
    public static bool CopyFile(string source, string destination, bool overwrite)
    {
        if (!File.Exists(source))
        {
            Engine.Log.Warning($"FilePathUtil.CopyFile srcFile:{source} not exists");
            return false;
        }
        CheckFolderOf(destination);
        File.Copy(source, destination, overwrite);
        return true;
    }

    /// <summary>Deletes read-only files as well.</summary>
    public static void DeleteDirectory(string path)
    {
        if (!Directory.Exists(path))
            return;
        // Links aren't followed, since their targets don't belong to the folder.
        var options = new EnumerationOptions
        {
            RecurseSubdirectories = true,
            AttributesToSkip = FileAttributes.ReparsePoint,
        };
        foreach (string file in Directory.EnumerateFiles(path, "*", options))
            Unlock(file);
        Directory.Delete(path, recursive: true);
    }

    /// <inheritdoc cref="ClearDirectory(string, IReadOnlyCollection{string})"/>
    public static void ClearDirectory(string path) => ClearDirectory(path, []);

    /// <summary>Empties a folder, except for some files right in it. Deletes read-only files as well.</summary>
    /// <param name="excluded">Their names, in which * stands for any letters.</param>
    public static void ClearDirectory(string path, IReadOnlyCollection<string> excluded)
    {
        if (!Directory.Exists(path))
            return;
        foreach (string file in Directory.GetFiles(path))
        {
            if (!excluded.Any(name => FileSystemName.MatchesSimpleExpression(name, Path.GetFileName(file), false)))
                DeleteFile(file);
        }
        foreach (string folder in Directory.GetDirectories(path))
            DeleteDirectory(folder);
    }

    /// <exception cref="DirectoryNotFoundException">There is no source.</exception>
    public static void CopyDirectory(string source, string destination, bool copySubDirs, bool overwrite)
    {
        if (!Directory.Exists(source))
            throw new DirectoryNotFoundException("Source directory does not exist or could not be found: " + source);
        CheckFolder(destination);
        foreach (string file in Directory.GetFiles(source))
            File.Copy(file, Path.Combine(destination, Path.GetFileName(file)), overwrite);
        foreach (string folder in copySubDirs ? Directory.GetDirectories(source) : [])
            CopyDirectory(folder, Path.Combine(destination, Path.GetFileName(folder)), copySubDirs, overwrite);
    }

    public static void CopyDirectory(string source, string destination) =>
        CopyDirectory(source, destination, dirFilter: null, containMetaFile: false);

    /// <summary>Copies all files below a folder, over those that are there.</summary>
    /// <param name="dirFilter">Leaves out paths that contain any of these.</param>
    /// <param name="containMetaFile">Takes the editor's ".meta" files along.</param>
    public static void CopyDirectory(string source, string destination, string[]? dirFilter, bool containMetaFile)
    {
        foreach (string file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            if (CheckFilter(file, dirFilter) && (containMetaFile || !file.Contains(MetaExtension)))
                CopyFile(file, Path.Combine(destination, Path.GetRelativePath(source, file)), overwrite: true);
        }
    }

    /// <summary>The MD5 hash in lower-case hexadecimal digits; empty if the file doesn't exist.</summary>
    public static string GetFileMD5(string path)
    {
        if (!File.Exists(path))
            return "";
        using FileStream file = File.OpenRead(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    /// <inheritdoc cref="GetFileMD5"/>
    public static string MD5File(string path) => GetFileMD5(path);

    public static long GetFileLen(string path) => new FileInfo(path).Length;

    /// <summary>When a file was made.</summary>
    public static DateTime GetFileTime(string path) => File.GetCreationTime(path);

    private static bool IsOnNetwork(string path) => path is ['/' or '\\', '/' or '\\', ..];

    /// <summary>Windows neither deletes nor replaces read-only files. Elsewhere their folder's rights count.</summary>
    private static void Unlock(string file)
    {
        if (OperatingSystem.IsWindows())
            File.SetAttributes(file, FileAttributes.Normal);
    }

    private static void CheckFolderOf(string file) => CheckFolder(Path.GetDirectoryName(Path.GetFullPath(file))!);
}
