public static partial class ScriptTypes
{
    // What publishers and devices offer.
    private static Type[] Services =>
        [
            typeof(SDKManager),
            typeof(SDKConstants),
            typeof(PluginManager),
            typeof(ApplicationHelper),
            typeof(PushNotificationManager),
            typeof(GameCenterManager),
        ];
}
