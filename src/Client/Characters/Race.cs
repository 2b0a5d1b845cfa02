/// <summary>
/// Numbers races by position, from None at 0 to Hero at 7.
/// </summary>
public enum Race
{
    None,
    Human,
    Death,
    Plant,
    Demon,
    Animal,
    Element,
    Hero,
}
