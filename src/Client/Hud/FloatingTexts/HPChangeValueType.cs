/// <summary>Whom a change concerns, and how. It decides the colour of the text.</summary>
public enum HPChangeValueType
{
    None,
    Ignore,
    Treat,
    PlayerDamage,
    PlayerAttack,
    PlayerCrit,
    PetAttack,
    PlayerBreakAttack,
    PlayerBackAttack,
    PlayerSP,
    PlayerTP,
}
