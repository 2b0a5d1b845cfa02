using Lua;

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
