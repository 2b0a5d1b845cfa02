/// <summary>Careers as bits, for sets in tools and other rooms. Career 1 has the lowest.</summary>
[Flags]
public enum CareerFlag
{
    Swordsman = 1,
    Knight = 2,
    Magician = 4,
    DivineOfficer = 8,
    Assassin = 16,
}

/// <summary>Gives the bit of a career.</summary>
public static class CareerConverter
{
    public static CareerFlag ToFlag(int careerID) => (CareerFlag)(1 << careerID - 1);
}
