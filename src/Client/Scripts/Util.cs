using Engine;

/// <summary>What the scripts' framework expects of the client.</summary>
public static class Util
{
    private static readonly Dictionary<string, string> languageCodes = new()
    {
        ["zh"] = "zh-CN",
        ["en"] = "en-US",
        ["de"] = "de-DE",
        ["ja"] = "ja-JP",
        ["ko"] = "korean",
        ["ru"] = "rus-RUS",
        ["th"] = "thai",
    };

    /// <summary>Calls a function of a script module. Null when there is none, or while no scripts run.</summary>
    /// <param name="module">May be the name of a copied object.</param>
    public static object?[]? CallMethod(string module, string func, params object?[] args) =>
        KvPackSystem.LuaManager.Instance?.CallFunction(SceneObjects.RemoveClonePostfix($"{module}.{func}"), args);

    /// <summary>The game's own code for the device's language; null for an unsupported one.</summary>
    public static string? GetSystemLanguageCode()
    {
        string language = World.Current.Device.Language;
        if (languageCodes.TryGetValue(language, out string? code))
            return code;
        Log.Warning(
            $" Util.GetSystemLanguageCode() cannot get language code, please check support if need!  system language is: {language}"
        );
        return null;
    }
}
