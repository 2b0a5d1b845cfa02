using System.Text;
using System.Text.Json;
using Engine;
using Lua;

namespace KvPackSystem;

/// <summary>The configuration files of the packs.</summary>
public sealed class ConfigLoader : Component
{
    private const string Bundle = "config";
    private const string LanguageOfTexts = "Localization";

    /// <summary>The language for players in whose own language the game has no texts.</summary>
    internal const string OtherLanguage = "en-US";

    private readonly Dictionary<string, TableHandle> tables = [];
    private readonly Dictionary<string, string> contents = [];
    private byte[] localizationData = [];

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ConfigLoader Instance =>
        Living<ConfigLoader>.Instance ?? throw new InvalidOperationException("config loader is not started or deleted");

    /// <summary>
    /// The files' contents by name. Scenes that are opened without the game's start-up read them here.
    /// </summary>
    private Dictionary<string, string> Texts
    {
        get
        {
            if (contents.Count == 0)
                ReadBundle();
            return contents;
        }
    }

    /// <summary>Loads all configuration files.</summary>
    /// <param name="loaded">Not called if loading fails.</param>
    public void Init(Action? loaded)
    {
        float start = World.Clock.RealTime;
        ResourceManager.Instance.LoadConfigBundle(
            Bundle,
            ResourceType.Config,
            holder =>
            {
                Read(holder);
                Log.Info($"----- ConfigLoader Init cost time：{World.Clock.RealTime - start}s");
                loaded?.Invoke();
            }
        );
    }

    /// <summary>Null for a file that is missing, invalid or of another type; the log says which.</summary>
    public T? LoadJsonFile<T>(string fileName)
        where T : class
    {
        try
        {
            object? content = JsonText.Parse(GetConfigFileContent(fileName).TrimStart('\uFEFF', '\uFFFE'));
            return content is T or null ? (T?)content : throw new JsonException($"it is no {typeof(T).Name}");
        }
        catch (JsonException exception)
        {
            Log.Error($"config:{fileName}.json is incorrect! {exception.Describe()}");
            return null;
        }
    }

    /// <summary>The rows of a table, each with its values by column; empty when there is no such file.</summary>
    /// <param name="asTexts">Keeps every value as text.</param>
    public JsonArray LoadCSVFileInJson(string fileName, bool asTexts = false) =>
        CSVParser.ParseInJson(GetConfigFileContent(fileName), asTexts);

    /// <summary>The same table each time; null when there is no such table.</summary>
    public TableHandle? LoadCSVFileInLua(string fileName) => GetConfigCSVLuaTable(fileName);

    /// <inheritdoc cref="GetConfigFileContent"/>
    public string LoadTxtFile(string fileName) => GetConfigFileContent(fileName);

    /// <inheritdoc cref="GetConfigFileContent"/>
    public string LoadCSVFile(string fileName) => GetConfigFileContent(fileName);

    /// <summary>Empty when there is no such file.</summary>
    public string GetConfigFileContent(string fileName) =>
        Texts.TryGetValue(fileName, out string? text) ? text
        : World.Assets.Has<TextAsset>(fileName) ? World.Assets.Find<TextAsset>(fileName)!.Text
        : "";

    /// <inheritdoc cref="LoadCSVFileInLua"/>
    public TableHandle? GetConfigCSVLuaTable(string fileName)
    {
        if (tables.Count == 0) // Without the game's start-up, the files may have been read before there were scripts.
            ReadBundle();
        return tables.GetValueOrDefault(fileName);
    }

    /// <summary>Sets the texts of labels, one per line: <c>KEY = text</c>.</summary>
    public void LoadLocalization(string text) => LoadLocalization(text, "Texts");

    /// <param name="origin">Names the texts in the log.</param>
    internal void LoadLocalization(string text, string origin)
    {
        localizationData = Encoding.UTF8.GetBytes(text);
        World.Localization.IsLoaded = false;
        World.Localization.Origin = origin;
        World.Localization.Source = LoadLocalizationFunc;
        World.Localization.Language = LanguageOfTexts;
    }

    /// <summary>Sets the texts of labels in the player's language, or in English if there are none.</summary>
    internal void LoadTexts()
    {
        string language = TextsIn(GameConfig.language) != "" ? GameConfig.language : OtherLanguage;
        LoadLocalization(TextsIn(language), $"locales/{language}/uitext.txt");
    }

    public byte[] LoadLocalizationFunc(string path) => localizationData;

    /// <summary>Reads a configuration file from the project's folder, for an editor; empty if there is none.</summary>
    /// <param name="configName">The path with dots between folders and name.</param>
    public static string LoadEditorMode(string configName, string extention)
    {
        string file = $"{Path.Combine(configName.Split('.'))}.{extention}";
        string? path = FilePathUtil.FindInside(ResourcePathUtil.ConfigPath, file);
        return configName != "" && File.Exists(path) ? File.ReadAllText(path) : "";
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<ConfigLoader>.Instance = this;
    }

    private string TextsIn(string language) => LoadTxtFile($"locales.{language}.uitext");

    private void ReadBundle()
    {
        if (World.Assets.Has<ConfigHolder>(Bundle))
            Read(World.Assets.Find<ConfigHolder>(Bundle));
    }

    private void Read(ConfigHolder? holder)
    {
        foreach (ConfigFileInfo file in holder?.fileInfos ?? [])
        {
            string text = Encoding.UTF8.GetString(ConfigScrambling.Apply(file.content));
            contents[file.fileName] = text;
            if (file.fileType == ConfigFileType.Csv && LuaManager.Instance != null)
                tables[file.fileName] = MakeTable(file.fileName, text);
        }
    }

    /// <summary>An invalid table is logged, and replaced by an empty one.</summary>
    private static TableHandle MakeTable(string fileName, string text)
    {
        try
        {
            return CSVParser.ParseInLua(text);
        }
        catch (FormatException exception)
        {
            Log.Error($"config: {fileName} is incorrect! {exception.Message}");
            return ScriptHelp.NewTable(0, 0);
        }
    }
}
