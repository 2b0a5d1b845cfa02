/// <summary>
/// Numbers weapon types by position, from None at 0 to Sickle at 12.
/// </summary>
public enum WeaponType
{
    None,
    Sword1H,
    Sword2H,
    Hammer,
    Claw,
    DoubleSword,
    Spear,
    Magic,
    Glove,
    Spike,
    Tachi,
    MachineGun,
    Sickle,
}
