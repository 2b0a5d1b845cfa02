/// <summary>Who of several is meant.</summary>
public enum CharacterFindMode
{
    Closest,
    Farthest,
    Random,
}
