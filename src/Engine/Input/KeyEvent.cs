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
    public Key Key { get; } = key;
    public bool IsDown { get; } = isDown;
    public KeyModifiers Modifiers { get; } = modifiers;
    public bool IsUsed { get; private set; }

    public void Use() => IsUsed = true;
}
