/// <summary>The kinds of food.</summary>
public enum EFoodType
{
    None,
    Food,
    KillFood,
    FoodBuff,

    /// <summary>Goes to the player who stays near it for long enough.</summary>
    FoodRune,
    Crown,

    /// <summary>Carried about, not eaten.</summary>
    Pickable,
}
