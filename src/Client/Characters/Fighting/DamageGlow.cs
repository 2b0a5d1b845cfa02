using Engine;

/// <summary>Lets a character light up when it is hit.</summary>
public sealed class DamageGlow
{
    /// <summary>Those that can glow.</summary>
    public List<Material> Materials { get; } = [];

    public void Show() { }

    /// <summary>Gives the materials their own colours back.</summary>
    public void Reset() { }
}
