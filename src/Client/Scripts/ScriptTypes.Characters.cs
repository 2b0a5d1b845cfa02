public static partial class ScriptTypes
{
    /// <summary>
    /// A property, not a static field: the field all reads it through Topics while the class
    /// initializes, and C# sets no order for the field initializers of a partial class across
    /// files, so a field here might still be null then.
    /// </summary>
    private static Type[] Characters =>
        [
            typeof(CharacterHelper),
            typeof(Player),
            typeof(Player.InitOptions),
            typeof(PlayerData),
            typeof(InputManager),
            typeof(GameplayObject),
            typeof(NetObject),
            typeof(Character),
            typeof(NPC),
            typeof(FightableCharacter),
            typeof(KvCharacterMoveAgent),
            typeof(CharacterEnhancement),
            typeof(CharacterCommand),
            typeof(Dialogue3DOptions),
            typeof(InvincibleStatusMask),
            typeof(CharacterStatusMask),
            typeof(WeaponType),
            typeof(Race),
            typeof(CharacterGender),
            typeof(CharacterWeight),
            typeof(BathStateProvider),
        ];
}
