public static partial class ScriptTypes
{
    // What publishers and devices offer.
    private static Type[] Services =>
        [
            typeof(SDKManager),
            typeof(SDKConstants),
            typeof(PluginManager),
            typeof(DataTrackHelper),
            typeof(ADFunctionManager),
            typeof(PushNotificationManager),
            typeof(GameCenterManager),
            typeof(WebViewManager),
            typeof(ShareHelper),
            typeof(ApplicationHelper),
        ];
}
