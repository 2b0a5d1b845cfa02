/*
 * Unpacks and creates zip archives with SharpZipLib. Reading steps through a ZipInputStream in the
 * archive's own order: UnZip hands the entries to Extract, while both Entry2Buffer overloads go
 * forward until they meet the one they want. ZipDirectory and ZipFile differ in the files and
 * entry names that they pass to Write. Failures accepted by IsUnreadable are logged and become
 * false or an empty array; other exceptions reach the caller.
 */
using Engine;
using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.Zip;

/// <summary>Zip archives, with or without a password.</summary>
public static class ZipHelper
{
    private const int ChunkSize = 2048;
    private const int BestCompression = 9;
    /// <summary>
    /// 64 MiB, or 67108864 bytes, for an entry held in memory; extraction to the disk doesn't use
    /// this limit.
    /// </summary>
    private const int LongestBuffer = 64 << 20;

    /// <summary>Extracts an archive into a folder, overwriting existing files.</summary>
    /// <param name="proc">The first element is increased by the number of bytes written.</param>
    /// <returns>False if the archive is missing or can't be read to its end; what was extracted stays.</returns>
    public static bool UnZip(string fileToUnZip, string zipedFolder, string? password, int[] proc)
    {
        if (!File.Exists(fileToUnZip))
            return false;
        try
        {
            Directory.CreateDirectory(zipedFolder);
            using ZipInputStream archive = Open(File.OpenRead(fileToUnZip), password);
            var chunk = new byte[ChunkSize];
            while (archive.GetNextEntry() is { } entry)
            {
                // Extract looks at the last character of the name, which an empty one doesn't
                // have.
                if (entry.Name != "")
                    Extract(archive, entry.Name, zipedFolder, chunk, proc);
            }
            // Also reached when Extract skipped entries whose names FindInside turned down.
            return true;
        }
        catch (Exception exception) when (IsUnreadable(exception))
        {
            Log.Error($"{fileToUnZip} can't be unpacked: {exception.Message}");
            return false;
        }
    }

    /// <summary>The content of one entry; empty if it can't be read, which is logged.</summary>
    public static byte[] Entry2Buffer(string zipArchive, string entry, string? password) =>
        ReadEntry(() => File.OpenRead(zipArchive), entry, password);

    /// <inheritdoc cref="Entry2Buffer(string, string, string?)"/>
    /// <param name="zipArchive">Is closed by the call.</param>
    public static byte[] Entry2Buffer(Stream zipArchive, string entry, string? password) =>
        ReadEntry(() => zipArchive, entry, password);

    /// <summary>Makes an archive of a folder.</summary>
    /// <param name="includeRoot">Whether the names of entries begin with the folder's own name.</param>
    public static bool ZipDirectory(string fileToZip, string zipedFile, bool includeRoot, string? password)
    {
        if (!Directory.Exists(fileToZip))
            return false;
        string folder = Path.GetFullPath(fileToZip);
        // For the folder /a/b, the file /a/b/c/d.txt becomes c/d.txt, or b/c/d.txt with
        // includeRoot.
        string root = includeRoot ? Path.GetDirectoryName(folder)! : folder;
        return Write(
            zipedFile,
            password,
            () => Directory.GetFiles(folder, "*", SearchOption.AllDirectories),
            file => Path.GetRelativePath(root, file).Replace('\\', '/')
        );
    }

    /// <summary>Makes an archive of one file.</summary>
    public static bool ZipFile(string fileToZip, string zipedFile, string? password) =>
        File.Exists(fileToZip) && Write(zipedFile, password, () => [fileToZip], Path.GetFileName);

    /// <summary>
    /// An empty password counts as none. Disposing the result closes the file too.
    /// </summary>
    private static ZipInputStream Open(Stream file, string? password) =>
        new(file) { Password = string.IsNullOrEmpty(password) ? null : password };

    /// <summary>
    /// Writes the entry that the archive stands at, using chunk as scratch space. Needs a name that
    /// isn't empty and a proc with at least one element, whose earlier total is kept.
    /// </summary>
    private static void Extract(ZipInputStream archive, string name, string folder, byte[] chunk, int[] proc)
    {
        if (FilePathUtil.FindInside(folder, name) is not { } target)
        {
            Log.Warning($"\"{name}\" would lie outside of {folder}");
            return;
        }
        if (name[^1] is '/' or '\\')
        {
            Directory.CreateDirectory(target);
            return;
        }
        // An archive may hold "maps/a.txt" without an entry for "maps/".
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        using FileStream file = File.Create(target);
        for (int length; (length = archive.Read(chunk, 0, chunk.Length)) > 0; proc[0] += length)
            file.Write(chunk, 0, length);
    }

    /// <summary>
    /// Takes a function instead of a stream, so that a failure to open the file happens inside the
    /// try and gives an empty array too.
    /// </summary>
    private static byte[] ReadEntry(Func<Stream> open, string entry, string? password)
    {
        try
        {
            using ZipInputStream archive = Open(open(), password);
            while (archive.GetNextEntry() is { } found)
            {
                if (found.Name == entry)
                    return ReadEntry(archive);
            }
            // Caught just below, as ZipException derives from SharpZipBaseException, so a missing
            // entry is logged like a damaged archive.
            throw new ZipException($"it has no \"{entry}\"");
        }
        catch (Exception exception) when (IsUnreadable(exception))
        {
            Log.Error($"Entry2Buffer Get Error: {exception.Message}");
            return [];
        }
    }

    private static byte[] ReadEntry(ZipInputStream archive)
    {
        var content = new MemoryStream();
        var chunk = new byte[ChunkSize];
        for (int length; (length = archive.Read(chunk, 0, chunk.Length)) > 0; )
        {
            content.Write(chunk, 0, length);
            // Counts the bytes really unpacked, so reading stops at most one chunk beyond the
            // limit.
            if (content.Length > LongestBuffer)
                throw new ZipException("the entry is too long");
        }
        return content.ToArray();
    }

    private static bool Write(
        string archivePath,
        string? password,
        Func<string[]> findFiles,
        Func<string, string> nameOf
    )
    {
        try
        {
            // Listed before the archive is created, so that a new archive inside the packed folder
            // doesn't become one of its own entries. Inside the try, a folder that can't be listed
            // gives false.
            string[] files = findFiles();
            using var archive = new ZipOutputStream(File.Create(archivePath));
            archive.SetLevel(BestCompression);
            // Set before the first entry begins, so that it applies to all of them.
            if (!string.IsNullOrEmpty(password))
                archive.Password = password;
            foreach (string path in files)
            {
                using FileStream file = File.OpenRead(path);
                archive.PutNextEntry(new(nameOf(path)) { DateTime = File.GetLastWriteTime(path), Size = file.Length });
                file.CopyTo(archive);
                archive.CloseEntry();
            }
            return true;
        }
        catch (Exception exception) when (IsUnreadable(exception))
        {
            Log.Error($"{archivePath} can't be written: {exception.Message}");
            return false;
        }
    }

    private static bool IsUnreadable(Exception exception) =>
        exception is IOException or SharpZipBaseException or UnauthorizedAccessException;
}
