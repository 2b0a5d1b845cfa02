using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings that stay from run to run, by text key. With a file, every change is on disk when the call returns; without
/// one they last as long as the game.
/// </summary>
public sealed class Preferences
{
    private string? path;
    private readonly SortedDictionary<string, string> values = new(StringComparer.Ordinal);

    /// <param name="path">A file that can't be read is put aside, or else left alone, and all keys are absent.</param>
    public Preferences(string? path = null)
    {
        this.path = path;
        if (File.Exists(path))
            Load(path);
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string missing = "") => values.GetValueOrDefault(key, missing);

    /// <summary>A value that is no whole number counts as missing.</summary>
    public int GetInt(string key, int missing = 0) =>
        int.TryParse(GetText(key), CultureInfo.InvariantCulture, out int value) ? value : missing;

    /// <summary>A value that is no number counts as missing.</summary>
    public float GetFloat(string key, float missing = 0f) =>
        float.TryParse(GetText(key), CultureInfo.InvariantCulture, out float value) ? value : missing;

    public void SetText(string key, string value)
    {
        if (values.TryGetValue(key, out string? old) && old == value)
            return;
        values[key] = value;
        Save();
    }

    public void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetText(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (values.Remove(key))
            Save();
    }

    private void Load(string file)
    {
        try
        {
            var stored = JsonSerializer.Deserialize<Dictionary<string, string?>>(File.ReadAllText(file));
            foreach ((string key, string? value) in stored ?? throw new JsonException("It holds nothing"))
                values[key] = value ?? "";
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be read and now lie at {PutAside(file)}: {exception.Message}");
        }
    }

    private string PutAside(string file)
    {
        string aside = file + ".damaged";
        try
        {
            File.Move(file, aside, overwrite: true);
            return aside;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            path = null; // It would be overwritten.
            return file;
        }
    }

    private void Save()
    {
        if (path == null)
            return;
        try
        {
            // A crash at any moment leaves the old file or the new one.
            string draft = path + ".draft";
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            File.WriteAllText(
                draft,
                JsonSerializer.Serialize(values, new JsonSerializerOptions { WriteIndented = true })
            );
            File.Move(draft, path, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be saved: {exception.Message}");
        }
    }
}
