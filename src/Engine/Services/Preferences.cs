using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Settings by key that are kept between runs. With a file, every change is on disk when the call returns; without one
/// they last as long as the process. Several windows can share a file: each writes only the keys that it has changed.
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

    /// <param name="path">A damaged file is renamed if possible, and its previous version used.</param>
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
    /// Reads the latest stored value, changes it and writes it back while holding the file's lock, so that no window's
    /// change is lost. Other keys set within <paramref name="change"/> are saved with it.
    /// </summary>
    /// <param name="change">Gets the present value, or "" if there is none, and returns the new one.</param>
    public void Change(string key, Func<string, string> change)
    {
        bool hasChanged = false;
        Save(Apply);
        if (!hasChanged)
            Apply(); // There is no file, or it couldn't be locked or read.

        void Apply()
        {
            hasChanged = true;
            SetText(key, change(GetText(key)));
        }
    }

    /// <summary>
    /// Takes a named lock that all windows with the same file share. Null while another window holds it, without a
    /// file, or on a disk that can't be written.
    /// </summary>
    /// <param name="name">Becomes part of the lock file's name.</param>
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

    /// <summary>Takes over what other windows have changed meanwhile.</summary>
    public void Refresh()
    {
        if (path == null)
            return;
        using FileStream? turn = WaitToRead(path);
        try
        {
            values = Merge(path);
        }
        catch (Exception exception) when (IsOfTheDisk(exception)) { } // Keeps the known values.
    }

    /// <summary>Tries again to write what could not be written before, if there is anything.</summary>
    public void Save()
    {
        if (unsaved.Count > 0)
            Save(null);
    }

    /// <param name="change">Called while this window holds the lock.</param>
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

    /// <summary>Loads the values and returns a message if the file was damaged; otherwise null.</summary>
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
            path = null; // Without a path nothing is written, so the damaged file isn't overwritten.
            return file;
        }
    }

    /// <summary>
    /// The stored values, which may contain other windows' changes, with our unsaved ones on top. Throws when the file
    /// can't be read at the moment, so that it isn't overwritten.
    /// </summary>
    private SortedDictionary<string, string> Merge(string file)
    {
        SortedDictionary<string, string>? merged = null;
        try
        {
            merged = ReadIfThere(file);
        }
        catch (JsonException) { } // The file is damaged; our values replace it.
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

    /// <summary>Waits for the file's lock. Null if other windows hold it for too long.</summary>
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

    /// <summary>Waits for the lock before reading. Null also if none can be made: then no window writes.</summary>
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
            read[key] = value.ToString(); // Someone may have edited the file by hand and written a plain number.
        return read;
    }

    private static bool IsOfTheDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
