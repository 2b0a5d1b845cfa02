/// <summary>Which of several characters is meant.</summary>
public enum CharacterFindMode
{
    Closest,
    Farthest,
    Random,
}
