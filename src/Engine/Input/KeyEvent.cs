namespace Engine;

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,
}

/// <summary>A key press or release. The handler that acts on it marks it as used, so that no other does.</summary>
public sealed class KeyEvent(Key key, bool isDown, KeyModifiers modifiers)
{
    /// <summary>The key by its place, with the name that it has on an American keyboard.</summary>
    public Key Key { get; } = key;

    /// <summary>
    /// For shortcuts that are known by their letters: the key with the letter that this one writes on the player's
    /// keyboard. The same as <see cref="Key"/> where that isn't a Latin letter.
    /// </summary>
    public Key Letter { get; internal init; } = key;

    /// <summary>How much of <see cref="Input.Typed"/> was typed before.</summary>
    internal int TypedBefore { get; init; }

    public bool IsDown { get; } = isDown;
    public KeyModifiers Modifiers { get; } = modifiers;
    public bool IsUsed { get; private set; }

    public void Use() => IsUsed = true;
}
