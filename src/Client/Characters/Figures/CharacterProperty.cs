/// <summary>The elements that <see cref="PropertyDataManager"/> relates. No character of the game has one.</summary>
public enum CharacterProperty
{
    None,
    Fire,
    Ice,
    Dark,
    Holy,
    Thunder,
}

/// <summary>Elements as bits, for sets in tools and other rooms. None belongs to no set.</summary>
[Flags]
public enum PropertyFlag
{
    Fire = 1,
    Ice = 2,
    Dark = 4,
    Holy = 8,
    Thunder = 16,
}

/// <summary>Gives the bit of an element.</summary>
public static class PropertyConverter
{
    public static PropertyFlag ToFlag(CharacterProperty property) => (PropertyFlag)(1 << (int)property - 1);
}
