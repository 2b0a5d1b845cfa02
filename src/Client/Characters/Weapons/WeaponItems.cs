using Engine;

/// <summary>A list of weapons, for tools. The game itself finds a weapon in the wardrobe.</summary>
[Data]
public class WeaponItems
{
    public WeaponItem[] weaponItems = [];
}

/// <summary>A weapon's number and name.</summary>
[Data]
public class WeaponItem
{
    public int id;
    public string weapon = "";
}
