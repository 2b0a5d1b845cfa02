using System.Globalization;
using Lua;

/// <summary>A status effect that certain puppets and projectiles bring. Only scripts ask for it.</summary>
public class BuffForEffectStateData : IDataRow
{
    public string requiredBuff = "";
    public int targetType;
    public string effectName = "";
    public int effectLevel;
    public readonly List<int> affectPuppets = [];
    public readonly List<string> affectProjectiles = [];

    public void From(TableHandle lt)
    {
        requiredBuff = lt.GetString("requiredBuff");
        targetType = lt.GetInt("targetType");
        effectName = lt.GetString("effectName");
        effectLevel = lt.GetInt("effectLevel");
        if (lt.TryGetValue("affectPuppets", out TableHandle? puppets) && puppets != null)
        {
            foreach (object? id in puppets.GetArrayEnumerator<object?>())
                affectPuppets.Add(Convert.ToInt32(id, CultureInfo.InvariantCulture));
        }
        if (lt.TryGetValue("affectProjectiles", out TableHandle? projectiles) && projectiles != null)
            affectProjectiles.AddRange(projectiles.GetArrayEnumerator<string>());
    }
}
