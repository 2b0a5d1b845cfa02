using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Tells which C# files an assembly was built from. All machines give the same answer.</summary>
public static class BuiltCode
{
    /// <summary>The resource in which the build notes the checksum of each file, in any order.</summary>
    private const string Notes = "CodeChecksums";

    /// <exception cref="InvalidOperationException">An assembly isn't the game's own.</exception>
    public static string MakeDigest(IEnumerable<Assembly> assemblies)
    {
        IEnumerable<string> checksums = assemblies.SelectMany(ReadNotes).Order(StringComparer.Ordinal);
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', checksums))));
    }

    private static string[] ReadNotes(Assembly assembly)
    {
        using Stream notes =
            assembly.GetManifestResourceStream(Notes)
            ?? throw new InvalidOperationException($"{assembly.GetName().Name} has no notes of its code");
        return new StreamReader(notes)
            .ReadToEnd()
            .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }
}
