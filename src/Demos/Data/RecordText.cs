/*
 * Turns data records and script tables into text, finding a record's members by reflection. For
 * records, Summarize and Describe get their values from Members and pass them to Write, which
 * calls itself for the entries of a list and, through WriteItem, for the members of nested items.
 * No results are kept between calls, so each one reads the record afresh.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using Lua;

/// <summary>Formats records of the design tables as readable text.</summary>
internal static class RecordText
{
    private const BindingFlags Visible = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>Members that may contain a record's name.</summary>
    private static readonly string[] names = ["name", "stateName", "fxName", "configID"];

    /// <summary>"MonsterSkillData" is "Monster Skill".</summary>
    public static string NameOf(Type type)
    {
        var name = new StringBuilder();
        // A space goes only between a small letter and a capital, so a run of capitals stays
        // together: "SkillAIData" becomes "SkillAI" and then "Skill AI".
        foreach (char letter in type.Name.Replace("Data", "").Replace("Config", ""))
            name.Append(char.IsUpper(letter) && name.Length > 0 && char.IsLower(name[^1]) ? " " : "").Append(letter);
        return name.ToString();
    }

    /// <summary>The name of a record, and its key.</summary>
    public static (string Name, string Key) Summarize(object record)
    {
        // The first member whose name ends in "ID", in either case, is the key. Without one,
        // FirstOrDefault gives an empty pair with a null value, and the key reads "none".
        string key = Write(Members(record).FirstOrDefault(member => member.Name.EndsWith("ID", true, null)).Value);
        if (Find(record, "level") is int level)
            key += $" / {level}";
        // The order of the names array decides which member wins; missing, empty and non-string
        // ones are passed over.
        string? name = names.Select(wanted => Find(record, wanted)).OfType<string>().FirstOrDefault(text => text != "");
        return (name ?? NameOf(record.GetType()), key);
    }

    /// <summary>A line for each value that isn't empty.</summary>
    public static string Describe(object record) =>
        string.Join(
            '\n',
            from member in Members(record)
            let text = Write(member.Value)
            where text is not ("" or "0" or "no" or "none")
            select Line(member.Name, text)
        );

    /// <summary>A line for each entry of a script's table.</summary>
    public static string Describe(TableHandle table) =>
        string.Join('\n', table.Entries.Select(entry => Line(Write(entry.Key), Write(entry.Value))));

    /// <summary>
    /// Gives null both for a missing member and for one that holds null.
    /// </summary>
    public static object? Find(object record, string member) =>
        Members(record).FirstOrDefault(found => found.Name == member).Value;

    /// <summary>
    /// The order of the cases matters: a string is also an IEnumerable and would otherwise be split
    /// into letters. Fractions keep at most four decimals, so 0.00001 becomes "0", which Describe
    /// then leaves out.
    /// </summary>
    public static string Write(object? value) =>
        value switch
        {
            null => "none",
            string text => text,
            bool truth => truth ? "yes" : "no",
            TableHandle table => ScriptHelp.DumpToString(table) ?? "",
            FunctionHandle => "function",
            IEnumerable list => string.Join(", ", list.Cast<object?>().Select(Write)),
            float or double => ((IFormattable)value).ToString("0.####", CultureInfo.InvariantCulture),
            IListItem or IDataRow or BuffTimeBonus or AttackBoxBuffInfo => WriteItem(value),
            SkillPassiveData.EffectInfo or SkillAIData.DistanceInfo => WriteItem(value),
            _ => value.ToString() ?? "",
        };

    private static string Line(string name, string text) => $"[B06A2C]{name}[-]  {text}";

    private static string WriteItem(object item) =>
        string.Join(' ', Members(item).Select(member => Write(member.Value)));

    /// <summary>
    /// Properties come before fields, because false sorts before true; within each kind, the
    /// metadata token keeps a stable order that doesn't rely on GetMembers.
    /// </summary>
    private static IEnumerable<(string Name, object? Value)> Members(object record) =>
        record
            .GetType()
            .GetMembers(Visible)
            .Where(member => member is FieldInfo or PropertyInfo)
            .OrderBy(member => member is FieldInfo)
            .ThenBy(member => member.MetadataToken)
            .Select(member =>
                (member.Name, (member as FieldInfo)?.GetValue(record) ?? (member as PropertyInfo)?.GetValue(record))
            );
}
