// Values that a set can hold: each as one bit of an int, value 1 the lowest. The value 0 belongs to no set.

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

[Flags]
public enum GenderFlag
{
    Woman = 1,
    Man = 2,
}

public enum CharacterProperty
{
    None,
    Fire,
    Ice,
    Dark,
    Holy,
    Thunder,
}

[Flags]
public enum PropertyFlag
{
    Fire = 1,
    Ice = 2,
    Dark = 4,
    Holy = 8,
    Thunder = 16,
}

[Flags]
public enum CareerFlag
{
    Swordsman = 1,
    Knight = 2,
    Magician = 4,
    DivineOfficer = 8,
    Assassin = 16,
}

public static class WeaponTypeConverter
{
    /// <summary>
    /// Subtraction binds tighter than the shift, so value 3 gives 1 &lt;&lt; 2 = 4, Hammer. For
    /// value 0 the count is -1, which C# masks to 31: the result is the sign bit, which no member
    /// uses.
    /// </summary>
    public static WeaponFlag ToFlag(WeaponType weapon) => (WeaponFlag)(1 << (int)weapon - 1);
}

public static class GenderConverter
{
    public static GenderFlag ToFlag(CharacterGender gender) => (GenderFlag)(1 << (int)gender - 1);
}

public static class PropertyConverter
{
    /// <summary>
    /// Holy is 4 in CharacterProperty and becomes 1 &lt;&lt; 3 = 8 here, so both enums must list
    /// the elements in the same order.
    /// </summary>
    public static PropertyFlag ToFlag(CharacterProperty property) => (PropertyFlag)(1 << (int)property - 1);
}

public static class CareerConverter
{
    public static CareerFlag ToFlag(int careerID) => (CareerFlag)(1 << careerID - 1);
}
