using Engine;

/// <summary>The weapon in one of a character's slots.</summary>
[Data]
public class WeaponInfo
{
    public string? resName;

    /// <summary>The template, once it is loaded.</summary>
    public SceneObject? prefab;
    public SceneObject? main;

    /// <summary>What the other hand holds, if the weapon is for both.</summary>
    public SceneObject? secondary;

    /// <summary>The weapon is loading, and the character still holds the former one.</summary>
    internal bool IsLoading { get; set; }

    /// <summary>Whether the weapon of that name is in hand already.</summary>
    public bool IsSame(string? name) => resName == name && main.IsAlive() && !IsLoading;
}
