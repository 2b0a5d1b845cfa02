using System.Security.Cryptography;
using Engine;

// Usage: Packer GAME CONTENT... Packs the sources of several CONTENT folders, as if they were one, into the folder GAME.
// The first CONTENT folder also defines the build's purpose and version. The same sources give the same packs on every
// machine: players of a shared battle compare them.

IConverter[] converters = [new DataConverter(), new FileConverter(), new ModelConverter()];
IGenerator[] generators = [new ArtFiles()];

// The file beside the packs that tells what the build is for.
const string BuildPurpose = "app.dat";

// The program's icon.
const string Icon = "app.ico";

// This folder in content/ contains code, not content.
const string ArtCode = "art/";

string game = args[0];
string[] folders = args[1..];

// The packs depend on the code of the packer and of the engine, whose formats they have.
string code = BuiltCode.MakeDigest([typeof(Packing).Assembly, typeof(World).Assembly]);
try
{
    var packing = new Packing(Path.Combine(game, BuildDescription.Platform), converters, code);
    packing.Run(
        Holders
            .Gather([.. folders.SelectMany(FilesIn).OrderBy(file => file.Path, StringComparer.Ordinal)])
            .Concat(generators.SelectMany(GeneratedBy))
    );
    if (packing.Written.Count > 0)
        Console.WriteLine($"{packing.Written.Count} packs written");
    File.Copy(Path.Combine(folders[0], BuildPurpose), Path.Combine(game, BuildPurpose), overwrite: true);
    string icon = Path.Combine(game, Icon);
    if (File.GetLastWriteTimeUtc(icon) < File.GetLastWriteTimeUtc(typeof(Packing).Assembly.Location))
        IconFile.Write(icon);
    var description = new BuildDescription(game);
    if (packing.Written.Count + packing.Removed > 0 || !description.Exists)
        Describe(description);
    return 0;
}
catch (AggregateException exception) when (exception.InnerExceptions.All(each => each is SourceException))
{
    foreach (SourceException wrong in exception.InnerExceptions.Cast<SourceException>())
        Report(wrong);
    return 1;
}
catch (SourceException wrong)
{
    Report(wrong);
    return 1;
}

void Describe(BuildDescription description)
{
    string[] version = File.ReadAllLines(Path.Combine(folders[0], "config/gameVersion.csv"))[1]
        .Replace("\"", "")
        .Split(',');
    description.Write(version[0], version[1], DateTimeOffset.UtcNow);
}

// The build shows a message in this format as an error in that file.
void Report(SourceException wrong)
{
    string file = folders.Select(folder => Path.Combine(folder, wrong.File)).FirstOrDefault(File.Exists) ?? wrong.File;
    Console.Error.WriteLine($"{file} : error PACK : {wrong.Message}");
}

// Leaves out hidden files, which file managers and editors put beside the others.
static IEnumerable<SourceFile> FilesIn(string content) =>
    Directory
        .GetFiles(content, "*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false })
        .Select(path => (Full: path, Path: Path.GetRelativePath(content, path).Replace('\\', '/')))
        .Where(file => !file.Path.StartsWith(ArtCode) && file.Path.Contains('/'))
        .Select(file => new SourceFile(file.Path, StampOf(file.Full), () => File.ReadAllBytes(file.Full)));

static IEnumerable<SourceFile> GeneratedBy(IGenerator generator) =>
    generator.Files.Select(file => new SourceFile(file.Path, "made by code", file.Make));

static string StampOf(string path)
{
    using FileStream file = File.OpenRead(path);
    return Convert.ToHexString(SHA256.HashData(file));
}
