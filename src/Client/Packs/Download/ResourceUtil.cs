using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Engine;
using SharpCompress.Compressors.LZMA;

namespace KvPackSystem;

/// <summary>Addresses and archives of the update server.</summary>
public static class ResourceUtil
{
    private const int LzmaPropertiesLength = 5;
    private const int LzmaHeaderLength = LzmaPropertiesLength + sizeof(long);

    private static readonly TimeSpan maxPackingTime = TimeSpan.FromMinutes(10);

    private static readonly string[] units = ["B", "KB", "MB", "GB", "TB", "PB"];

    /// <summary>Joins parts with one slash between two of them, and none around the whole.</summary>
    public static string CombineUrl(params string[] parts) =>
        parts
            .Where(static part => part != "")
            .Select(static part => part.Trim('/'))
            .Aggregate("", static (url, part) => url == "" ? part : $"{url}/{part}")
            .Replace(Path.DirectorySeparatorChar, '/');

    /// <summary>Escapes the names in a path, so that it can be a part of a URL. Only '/' separates them.</summary>
    internal static string EscapePath(string path) =>
        Uri.EscapeDataString(path).Replace("%2F", "/").Replace("%3A", ":"); // The colon of a drive.

    /// <summary>A size such as "1.50MB".</summary>
    public static string HumanReadableFilesize(double size)
    {
        int unit = 0;
        for (; size >= 1024 && unit < units.Length - 1; unit++)
            size /= 1024;
        return size.ToString("F2", CultureInfo.InvariantCulture) + units[unit];
    }

    /// <inheritdoc cref="ZipHelper.UnZip"/>
    public static bool UnzipFile(string zipFile, string folder) => ZipHelper.UnZip(zipFile, folder, null, [0]);

    /// <inheritdoc cref="ZipHelper.UnZip"/>
    /// <param name="progress">Isn't changed.</param>
    public static bool UnzipFile(string zipFile, string folder, int[]? progress) => UnzipFile(zipFile, folder);

    /// <inheritdoc cref="ZipHelper.UnZip"/>
    /// <param name="progress">Isn't changed.</param>
    /// <param name="buffer">Isn't used.</param>
    /// <param name="proc">The first element is increased by the number of bytes written.</param>
    public static bool UnzipFile(string zipFile, string folder, int[]? progress, byte[]? buffer, int[] proc) =>
        ZipHelper.UnZip(zipFile, folder, null, proc);

    /// <inheritdoc cref="ZipHelper.Entry2Buffer(string, string, string?)"/>
    public static byte[] Entry2Buffer(string zipFile, string entry) => ZipHelper.Entry2Buffer(zipFile, entry, null);

    /// <summary>Creates an archive of one file, replacing an existing one.</summary>
    public static void ZipFile(string file, string zipFile)
    {
        FilePathUtil.DeleteFile(zipFile);
        if (File.Exists(file))
            ZipHelper.ZipFile(file, zipFile, null);
    }

    /// <summary>Creates an archive of a folder's contents.</summary>
    public static void ZipFolder(string folder, string zipFile) =>
        ZipHelper.ZipDirectory(folder, zipFile, includeRoot: false, null);

    /// <summary>Packs a folder with the program "7z", and waits for it.</summary>
    /// <exception cref="IOException">The program is missing, fails, or takes too long.</exception>
    public static void SevenZipFolder(string folder, string archive)
    {
        // After "--", a name that begins with a dash isn't taken for an option.
        var start = new ProcessStartInfo("7z", ["a", "--", Path.GetFullPath(archive), Path.GetFullPath(folder)])
        {
            UseShellExecute = false,
            CreateNoWindow = true,
        };
        Log.Info($"{start.FileName} {string.Join(' ', start.ArgumentList)}");
        try
        {
            using Process process = Process.Start(start)!;
            if (!process.WaitForExit(maxPackingTime))
            {
                process.Kill(entireProcessTree: true);
                throw new IOException(
                    $"{folder} isn't packed: 7z took longer than {maxPackingTime.TotalMinutes} minutes"
                );
            }
            if (process.ExitCode != 0)
                throw new IOException($"{folder} isn't packed: 7z ended with {process.ExitCode}");
        }
        catch (Win32Exception exception)
        {
            throw new IOException($"{folder} isn't packed: 7z can't be started", exception);
        }
    }

    /// <summary>Writes the five bytes of LZMA properties, the length as eight bytes, and the compressed data.</summary>
    public static void CompressFileLZMA(string source, string target)
    {
        using FileStream input = File.OpenRead(source);
        using FileStream output = File.Create(target);
        output.Position = LzmaHeaderLength; // The properties aren't known before the coder runs.
        byte[] settings;
        using (LzmaStream packing = LzmaStream.Create(LzmaEncoderProperties.Default, false, output))
        {
            settings = packing.Properties;
            input.CopyTo(packing);
        }
        output.Position = 0;
        output.Write(settings);
        output.Write(BitConverter.GetBytes(input.Length));
    }

    /// <summary>Unpacks what <see cref="CompressFileLZMA"/> wrote.</summary>
    public static void DecompressFileLZMA(string source, string target)
    {
        using FileStream input = File.OpenRead(source);
        using FileStream output = File.Create(target);
        var header = new byte[LzmaHeaderLength];
        input.ReadExactly(header);
        using LzmaStream packed = LzmaStream.Create(
            header[..LzmaPropertiesLength],
            input,
            -1,
            BitConverter.ToInt64(header, LzmaPropertiesLength),
            leaveOpen: true
        );
        packed.CopyTo(output);
    }
}
