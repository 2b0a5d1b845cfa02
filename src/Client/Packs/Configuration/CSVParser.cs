using System.Globalization;

namespace KvPackSystem;

/// <summary>
/// Reads tables of values between commas. The first line names the columns; lines whose first cell is empty don't count.
/// Quotes keep commas together and are taken off.
/// </summary>
public static class CSVParser
{
    private static readonly string[] lineEnds = ["\r\n", "\n\r", "\n", "\r"];

    /// <summary>An object for each row. Cells become numbers where they look like numbers.</summary>
    /// <param name="asTexts">Leaves every cell as it is written: version 2.10 isn't the number 2.1.</param>
    public static JsonArray ParseInJson(string text, bool asTexts = false)
    {
        string[] lines = text.Split(lineEnds, StringSplitOptions.None);
        List<string> columns = SplitCells(lines[0]);
        var rows = new JsonArray();
        foreach (string line in lines.Skip(1))
        {
            List<string> cells = SplitCells(line);
            if (cells[0] == "")
                continue;
            var row = new JsonObject();
            foreach ((string column, string cell) in columns.Zip(cells))
                row[column] = asTexts ? cell.Trim('"') : ToValue(cell.Trim('"'));
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>A comma parts two cells when the number of quotes behind it is even.</summary>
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

    private static object ToValue(string cell)
    {
        if (int.TryParse(cell, CultureInfo.InvariantCulture, out int whole))
            return (long)whole;
        return
            float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            && float.IsFinite(number)
            ? (double)number
            : cell;
    }
}
