using Lua;

/// <summary>A dragon's damage and fury from a script's table, for other rooms. The game has no dragons.</summary>
public struct DragonData
{
    public float tpDamage;
    public float efficiency;
    public float initFury;

    public void From(TableHandle lt)
    {
        initFury = lt.GetFloat("initFury");
        tpDamage = lt.GetFloat("tpDamage");
        efficiency = lt.GetFloat("efficiency");
    }
}
