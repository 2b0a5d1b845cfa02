/*
 * Keeps script tables under string keys in two dictionaries, so one key can hold both a record and
 * an array. The public getters and setters only pick the dictionary and leave the key rules to Get
 * and Set. Both dictionaries are emptied when World.Changed is raised.
 */
using Engine;
using Lua;

/// <summary>Script tables that scripts store by key and fetch later; single records and arrays are separate.</summary>
public static class DataManager
{
    private static readonly Dictionary<string, TableHandle?> database = [];
    private static readonly Dictionary<string, TableHandle?> databaseArray = [];

    static DataManager() => World.Changed += ClearAll;

    public static TableHandle? GetRecord(string? key) => Get(database, key);

    public static void SetRecord(string? key, TableHandle? record) => Set(database, key, record);

    public static TableHandle? GetRecordArray(string? key) => Get(databaseArray, key);

    public static void SetRecordArray(string? key, TableHandle? record) => Set(databaseArray, key, record);

    public static void RemoveRecord(string? key)
    {
        database.Remove(key ?? "");
        databaseArray.Remove(key ?? "");
    }

    public static void ClearAll()
    {
        database.Clear();
        databaseArray.Clear();
    }

    /// <summary>
    /// A null key is looked up as "", which Set never stores, so it yields null.
    /// </summary>
    private static TableHandle? Get(Dictionary<string, TableHandle?> records, string? key) =>
        records.GetValueOrDefault(key ?? "");

    private static void Set(Dictionary<string, TableHandle?> records, string? key, TableHandle? record)
    {
        if (string.IsNullOrEmpty(key))
            return;
        // Only a warning: the null still replaces any earlier record, and Get then answers as for
        // a missing key.
        if (record is null)
            Log.Warning($"try to set a null record \"{key}\"");
        records[key] = record;
    }
}
