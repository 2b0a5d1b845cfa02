using System.Text.Json;

namespace Engine;

/// <summary>Says which other packs of a folder each pack needs. It lies in the folder as a pack that bears its name.</summary>
public sealed class PackManifest(string name, IReadOnlyDictionary<string, string[]> needs) : EngineObject
{
    /// <summary>The name of the manifest's one asset.</summary>
    public const string AssetName = "AssetBundleManifest";

    public string Name { get; } = name;

    /// <summary>File names of all packs that one needs, directly or through others, without itself.</summary>
    public IReadOnlyList<string> AllDependencies(string packName)
    {
        var found = new List<string>();
        var known = new HashSet<string> { packName };
        var open = new Stack<string>();
        Open(packName);
        while (open.TryPop(out string? needed))
        {
            if (!known.Add(needed))
                continue;
            found.Add(needed);
            Open(needed);
        }
        return found;

        void Open(string pack)
        {
            foreach (string needed in needs.GetValueOrDefault(pack, []).Reverse())
                open.Push(needed);
        }
    }

    /// <summary>The manifest in a pack that bears its folder's name.</summary>
    /// <exception cref="InvalidDataException">There is none, or it is damaged.</exception>
    public static PackManifest Of(Pack pack)
    {
        AssetFile file =
            pack.Files.FirstOrDefault(static file => file.Name == AssetName)
            ?? throw new InvalidDataException($"{pack} holds no {AssetName}");
        try
        {
            return Read(file);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file} can't be used: {exception.Describe()}", exception);
        }
    }

    public static PackManifest Read(AssetFile file) =>
        new(file.Name, JsonSerializer.Deserialize<Dictionary<string, string[]>>(file.ReadBytes())!);

    public static byte[] Write(IReadOnlyDictionary<string, string[]> needs) =>
        JsonSerializer.SerializeToUtf8Bytes(needs);
}
