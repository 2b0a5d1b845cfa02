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
    private const int MaxFileLength = 8 << 20;

    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(2);
    private static readonly JsonSerializerOptions style = new() { WriteIndented = true };

    private readonly string? path;
    private SortedDictionary<string, string> values = new(StringComparer.Ordinal);
    private readonly HashSet<string> unsaved = [];
    private bool knowsStored = true;
    private bool isFailing;
    private bool isSaving;

    /// <param name="path">A damaged file is renamed, and its previous version used.</param>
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

    /// <summary>Keeps a value that can't be used under another key, so that it can be repaired, and tells the player.</summary>
    public void PutAside(string key)
    {
        string aside = key + "-damaged";
        string damaged = GetText(key);
        Delete(key);
        SetText(aside, damaged);
        Log.Exception(new LostPreferencesException($"{key} was damaged, and is kept as {aside}"), nameof(Preferences));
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
            WholeFile.Write(path, Serialize(path), FormerOf(path), isSecret: true);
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
        using FileStream? turn = WaitToRead(file);
        try
        {
            values = ReadStored(file) ?? values;
        }
        catch (Exception exception) when (IsOfTheDisk(exception))
        {
            SortedDictionary<string, string>? former = TryRead(FormerOf(file));
            knowsStored = former != null;
            values = former ?? values;
            Log.Exception(exception, "The preferences can't be read");
        }
    }

    /// <summary>
    /// The stored values, which may contain other windows' changes, with our unsaved ones on top. Throws when the file
    /// can't be read at the moment, so that it isn't overwritten.
    /// </summary>
    private SortedDictionary<string, string> Merge(string file)
    {
        SortedDictionary<string, string>? merged = ReadStored(file);
        if (merged == null)
            return values;
        foreach (string key in unsaved)
        {
            // What began anew while the stored values couldn't be read must not replace a player's progress.
            if (!knowsStored && merged.ContainsKey(key))
                continue;
            if (values.TryGetValue(key, out string? value))
                merged[key] = value;
            else
                merged.Remove(key);
        }
        knowsStored = true;
        return merged;
    }

    /// <summary>
    /// The values on the disk; null if there are none. The file's former version counts while there is no whole file:
    /// the game may have ended while it saved. What is damaged is put aside; throws if it can't be.
    /// </summary>
    private SortedDictionary<string, string>? ReadStored(string file)
    {
        string? fault = null;
        SortedDictionary<string, string>? stored = null;
        foreach (string version in (string[])[file, FormerOf(file)])
        {
            try
            {
                stored ??= ReadIfThere(version);
            }
            catch (JsonException exception)
            {
                string aside = version + ".damaged";
                File.Move(version, aside, overwrite: true);
                fault ??= $"The preferences were damaged and now lie at {aside}: {exception.Message}";
            }
        }
        if (fault != null)
            Log.Exception(
                stored == null && values.Count == 0
                    ? new LostPreferencesException(fault)
                    : new DamagedPreferencesException(fault),
                nameof(Preferences)
            );
        return stored;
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
        if (new FileInfo(file).Length > MaxFileLength)
            throw new JsonException("It is too long");
        var read = new SortedDictionary<string, string>(StringComparer.Ordinal);
        try
        {
            var stored = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(File.ReadAllText(file));
            foreach ((string key, JsonElement value) in stored ?? throw new JsonException("It holds nothing"))
                read[key] = value.ToString(); // Someone may have edited the file by hand and written a plain number.
        }
        catch (InvalidOperationException exception) // Half a surrogate pair.
        {
            throw new JsonException(exception.Message, exception);
        }
        return read;
    }

    /// <summary>
    /// What the file shall hold. If that became too long to be read again, our longest changes are refused: settings and
    /// progress are short.
    /// </summary>
    private byte[] Serialize(string file)
    {
        byte[] content = JsonSerializer.SerializeToUtf8Bytes(values, style);
        long excess = content.Length - MaxFileLength;
        if (excess <= 0)
            return content;
        SortedDictionary<string, string> stored = ReadStored(file) ?? [];
        string[] longest = [.. unsaved.Where(values.ContainsKey).OrderByDescending(LengthOf)];
        int refused = 0;
        for (; excess > 0 && refused < longest.Length; refused++)
        {
            string key = longest[refused];
            excess -= LengthOf(key);
            values.Remove(key);
            if (!stored.TryGetValue(key, out string? former))
                continue;
            values[key] = former;
            excess += LengthOf(key);
        }
        Log.Error($"The preferences have no room for {refused} changes, such as that of {longest.FirstOrDefault()}");
        return JsonSerializer.SerializeToUtf8Bytes(values, style);

        int LengthOf(string key) =>
            JsonSerializer.SerializeToUtf8Bytes(key).Length + JsonSerializer.SerializeToUtf8Bytes(values[key]).Length;
    }

    private static bool IsOfTheDisk(Exception exception) => exception is IOException or UnauthorizedAccessException;
}
