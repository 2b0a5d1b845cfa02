/// <summary>The names of the publisher's functions, and the members and codes of their answers.</summary>
public static class SDKConstants
{
    /// <summary>
    /// SDKManager turns a function's name into that of its answer, so "sdkInit" is answered as
    /// "OnSDKInit".
    /// </summary>
    public const string SDKInit = "sdkInit";
    public const string SDKUnInit = "sdkUnInit";
    public const string SDKLogin = "sdkLogin";
    public const string SDKLogout = "sdkLogout";
    /// <summary>
    /// Answered as OnSDKLogin, like SDKVisitorBind, so a callback for either waits under the same
    /// name as one for a login.
    /// </summary>
    public const string SDKSwitchAccount = "sdkSwitchAccount";
    public const string SDKVisitorBind = "sdkVisitorBind";
    public const string SDKCloseAccount = "sdkCloseAccount";
    public const string SDKAuthUnBind = "sdkAuthUnBind";
    public const string SDKQueryAccountInfo = "sdkQueryAccountInfo";
    public const string SDKBlockPersonalizedAds = "sdkBlockPersonalizedAds";
    public const string SDKCheckVisitor = "sdkCheckVisitor";
    public const string SDKGetDeviceModel = "getDeviceModel";
    public const string SDKJoinQQGroup = "joinQQGroup";
    public const string SDKClearLocalNotifications = "clearLocalNotifications";
    public const string RealNameVerified = "realNameVerified";
    public const string RealNameAuth = "realNameAuth";
    public const string PopIDFA = "popIDFA";

    // Members of an answer.
    public const string CALLBACKDATA_TYPE = "callbackType";
    /// <summary>
    /// Must hold a whole number: SDKManager replaces an answer without one by STATUSCODE_ERROR,
    /// which also drops its data.
    /// </summary>
    public const string CALLBACKDATA_CODE = "code";
    public const string CALLBACKDATA_DATA = "data";

    public const int STATUSCODE_SUCCESS = 0;
    public const int STATUSCODE_FAILED = -1;
    public const int STATUSCODE_CANCEL = 1;
    /// <summary>
    /// At the start-up this counts as success without a channel, whereas codes other than this and
    /// STATUSCODE_SUCCESS stop the game from going on.
    /// </summary>
    public const int STATUSCODE_NOT_HANDLED = 2;
    public const int STATUSCODE_ERROR = 4;
}
