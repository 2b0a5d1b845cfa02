using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Lua;

/// <summary>The content and the code that must be equal for all players of a battle, to keep them in sync.</summary>
public static class SharedContent
{
    /// <summary>
    /// The kinds of assets that affect the simulation. Clips do so by their lengths. Pictures, sounds and panels may
    /// differ.
    /// </summary>
    private static readonly string[] kinds = [Assets.SceneKind, "template", "data", "text", "clip"];

    private static readonly string[] folders = ["character", "common", "lua", "scene"];

    /// <summary>Packs in these folders that don't affect the simulation.</summary>
    private static readonly string[] looks = ["fonts", "loc", "sounds"];

    /// <summary>All code that takes part in the simulation.</summary>
    private static IEnumerable<Assembly> Code => World.Current.Types.Assemblies.Append(typeof(LuaState).Assembly);

    /// <summary>A short hash, equal on all machines with the same content and code.</summary>
    public static string MakeDigest(Assets assets)
    {
        IEnumerable<string> lines = assets
            .Files.Where(IsShared)
            .Select(static file => $"{file.Kind} {file.Name} {file.Checksum:x16}\n")
            .Order(StringComparer.Ordinal)
            .Append(BuiltCode.MakeDigest(Code));
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(lines))), 0, 8);
    }

    private static bool IsShared(AssetFile file) =>
        kinds.Contains(file.Kind)
        && folders.Contains(Path.GetFileName(Path.GetDirectoryName(file.PackPath)))
        && !looks.Contains(Path.GetFileNameWithoutExtension(file.PackPath));
}
