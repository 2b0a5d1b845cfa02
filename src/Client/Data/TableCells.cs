using Lua;

/// <summary>Cells that only design tables have.</summary>
internal static class TableCells
{
    /// <summary>
    /// Reads an enumeration's member by its name or number; an empty cell gives the member 0. An unknown number stays,
    /// since it may belong to a later version, but its author hears of it.
    /// </summary>
    public static T GetEnum<T>(this TableHandle lt, string key)
        where T : struct, Enum
    {
        string text = lt.GetString(key);
        if (text == "")
            return default;
        // Enum.TryParse would accept a comma-separated list of names as well.
        string fault = $"{key}: there is no {typeof(T).Name} '{text}'";
        if (text.Contains(',') || !Enum.TryParse(text, out T value))
            throw new FormatException(fault);
        if (!Enum.IsDefined(value) && !value.Equals(default(T)))
            DataTable.Warn(fault);
        return value;
    }

    /// <summary>A table that the row must have, even if it is empty.</summary>
    public static TableHandle GetTable(this TableHandle lt, string key) =>
        lt.TryGetValue(key, out TableHandle? table) && table != null
            ? table
            : throw new FormatException($"{key}: a table is missing here");

    /// <summary>The records of an array; none where there is no such array.</summary>
    public static IEnumerable<T> GetRecords<T>(this TableHandle lt, string key)
        where T : IDataRow, new() =>
        lt.TryGetValue(key, out TableHandle? rows) && rows != null ? DataTable.Read<T>(rows) : [];
}
