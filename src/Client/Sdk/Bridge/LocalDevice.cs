using Engine;
using Tarvex;

/// <summary>Replaces a phone's native layer on computers. Gives an empty text for what a computer lacks.</summary>
public class LocalDevice : INativeCalls
{
    /// <summary>Always full, since computers are on the mains.</summary>
    private const string FullBattery = "1";

    public string? Call(string className, string methodName, params string[] arguments) =>
        className == SDKManager.SDK_HOST_CLASS && arguments is [var function, ..] ? Answer(function) : null;

    private static string Answer(string function)
    {
        switch (function)
        {
            case SDKConstants.SDKGetDeviceModel:
                return World.Current.Device.Model;
            case "getBundleVersion":
                return PlayerSettingsInfo.bundleVersion;
            case "getBundleVersionCode":
                return PlayerSettingsInfo.bundleVersionCode;
            case "getBatteryLevel":
                return FullBattery;
            case SDKConstants.SDKClearLocalNotifications:
                LuaHelper.GetPushNotificationManager()?.CancelAllNotifications();
                break;
        }
        return "";
    }
}
