/// <summary>Whom a change concerns, and how. It decides the colour of the text.</summary>
public enum HPChangeValueType
{
    None,

    /// <summary>It concerns nobody at this screen: bars move, but no text rises.</summary>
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
