public static partial class ScriptTypes
{
    private static Type[] Characters =>
        [
            typeof(CharacterHelper),
            typeof(Race),
            typeof(CharacterGender),
            typeof(CharacterWeight),
            typeof(BathStateProvider),
        ];
}
