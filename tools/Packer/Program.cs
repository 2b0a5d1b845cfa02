using System.Security.Cryptography;

// Usage: Packer CONTENT OUTPUT. Turns the sources in one folder into packs in the other.

IConverter[] converters = [new DataConverter(), new FileConverter(), new ModelConverter()];
IGenerator[] generators = [new ArtFiles()];

// What the build is for lies beside the packs.
const string BuildPurpose = "app.dat";

// Not content, but the code that makes some of it.
const string ArtCode = "art/";

string content = args[0];
try
{
    var packing = new Packing(args[1], converters);
    packing.Run(Holders.Gather([.. FilesIn(content)]).Concat(generators.SelectMany(GeneratedBy)));
    if (packing.Written.Count > 0)
        Console.WriteLine($"{packing.Written.Count} packs written");
    string game = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(args[1]))!;
    File.Copy(Path.Combine(content, BuildPurpose), Path.Combine(game, BuildPurpose), overwrite: true);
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
    string[] version = File.ReadAllLines(Path.Combine(content, "config/gameVersion.csv"))[1].Split(',');
    description.Write(version[0], version[1], DateTimeOffset.UtcNow);
}

// In this form the build shows it as an error of that file.
void Report(SourceException wrong) =>
    Console.Error.WriteLine($"{Path.Combine(content, wrong.File)} : error PACK : {wrong.Message}");

static IEnumerable<SourceFile> FilesIn(string content) =>
    Directory
        .GetFiles(content, "*", SearchOption.AllDirectories)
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
