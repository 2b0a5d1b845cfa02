using System.Security.Cryptography;

/// <summary>Files and folders.</summary>
public static class FilePathUtil
{
    /// <summary>Makes a folder that isn't there.</summary>
    public static void CheckFolder(string path) => Directory.CreateDirectory(path);

    public static void ClearDirectory(string path) => ClearDirectory(path, []);

    /// <summary>Empties a folder, except for some files right in it.</summary>
    public static void ClearDirectory(string path, IReadOnlyCollection<string> excluded)
    {
        if (!Directory.Exists(path))
            return;
        foreach (string file in Directory.GetFiles(path))
        {
            if (!excluded.Contains(Path.GetFileName(file)))
                File.Delete(file);
        }
        foreach (string folder in Directory.GetDirectories(path))
            Directory.Delete(folder, recursive: true);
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

    /// <summary>In lower-case hexadecimal digits; empty for a file that isn't there.</summary>
    public static string GetFileMD5(string path)
    {
        if (!File.Exists(path))
            return "";
        using FileStream file = File.OpenRead(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }
}
