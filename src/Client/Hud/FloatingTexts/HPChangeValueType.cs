/// <summary>The type of a change, which determines the text's colour.</summary>
public enum HPChangeValueType
{
    None,

    /// <summary>Doesn't concern the local player: bars are updated, but no text is shown.</summary>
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
