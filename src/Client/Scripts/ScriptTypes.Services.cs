using Engine;

public static partial class ScriptTypes
{
    // Services of publishers and devices.
    private static Type[] Services =>
        [
            typeof(SDKManager),
            typeof(SDKConstants),
            typeof(PluginManager),
            typeof(DataTrackHelper),
            typeof(ADFunctionManager),
            typeof(PushNotificationManager),
            typeof(GameCenterManager),
            typeof(GameCenterUser),
            typeof(WebViewManager),
            typeof(ShareHelper),
            typeof(ShareRequest),
            typeof(ApplicationHelper),
        ];
}
