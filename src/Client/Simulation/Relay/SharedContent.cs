using System.Security.Cryptography;
using System.Text;
using Engine;

/// <summary>What all who share a battle need alike: they would see different battles without noticing it.</summary>
public static class SharedContent
{
    /// <summary>
    /// Of the simulation's tables, scripts, templates and scenes, and of the clips, which tell how long a state lasts. Pictures,
    /// sounds and panels may differ.
    /// </summary>
    private static readonly string[] kinds = [Assets.SceneKind, "template", "data", "text", "clip"];

    private static readonly string[] folders = ["character", "common", "lua", "scene"];

    /// <summary>Texts of the launcher, letters and sounds lie among the common things.</summary>
    private static readonly string[] looks = ["fonts", "loc", "sounds"];

    /// <summary>A short name for it: the same on every machine that has the same content.</summary>
    public static string MakeDigest(Assets assets)
    {
        IEnumerable<string> lines = assets
            .Files.Where(IsShared)
            .Select(static file => $"{file.Kind} {file.Name} {file.Checksum:x16}\n")
            .Order(StringComparer.Ordinal);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(lines))), 0, 8);
    }

    private static bool IsShared(AssetFile file) =>
        kinds.Contains(file.Kind)
        && folders.Contains(Path.GetFileName(Path.GetDirectoryName(file.PackPath)))
        && !looks.Contains(Path.GetFileNameWithoutExtension(file.PackPath));
}
