/*
 * Opens the connection classes and the JSON containers to scripts, through the Network entry of
 * Topics.
 */
using Korlink;

public static partial class ScriptTypes
{
    private static Type[] Network =>
        [
            typeof(KorlinkClientManager),
            typeof(KorlinkClient),
            typeof(KorlinkClientSocketIO),
            typeof(NetworkProtocol),
            typeof(KetamaHashHelper),
            typeof(JsonObject),
            typeof(JsonArray),
        ];
}
