using Engine;
using Tarvex;

/// <summary>Stands in for the layer of a telephone that the publisher's services lie in. What a computer lacks is empty.</summary>
public class LocalDevice : INativeCalls
{
    /// <summary>Computers are on the mains, as far as the game is concerned.</summary>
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
