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

    /// <summary>The language for players whose own one the game doesn't speak.</summary>
    internal const string OtherLanguage = "en-US";

    private readonly Dictionary<string, TableHandle> configCSVLuaTableMap = [];
    private readonly Dictionary<string, string> configHolderMap = [];
    private byte[] localizationData = [];

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ConfigLoader Instance =>
        Living<ConfigLoader>.Instance ?? throw new InvalidOperationException("config loader is not started or deleted");

    /// <summary>The files by their names. A scene that is opened without the game's start finds them all the same.</summary>
    private Dictionary<string, string> Texts
    {
        get
        {
            if (configHolderMap.Count == 0 && World.Assets.Has<ConfigHolder>(Bundle))
                Read(World.Assets.Find<ConfigHolder>(Bundle));
            return configHolderMap;
        }
    }

    /// <summary>Loads all configuration files.</summary>
    /// <param name="loaded">Isn't called when they can't be had.</param>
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

    /// <summary>Null, with a word in the log, for a file that is missing, broken or something else.</summary>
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
    /// <param name="asTexts">Leaves every value as it is written.</param>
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
    public TableHandle? GetConfigCSVLuaTable(string fileName) => configCSVLuaTableMap.GetValueOrDefault(fileName);

    /// <summary>Gives labels their texts, a line for each: <c>KEY = text</c>.</summary>
    public void LoadLocalization(string text)
    {
        localizationData = Encoding.UTF8.GetBytes(text);
        World.Localization.IsLoaded = false;
        World.Localization.Source = LoadLocalizationFunc;
        World.Localization.Language = LanguageOfTexts;
    }

    /// <summary>Gives labels their texts in the player's language.</summary>
    internal void LoadTexts()
    {
        string texts = TextsIn(GameConfig.language);
        LoadLocalization(texts != "" ? texts : TextsIn(OtherLanguage));
    }

    public byte[] LoadLocalizationFunc(string path) => localizationData;

    /// <summary>Reads a file out of the project's folder while the game is being made; empty when that has no such file.</summary>
    /// <param name="configName">With points between the folders.</param>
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

    private void Read(ConfigHolder? holder)
    {
        foreach (ConfigFileInfo file in holder?.fileInfos ?? [])
        {
            string text = Encoding.UTF8.GetString(ConfigScrambling.Apply(file.content));
            configHolderMap[file.fileName] = text;
            if (file.fileType == ConfigFileType.Csv && LuaManager.Instance != null)
                configCSVLuaTableMap[file.fileName] = MakeTable(file.fileName, text);
        }
    }

    /// <summary>A damaged one is empty.</summary>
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
