/// <summary>
/// Kinds of rune, which FoodData.From reads from a food's row.
/// </summary>
public enum ERuneType
{
    None,
    Water,
    Fire,
    Soil,
}
