using System.Xml;
using System.Xml.Linq;
using Engine;
using KvPackSystem;

/// <summary>The description of a build, "version.xml": the build's own, the one that was fetched, or the server's.</summary>
public class BuildVersion : WebRequestFile
{
    private const int MaxLevel = 2;

    /// <summary>All that the file says. Elements below the first level are lists, which nobody reads.</summary>
    public readonly JsonObject info = [];
    public readonly BuildVersionInfo versionInfo = new();

    /// <summary>Reads a file of the game.</summary>
    public BuildVersion(string path)
        : base(path) { }

    /// <summary>Begins to ask the update server for its version.</summary>
    public BuildVersion(string path, string remoteUrl)
    {
        this.path = path;
        Init(ResourceUpdaterHelper.GetTimeStampUrlFormat(ResourceUtil.CombineUrl(remoteUrl, path)));
    }

    /// <summary>Larger for newer builds; 0 for one that doesn't say.</summary>
    /// <exception cref="FormatException">It is no number.</exception>
    internal long TimeStamp => versionInfo.TimeStamp == "" ? 0 : long.Parse(versionInfo.TimeStamp);

    /// <summary>How the build is packed; 0, which is no mode, where it doesn't say.</summary>
    /// <exception cref="FormatException">It is no number.</exception>
    internal PackageMode.PackageModeEnum Mode =>
        versionInfo.PackageMode == "" ? 0 : (PackageMode.PackageModeEnum)int.Parse(versionInfo.PackageMode);

    /// <summary>Writes what the server sent to a folder, if it sent any.</summary>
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

    /// <summary>A tree of many levels takes very long to build, and this format has three.</summary>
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
