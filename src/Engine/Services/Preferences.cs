using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small settings that stay from run to run, by text key. With a file, every change is on disk when the call returns; without
/// one they last as long as the game. Several windows may share a file: each writes only what it has changed itself.
/// </summary>
public sealed class Preferences
{
    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(2);
    private static readonly JsonSerializerOptions style = new() { WriteIndented = true };

    private string? path;
    private SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    private readonly HashSet<string> unsaved = [];
    private bool isFailing;
    private bool isSaving;

    /// <param name="path">A damaged file is put aside, or else left alone; what it held before its last change counts.</param>
    public Preferences(string? path = null)
    {
        this.path = path;
        if (path != null && Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(path))))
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
        unsaved.Add(key);
        Save();
    }

    public void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetText(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (!values.Remove(key))
            return;
        unsaved.Add(key);
        Save();
    }

    /// <summary>
    /// Makes a new value of the latest one, whichever window wrote that; no other window can change it in between. What else
    /// is changed meanwhile is saved with it.
    /// </summary>
    /// <param name="change">Gets "" where there is no value.</param>
    public void Change(string key, Func<string, string> change)
    {
        bool hasChanged = false;
        Save(Apply);
        if (!hasChanged)
            Apply(); // There is no file, or none that can be used.

        void Apply()
        {
            hasChanged = true;
            SetText(key, change(GetText(key)));
        }
    }

    /// <summary>
    /// Lets the windows that share the file take turns with something else as well. Null while another window has its turn, and
    /// where nobody can have one: without a file, or on a disk that can't be written.
    /// </summary>
    /// <param name="name">Stands in the name of a file beside this one.</param>
    public IDisposable? TryTakeTurn(string name)
    {
        if (path == null)
            return null;
        try
        {
            return FileTurn.TryTake(GateOf($"{path}.{name}"));
        }
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            return null;
        }
    }

    /// <summary>Tries again to write what could not be written before, if there is anything.</summary>
    public void Save()
    {
        if (unsaved.Count > 0)
            Save(null);
    }

    /// <param name="change">Happens while it is this window's turn to write.</param>
    private void Save(Action? change)
    {
        if (path == null || isSaving)
            return;
        isSaving = true;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            using FileStream turn =
                TryWaitForTurn(path) ?? throw new IOException($"Another window holds {GateOf(path)}");
            values = Merge(path);
            change?.Invoke();
            if (unsaved.Count == 0)
                return;
            WholeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, style), FormerOf(path), isSecret: true);
            unsaved.Clear();
            isFailing = false;
        }
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            if (!isFailing)
                Log.Exception(exception, "The preferences can't be saved");
            isFailing = true;
        }
        finally
        {
            isSaving = false;
        }
    }

    private void Load(string file)
    {
        string? fault;
        using (WaitToRead(file))
            fault = TryLoad(file);
        if (fault == null)
            return;
        Log.Exception(new DamagedPreferencesException(fault), nameof(Preferences));
        Save();
    }

    /// <summary>Returns what was wrong with the content, if anything.</summary>
    private string? TryLoad(string file)
    {
        try
        {
            values = ReadIfThere(file) ?? values;
            return null;
        }
        catch (JsonException exception)
        {
            string aside = PutAside(file);
            values = TryRead(FormerOf(file)) ?? values;
            unsaved.UnionWith(values.Keys);
            return $"The preferences were damaged and now lie at {aside}: {exception.Message}";
        }
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            values = TryRead(FormerOf(file)) ?? values;
            Log.Exception(exception, "The preferences can't be read");
            return null;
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
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            path = null; // It would be overwritten.
            return file;
        }
    }

    /// <summary>
    /// The stored values with other windows' changes, and ours. What can't be read now may hold some, so it must not be
    /// overwritten.
    /// </summary>
    private SortedDictionary<string, string> Merge(string file)
    {
        SortedDictionary<string, string>? merged = null;
        try
        {
            merged = ReadIfThere(file);
        }
        catch (JsonException) { } // Ours is whole.
        if (merged == null)
            return values;
        foreach (string key in unsaved)
        {
            if (values.TryGetValue(key, out string? value))
                merged[key] = value;
            else
                merged.Remove(key);
        }
        return merged;
    }

    private static string FormerOf(string file) => file + ".former";

    private static string GateOf(string file) => file + ".lock";

    /// <summary>One window at a time changes the file. Null if the others take too long.</summary>
    private static FileStream? TryWaitForTurn(string file)
    {
        for (long start = Stopwatch.GetTimestamp(); ; Thread.Sleep(1))
        {
            if (FileTurn.TryTake(GateOf(file)) is { } turn)
                return turn;
            if (Stopwatch.GetElapsedTime(start) >= longestWait)
                return null;
        }
    }

    /// <summary>Waits for whoever is writing. Where no lock can be made nobody is.</summary>
    private static FileStream? WaitToRead(string file)
    {
        try
        {
            return TryWaitForTurn(file);
        }
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            return null;
        }
    }

    private static SortedDictionary<string, string>? TryRead(string file)
    {
        try
        {
            return ReadIfThere(file);
        }
        catch (Exception exception) when (exception is JsonException || IsOfTheDisk(exception))
        {
            return null;
        }
    }

    private static SortedDictionary<string, string>? ReadIfThere(string file)
    {
        if (!File.Exists(file))
            return null;
        var stored = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(file));
        var read = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach ((string key, JsonElement value) in stored ?? throw new JsonException("It holds nothing"))
            read[key] = value.ToString(); // People may have written a plain number.
        return read;
    }

    private static bool IsOfTheDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
