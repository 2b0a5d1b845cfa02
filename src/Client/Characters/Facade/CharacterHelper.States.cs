public static partial class CharacterHelper
{
    /// <inheritdoc cref="CharacterStatesManager.LoadStatesSetConfig"/>
    public static void LoadStatesSetConfig(string configName, Action? callback) =>
        CharacterStatesManager.LoadStatesSetConfig(configName, callback);
}
