public enum CharacterGender
{
    Woman = 1,
    Man = 2,
}

/// <summary><see cref="CharacterGender"/> as bits, for sets.</summary>
[Flags]
public enum GenderFlag
{
    Woman = 1,
    Man = 2,
}

public static class GenderConverter
{
    public static GenderFlag ToFlag(CharacterGender gender) => (GenderFlag)(1 << (int)gender - 1);
}
