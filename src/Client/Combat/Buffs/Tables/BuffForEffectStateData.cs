/*
 * Holds one table row that links an effect to puppet IDs and projectile names. From fills it from
 * a Lua table and adds to the two lists without clearing them, so it should run once per instance.
 */
using System.Globalization;
using Engine;
using Lua;

/// <summary>A status effect that certain puppets and projectiles bring. Only scripts ask for it.</summary>
public class BuffForEffectStateData : IDataRow
{
    [Unread]
    public string requiredBuff = "";

    [Unread]
    public int targetType;

    [Unread]
    public string effectName = "";

    [Unread]
    public int effectLevel;
    public readonly List<int> affectPuppets = [];
    public readonly List<string> affectProjectiles = [];

    public void From(TableHandle lt)
    {
        requiredBuff = lt.GetString("requiredBuff");
        targetType = lt.GetInt("targetType");
        effectName = lt.GetString("effectName");
        effectLevel = lt.GetInt("effectLevel");
        // A missing or null column leaves the list empty.
        if (lt.TryGetValue("affectPuppets", out TableHandle? puppets) && puppets != null)
        {
            // The IDs are read as objects and converted, so numbers and numeric text both work;
            // text that isn't a number throws.
            foreach (object? id in puppets.GetArrayEnumerator<object?>())
                affectPuppets.Add(Convert.ToInt32(id, CultureInfo.InvariantCulture));
        }
        if (lt.TryGetValue("affectProjectiles", out TableHandle? projectiles) && projectiles != null)
            affectProjectiles.AddRange(projectiles.GetArrayEnumerator<string>());
    }
}
