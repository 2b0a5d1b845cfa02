using System.Globalization;
using Lua;

namespace KvPackSystem;

/// <summary>
/// Parses tables of comma-separated values. The first line names the columns; lines whose first cell is empty are
/// skipped. A comma between quotes is part of the cell, and the quotes are removed.
/// </summary>
public static class CSVParser
{
    /// <summary>The prefix of a column's name that gives other columns' types: "__types:id-str;level-int".</summary>
    private const string TypesMark = "__types:";

    private static readonly string[] lineEnds = ["\r\n", "\n\r", "\n", "\r"];

    /// <summary>An object for each row. Cells become numbers where they look like numbers.</summary>
    /// <param name="asTexts">Keeps every cell as text, so that version 2.10 doesn't become the number 2.1.</param>
    public static JsonArray ParseInJson(string text, bool asTexts = false)
    {
        string[] lines = text.Split(lineEnds, StringSplitOptions.None);
        List<string> columns = SplitCells(lines[0]);
        var rows = new JsonArray();
        foreach (List<string> cells in RowsOf(lines))
        {
            var row = new JsonObject();
            foreach ((string column, string cell) in columns.Zip(cells))
                row[column] = asTexts ? cell : ToValue(cell);
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>A script table of rows. A cell that doesn't match its column's type is left out.</summary>
    public static TableHandle ParseInLua(string text)
    {
        string[] lines = text.Split(lineEnds, StringSplitOptions.None);
        List<string> columns = SplitCells(lines[0]);
        Dictionary<string, string> types = TypesIn(columns);
        TableHandle rows = ScriptHelp.NewTable(lines.Length, 0);
        foreach (List<string> cells in RowsOf(lines))
        {
            TableHandle row = ScriptHelp.NewTable(columns.Count, 0);
            foreach ((string column, string cell) in columns.Zip(cells))
                row[column] = types.TryGetValue(column, out string? type) ? ToValue(cell, type) : ToValue(cell);
            rows.Table.Append(row.Table);
        }
        return rows;
    }

    private static IEnumerable<List<string>> RowsOf(string[] lines)
    {
        foreach (string line in lines.Skip(1))
        {
            List<string> cells = SplitCells(line);
            if (cells[0] == "")
                continue;
            for (int i = 0; i < cells.Count; i++)
                cells[i] = cells[i].Trim('"');
            yield return cells;
        }
    }

    /// <summary>A comma separates two cells if an even number of quotes follows it.</summary>
    private static List<string> SplitCells(string line)
    {
        var cells = new List<string>();
        bool isOdd = line.Count(letter => letter == '"') % 2 != 0;
        int start = 0;
        for (int i = 0; i < line.Length; i++)
        {
            isOdd ^= line[i] == '"';
            if (line[i] != ',' || isOdd)
                continue;
            cells.Add(line[start..i]);
            start = i + 1;
        }
        cells.Add(line[start..]);
        return cells;
    }

    private static Dictionary<string, string> TypesIn(List<string> columns)
    {
        var types = new Dictionary<string, string>();
        foreach (
            string column in columns.Where(static column => column.StartsWith(TypesMark, StringComparison.Ordinal))
        )
        {
            foreach (string entry in column.Split(':')[1].Split(';'))
            {
                if (entry.Split('-') is not [var name, var type, ..])
                    throw new FormatException($"\"{entry}\" names no type");
                types[name] = type;
            }
        }
        return types;
    }

    private static object? ToValue(string cell, string type) =>
        type switch
        {
            "int" => ToWhole(cell),
            "float" => ToNumber(cell),
            "str" => cell,
            _ => null,
        };

    private static object ToValue(string cell) => ToWhole(cell) ?? ToNumber(cell) ?? cell;

    private static object? ToWhole(string cell) =>
        int.TryParse(cell, CultureInfo.InvariantCulture, out int whole) ? (long)whole : null;

    /// <summary>Rounds to single precision, which readers expect. "NaN" and infinity aren't numbers.</summary>
    private static object? ToNumber(string cell) =>
        float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
        && float.IsFinite(number)
            ? (double)number
            : null;
}
