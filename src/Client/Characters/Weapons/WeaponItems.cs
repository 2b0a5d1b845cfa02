using Engine;

/// <summary>Weapons by number.</summary>
[Data]
public class WeaponItems
{
    public WeaponItem[] weaponItems = [];
}

[Data]
public class WeaponItem
{
    public int id;
    public string weapon = "";
}
