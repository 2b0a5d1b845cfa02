/// <summary>The tags of scene objects.</summary>
public static class GameTag
{
    public const string Player = "Player";
    public const string Monster = "Monster";
    public const string Puppet = "Puppet";
    public const string SceneMusic = "SceneMusic";
    /// <summary>
    /// GameLayer.Name spells a layer the same way, but the two constants are separate: changing one
    /// leaves the other.
    /// </summary>
    public const string CloakGrass = "CloakGrass";
    public const string EyeSight = "EyeSight";
}
