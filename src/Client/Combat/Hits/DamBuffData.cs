using Lua;

/// <summary>
/// Factors for hits on characters that have certain status effects, for other rooms. No hit of the game looks at them.
/// </summary>
public class DamBuffData
{
    public readonly List<DamBuffNodeData> damDataMap = [];

    public void From(TableHandle lt)
    {
        damDataMap.Clear();
        foreach (TableHandle row in lt.GetArrayEnumerator<TableHandle>())
            damDataMap.Add(DamBuffNodeData.From(row));
    }
}

/// <summary>The factor for one status effect.</summary>
public struct DamBuffNodeData
{
    public string statusName;
    public float efficiency;

    public static DamBuffNodeData From(TableHandle lt) =>
        new() { statusName = lt.GetString("statusName"), efficiency = lt.GetFloat("efficiency") };
}
