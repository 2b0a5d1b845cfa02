public enum CharacterGender
{
    Woman = 1,
    Man = 2,
}

/// <summary>Genders as bits, for sets in tools and other rooms.</summary>
[Flags]
public enum GenderFlag
{
    Woman = 1,
    Man = 2,
}

/// <summary>Gives the bit of a gender.</summary>
public static class GenderConverter
{
    public static GenderFlag ToFlag(CharacterGender gender) => (GenderFlag)(1 << (int)gender - 1);
}
