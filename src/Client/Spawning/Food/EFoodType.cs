/// <summary>What a piece of food is.</summary>
public enum EFoodType
{
    None,
    Food,
    KillFood,
    FoodBuff,

    /// <summary>Belongs to whoever stays near it for long enough.</summary>
    FoodRune,
    Crown,

    /// <summary>Carried about, not eaten.</summary>
    Pickable,
}
