using System.Xml;
using System.Xml.Linq;
using Engine;
using KvPackSystem;

/// <summary>The description of a build, "version.xml": the installed one, the fetched one, or the server's.</summary>
public class BuildVersion : WebRequestFile
{
    private const int MaxLevel = 2;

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

    /// <summary>Writes the server's file to a folder, if it was received.</summary>
    public void SaveToLocal(string folder)
    {
        if (exist && !isLocal)
            File.WriteAllText(Path.Combine(folder, fileName), fileContent);
    }

    protected override void ProcessContent()
    {
        CheckDepth();
        using XmlReader reader = Open();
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

    private XmlReader Open() =>
        XmlReader.Create(
            new StringReader(fileContent),
            new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null }
        );

    /// <summary>A deeply nested file would take very long to parse, and this format has three levels only.</summary>
    private void CheckDepth()
    {
        using XmlReader reader = Open();
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.Element && reader.Depth > MaxLevel)
                throw new InvalidDataException($"<{reader.Name}> lies too deep for a description of a build");
        }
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
