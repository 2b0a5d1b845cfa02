/// <summary>Calls the publisher's services by their names, see <see cref="SDKConstants"/>.</summary>
public static class SDKManager
{
    public static void OnGameBegin(Action<bool, string?>? callback) { }

    /// <summary>What can be answered at once; the rest comes later.</summary>
    public static string CallSDK(string funcName, string data) => "";

    public static void OnGameEnd() => CallSDK(SDKConstants.SDKUnInit, "");
}
