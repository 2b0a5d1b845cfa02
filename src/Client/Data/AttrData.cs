using System.Globalization;
using Lua;

/// <summary>One attribute of the monsters with one tag: a value for each level, in the cells level1, level2 ...</summary>
public class AttrData : IDataRow
{
    public const string LEVEL_ROOT = "level";

    public string tag = "";
    public readonly Dictionary<int, float> values = [];

    public void From(TableHandle lt)
    {
        tag = lt.GetString("tag");
        foreach ((object key, _) in lt.Entries)
        {
            if (key is not string cell || !cell.StartsWith(LEVEL_ROOT))
                continue;
            string level = cell.Replace(LEVEL_ROOT, "");
            values[int.Parse(level, CultureInfo.InvariantCulture)] = lt.GetFloat(cell);
        }
    }
}
