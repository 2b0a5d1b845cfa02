using Engine;

/// <summary>Characters as scripts see them.</summary>
public static class CharacterHelper
{
    /// <inheritdoc cref="CharacterStatesManager.LoadStatesSetConfig"/>
    public static void LoadStatesSetConfig(string configName, Action? callback) =>
        CharacterStatesManager.LoadStatesSetConfig(configName, callback);

    /// <summary>Loads the AIs that the character names itself. The function is called in any case.</summary>
    public static void LoadExternalAI(SceneObject? character, Action? func)
    {
        if (character.OrNone()?.GetComponent<ExternalAILoader>() is { } loader)
            loader.Load(func);
        else
            func?.Invoke();
    }

    /// <summary>Loads its AIs for certain places, see <see cref="ExternalAILoader.LoadSpecifiedAI"/>.</summary>
    public static void LoadSpecifiedAI(SceneObject? character, int type, Action? func)
    {
        if (character.OrNone()?.GetComponent<ExternalAILoader>() is { } loader)
            loader.LoadSpecifiedAI(type, func);
        else
            func?.Invoke();
    }
}
