using Engine;

/// <summary>Something to fight with. Its kind decides what its bearer can do.</summary>
public class Weapon : Component
{
    public WeaponType weaponType;

    /// <summary>The template for the other hand.</summary>
    public SceneObject? secondaryPrefab;

    /// <summary>Clips that replace those of the weapon's main AI.</summary>
    public AnimOverrideInfo[] animOverrideInfos = [];
}
