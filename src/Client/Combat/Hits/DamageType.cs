public enum DamageType
{
    Physical,
    Magical,
}

public static class DamageTypeConverter
{
    public static DamageType From(int type) => type == 1 ? DamageType.Magical : DamageType.Physical;
}
