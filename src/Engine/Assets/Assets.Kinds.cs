using System.Text.Json;

namespace Engine;

// The kinds of asset that the engine itself knows. A kind that needs the game's types or a device is registered there.
public sealed partial class Assets
{
    private void RegisterOwnKinds()
    {
        Register<SceneObject>(TemplateKind, ReadTemplate);
        Register<DataAsset>("data", ReadData);
        Register("text", file => new TextAsset(file.Name, file.ReadBytes()));
        Register(FontKind, ReadFont);
        Register("manifest", PackManifest.Read);
        Register("clip", file => AnimationClip.Read(new MemoryStream(file.ReadBytes()), file.Name));
        GraphicsAssets.Register(this);
        Register("sound", file => new SoundSample(file.Name, file.ReadBytes()));
    }

    private SceneObject ReadTemplate(AssetFile file) =>
        ReadJson(
            file,
            json => TemplateReader.ReadTemplate(world, json, Path.GetFileName(file.Name), built => file.Asset = built)
        );

    private FontFile ReadFont(AssetFile file) =>
        world.Paths.IsPersistent(file.PackPath)
            ? throw new DataException("only fonts of the program itself are used")
            : new(file.Name, file.ReadBytes());

    private DataAsset ReadData(AssetFile file) =>
        ReadJson(
            file,
            json =>
            {
                string name = json.TryGetProperty("type", out JsonElement type) ? type.ToString() : "";
                Type found = world.Types.Find(name) ?? throw new DataException(world.Types.Explain(name));
                if (found.IsAbstract || !typeof(DataAsset).IsAssignableFrom(found))
                    throw new DataException($"{found} is no {nameof(DataAsset)}");
                var asset = (DataAsset)Activator.CreateInstance(found)!;
                asset.Name = file.Name;
                new DataReader(FindForData, ReportUnread(file.ToString)).Fill(asset, json, except: "type");
                return asset;
            }
        );

    /// <summary>Logs values in data files that no member reads. For developers.</summary>
    public bool ReportsUnreadData { get; set; }

    /// <param name="place">Names the file and the position in it, for the message.</param>
    internal Action<string>? ReportUnread(Func<string> place) =>
        ReportsUnreadData ? member => Log.Warning($"{place()}: nothing reads {member}") : null;

    /// <summary>Reads a file of our data format.</summary>
    /// <exception cref="DataException">It can't be used, whatever is wrong with it.</exception>
    internal T ReadJson<T>(AssetFile file, Func<JsonElement, T> read) =>
        NameErrors(
            file,
            () =>
                RunLoad(() =>
                {
                    using JsonDocument document = DataReader.Parse(file.ReadBytes());
                    return read(document.RootElement);
                })
        );

    /// <summary>A damaged file can make its reader throw anything; callers see one kind of error, which names the file.</summary>
    private static T NameErrors<T>(AssetFile file, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception exception)
        {
            DataException error = exception as DataException ?? new(exception.Message, exception);
            error.SetFile(file.ToString());
            throw error;
        }
    }
}
