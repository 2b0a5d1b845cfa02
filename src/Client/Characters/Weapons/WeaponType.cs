public enum WeaponType
{
    None,
    Sword1H,
    Sword2H,
    Hammer,
    Claw,
    DoubleSword,
    Spear,
    Magic,
    Glove,
    Spike,
    Tachi,
    MachineGun,
    Sickle,
}

/// <summary><see cref="WeaponType"/> as bits, for sets. None belongs to no set.</summary>
[Flags]
public enum WeaponFlag
{
    Sword1H = 1,
    Sword2H = 2,
    Hammer = 4,
    Claw = 8,
    DoubleSword = 16,
    Spear = 32,
    Magic = 64,
    Glove = 128,
    Spike = 256,
    Tachi = 512,
    MachineGun = 1024,
    Sickle = 2048,
}

/// <summary>Gives the bit of a type of weapons.</summary>
public static class WeaponTypeConverter
{
    public static WeaponFlag ToFlag(WeaponType weapon) => (WeaponFlag)(1 << (int)weapon - 1);
}
