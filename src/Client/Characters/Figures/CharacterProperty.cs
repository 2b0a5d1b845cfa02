/// <summary>A character's element, see <see cref="PropertyDataManager"/>.</summary>
public enum CharacterProperty
{
    None,
    Fire,
    Ice,
    Dark,
    Holy,
    Thunder,
}

/// <summary><see cref="CharacterProperty"/> as bits, for sets. None belongs to no set.</summary>
[Flags]
public enum PropertyFlag
{
    Fire = 1,
    Ice = 2,
    Dark = 4,
    Holy = 8,
    Thunder = 16,
}

public static class PropertyConverter
{
    public static PropertyFlag ToFlag(CharacterProperty property) => (PropertyFlag)(1 << (int)property - 1);
}
