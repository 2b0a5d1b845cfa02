/*
 * Groups source files into packs and rewrites a pack only if its stamp, a hash of the converters'
 * code and the paths and stamps of its files, differs from the one stored in it. Run first deletes
 * packs that no source belongs to, then updates the others in parallel. Only when all are written
 * does it open them again to check for duplicate names and to update each folder's manifest.
 * Errors in sources surface as SourceException, those from the parallel step inside an
 * AggregateException.
 */
using System.Security.Cryptography;
using System.Text;
using Engine;

/// <summary>Updates a folder of packs from the sources. Only packs with changes are written.</summary>
/// <param name="output">The folder.</param>
/// <param name="converters">Convert source files to assets.</param>
/// <param name="code">A hash of the converters' code: when it changes, all packs are rebuilt.</param>
public sealed class Packing(string output, IReadOnlyList<IConverter> converters, string code = "")
{
    /// <summary>The files of the packs that were written.</summary>
    public List<string> Written { get; } = [];

    /// <summary>The number of packs deleted because they had no contents any more.</summary>
    public int Removed { get; private set; }

    public void Run(IEnumerable<SourceFile> sources)
    {
        // Files and packs are sorted because the stamp and the contents of a pack depend on their
        // order, and sources may come in any.
        IGrouping<string, SourceFile>[] packs =
        [
            .. sources.GroupBy(PathOf).OrderBy(pack => pack.Key, StringComparer.Ordinal),
        ];
        RemoveOthers([.. packs.Select(pack => pack.Key)]);
        Parallel.ForEach(packs, pack => Update(pack.Key, [.. pack.OrderBy(file => file.Path, StringComparer.Ordinal)]));
        // The threads add paths in the order in which they finish.
        Written.Sort(StringComparer.Ordinal);

        // Unchanged packs are opened too: a new asset may clash with one in a pack that wasn't
        // written now.
        Pack[] all = [.. packs.Select(pack => Pack.Open(pack.Key))];
        CheckNames(all);
        foreach (IGrouping<string, Pack> folder in all.GroupBy(pack => Path.GetDirectoryName(pack.Path)!))
            UpdateManifest(folder.Key, [.. folder]);
    }

    /// <summary>
    /// Names that differ only in case, or in a space for an underscore, lead to the same pack:
    /// "Dark Knight" and "dark_knight" in one folder are joined.
    /// </summary>
    private string PathOf(SourceFile file)
    {
        string name = file.PackName.Replace(' ', '_').ToLowerInvariant() + Pack.Extension;
        return Path.Combine(output, file.Folder, name);
    }

    private void RemoveOthers(HashSet<string> wanted)
    {
        if (!Directory.Exists(output))
            return;
        // The paths found begin with the output folder as it was given, as those from PathOf do,
        // so they can be compared as texts.
        foreach (string path in Directory.GetFiles(output, "*" + Pack.Extension, SearchOption.AllDirectories))
        {
            if (wanted.Contains(path))
                continue;
            File.Delete(path);
            Removed++;
        }
    }

    private void Update(string path, SourceFile[] files)
    {
        // The path is part of each line, so renaming, adding or removing a file changes the stamp
        // as well.
        string stamp = StampOf(files.Select(file => $"{file.Path} {file.Stamp}"));
        if (IsCurrent(path, stamp))
            return;
        // The sort is stable: the main asset moves to the front and the rest keep the order of
        // their files.
        PackedAsset[] assets = [.. files.SelectMany(Convert).OrderBy(asset => IsMain(asset, files[0]) ? 0 : 1)];
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Pack.Write(path, stamp, [.. assets.Select(asset => (asset.Kind, asset.Name, asset.Bytes))]);
        // Update runs on several threads at once, and a List can't take additions from more than
        // one.
        lock (Written)
            Written.Add(path);
    }

    /// <summary>
    /// The manifest is named after its folder, as in "character/character". Its stamp is made from
    /// those of the packs, so it is rewritten when one of them changes. It isn't added to Written.
    /// </summary>
    private void UpdateManifest(string folder, Pack[] packs)
    {
        string path = Path.Combine(folder, Path.GetFileName(folder));
        string stamp = StampOf(packs.Select(pack => $"{Path.GetFileName(pack.Path)} {pack.Stamp}"));
        if (!IsCurrent(path, stamp))
            Pack.Write(path, stamp, [("manifest", PackManifest.AssetName, PackManifest.Write(Needs.Of(packs)))]);
    }

    private string StampOf(IEnumerable<string> lines) =>
        System.Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines.Prepend(code)))));

    /// <summary>
    /// A pack that can't be read counts as outdated and is written anew, instead of stopping the
    /// run.
    /// </summary>
    private static bool IsCurrent(string path, string stamp)
    {
        try
        {
            return File.Exists(path) && Pack.Open(path).Stamp == stamp;
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    private PackedAsset[] Convert(SourceFile file)
    {
        // The first converter that accepts the file gets it, so their order in the list decides.
        IConverter converter =
            converters.FirstOrDefault(each => each.Accepts(file))
            ?? throw new SourceException(file.Path, "no converter takes such a file");
        try
        {
            // Spread into an array inside the try because a converter may return a lazy sequence,
            // whose exceptions would otherwise appear only after the catch was left.
            return [.. converter.Convert(file)];
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            throw new SourceException(file.Path, exception.Message);
        }
    }

    /// <summary>Whether an asset is the template or scene with the pack's name, which comes first.</summary>
    private static bool IsMain(PackedAsset asset, SourceFile any) =>
        asset.Kind is "template" or Assets.SceneKind
        && asset.Name.Equals(any.PackName, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Kind and name together must be unique among all packs. A mesh and a clip may share a name.
    /// </summary>
    private static void CheckNames(Pack[] packs)
    {
        var owners = new Dictionary<(string, string), Pack>();
        foreach (Pack pack in packs)
        {
            foreach (AssetFile file in pack.Files)
            {
                if (!owners.TryAdd((file.Kind, file.Name), pack))
                    throw new SourceException(
                        pack.Path,
                        $"{owners[(file.Kind, file.Name)]} has a {file.Kind} \"{file.Name}\" too"
                    );
            }
        }
    }
}

/// <summary>A source file, or a pack, that is wrong.</summary>
public sealed class SourceException(string file, string problem) : Exception(problem)
{
    public string File { get; } = file;
}
