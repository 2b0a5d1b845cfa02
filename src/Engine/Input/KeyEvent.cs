namespace Engine;

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,
    Control = 2,
    Alt = 4,
}

/// <summary>A key went down or up while others were held. Whoever acts on it uses it, so that nobody else does.</summary>
public sealed class KeyEvent(Key key, bool isDown, KeyModifiers modifiers)
{
    public Key Key { get; } = key;
    public bool IsDown { get; } = isDown;
    public KeyModifiers Modifiers { get; } = modifiers;
    public bool IsUsed { get; private set; }

    public void Use() => IsUsed = true;
}
