using System.Xml;
using System.Xml.Linq;
using Engine;
using KvPackSystem;

/// <summary>The description of a build, "version.xml": the installed one, the fetched one, or the server's.</summary>
public class BuildVersion : WebRequestFile
{
    /// <summary>Ours have 200 letters, and the file is read at every start.</summary>
    private const int LongestText = 1 << 16;

    /// <summary>All attributes of the file. An element with children becomes an array, which nothing reads.</summary>
    public readonly JsonObject info = [];
    public readonly BuildVersionInfo versionInfo = new();

    /// <summary>Reads a file of the game.</summary>
    public BuildVersion(string path)
        : base(path) { }

    /// <summary>Starts to request the server's version.</summary>
    public BuildVersion(string path, string remoteUrl)
    {
        this.path = path;
        Init(ResourceUpdaterHelper.GetTimeStampUrlFormat(ResourceUtil.CombineUrl(remoteUrl, path)));
    }

    /// <summary>Larger for newer builds; 0 if the file has none.</summary>
    /// <exception cref="FormatException">The value isn't a number.</exception>
    internal long TimeStamp => versionInfo.TimeStamp == "" ? 0 : long.Parse(versionInfo.TimeStamp);

    /// <summary>How the build is packaged; 0, which is no mode, if the file doesn't say.</summary>
    /// <exception cref="FormatException">The value isn't a number.</exception>
    internal PackageMode.PackageModeEnum Mode =>
        versionInfo.PackageMode == "" ? 0 : (PackageMode.PackageModeEnum)int.Parse(versionInfo.PackageMode);

    internal bool IsMinimal => Mode == PackageMode.PackageModeEnum.Minimal;

    /// <summary>The parts of the main version, such as "1" and "2".</summary>
    internal string[] MainParts => versionInfo.MainVersion.Split('.');

    internal bool IsFromFuture => TimeStamp > LatestStamp(DateTime.UtcNow);

    /// <summary>The latest credible stamp at a time. Clocks may differ by a day.</summary>
    internal static long LatestStamp(DateTime time) => new DateTimeOffset(time.AddDays(1)).ToUnixTimeSeconds();

    /// <summary>Writes the server's file to a folder, if it was received.</summary>
    public void SaveToLocal(string folder)
    {
        if (exist && !isLocal)
            File.WriteAllText(Path.Combine(folder, fileName), fileContent);
    }

    protected override void ProcessContent()
    {
        if (fileContent.Length > LongestText)
            throw new InvalidDataException("it is too long for a description of a build");
        using var reader = XmlReader.Create(
            new StringReader(fileContent),
            new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null }
        );
        foreach (XElement element in XDocument.Load(reader).Root!.Elements())
        {
            if (element.HasElements)
                info[element.Name.LocalName] = new JsonArray(element.Elements().Select(AttributesOf));
            else
                AddAttributes(element, info);
        }
        foreach (var field in typeof(BuildVersionInfo).GetFields())
            field.SetValue(versionInfo, info.GetValueOrDefault(field.Name) as string ?? "");
    }

    private static JsonObject AttributesOf(XElement element)
    {
        var attributes = new JsonObject();
        AddAttributes(element, attributes);
        return attributes;
    }

    private static void AddAttributes(XElement element, JsonObject target)
    {
        foreach (XAttribute attribute in element.Attributes())
            target[attribute.Name.LocalName] = attribute.Value;
    }
}
