/// <summary>The shapes that a character's body may have.</summary>
public enum CharacterColliderType
{
    Box,
    Capsule,
}
