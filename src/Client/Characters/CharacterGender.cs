/// <summary>
/// Tells a character's gender; numbering starts at 1, so a default value matches neither.
/// </summary>
public enum CharacterGender
{
    Woman = 1,
    Man = 2,
}
