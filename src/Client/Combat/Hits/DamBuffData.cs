using Lua;

/// <summary>How strong a hit is against characters that have certain status effects.</summary>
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

public struct DamBuffNodeData
{
    public string statusName;
    public float efficiency;

    public static DamBuffNodeData From(TableHandle lt) =>
        new() { statusName = lt.GetString("statusName"), efficiency = lt.GetFloat("efficiency") };
}
