using System.Text.Json;
using Engine;

namespace KvPackSystem;

/// <summary>The configuration files of the packs.</summary>
public sealed class ConfigLoader : Component
{
    public static ConfigLoader Instance =>
        Living<ConfigLoader>.Instance ?? throw new InvalidOperationException("config loader is not started or deleted");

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
            Log.Error($"config:{fileName}.json is incorrect! {exception.Message}");
            return null;
        }
    }

    /// <summary>The rows of a table, each with its values by column; empty when there is no such file.</summary>
    /// <param name="asTexts">Leaves every value as it is written.</param>
    public JsonArray LoadCSVFileInJson(string fileName, bool asTexts = false) =>
        CSVParser.ParseInJson(GetConfigFileContent(fileName), asTexts);

    /// <summary>Empty when there is no such file, or a damaged one.</summary>
    public string GetConfigFileContent(string fileName) =>
        (World.Assets.Has<TextAsset>(fileName) ? World.Assets.Find<TextAsset>(fileName)?.Text : null) ?? "";

    /// <summary>Takes the texts of panels from a table with a column for each language.</summary>
    public void LoadLocalization(string text) { }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<ConfigLoader>.Instance = this;
    }
}
