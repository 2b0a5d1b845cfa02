/// <summary>Two kinds of damage, for other rooms. The game's damage isn't divided.</summary>
public enum DamageType
{
    Physical,
    Magical,
}

/// <summary>Converts the number of a design table.</summary>
public static class DamageTypeConverter
{
    public static DamageType From(int type) => type == 1 ? DamageType.Magical : DamageType.Physical;
}
