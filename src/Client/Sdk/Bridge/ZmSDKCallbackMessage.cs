/*
 * Listens to the publisher and passes its reports on in two ways. Logins, real-name successes and
 * the decision on the advertising id become a code with data, which waits in
 * ZmSDKCallBackController until ZmGameInit's next frame hands it to SDKManager. Real-name
 * successes and play-time limits also go straight to a script function, on the main thread.
 * InitZmSDKListener has to run before the publisher starts, since it registers the listener and
 * empties the stored ids.
 */
using Engine;

/// <summary>Turns the reports of the publisher's services into answers in the game's own form.</summary>
public class ZmSDKCallbackMessage : IPublisherListener
{
    /// <summary>The publisher's ids for this installation, as JSON; empty until they are known.</summary>
    public static string registerInfo = "";

    public static bool checkVersionOK;

    public static ZmSDKCallbackMessage Instance { get; } = new();

    /// <summary>
    /// ZmGameInit.Init calls this before Publisher.Init; the other way round, ids that had already
    /// arrived would be wiped.
    /// </summary>
    public void InitZmSDKListener()
    {
        registerInfo = "";
        checkVersionOK = false;
        ZmSDKManager.Instance.Publisher.Listener = this;
    }

    /// <summary>
    /// May come on any thread. The start-up doesn't wait, see <see cref="ZmSDKManager.TryPushSDKInit"/>.
    /// </summary>
    public void OnSdkInitSuccess(PublisherIds info)
    {
        Log.Info("ZmSDK Init Success");
        Log.Info(
            $"deviceID:{info.DeviceID}, installID:{info.InstallID}, ssID:{info.SsID}, userUniqueID:{info.UserUniqueID}"
        );
        // Only stored: no answer is queued, so scripts aren't told when the ids arrive.
        registerInfo = new JsonObject
        {
            ["deviceID"] = info.DeviceID,
            ["installID"] = info.InstallID,
            ["ssID"] = info.SsID,
            ["userUniqueID"] = info.UserUniqueID,
        }.ToString();
    }

    /// <summary>
    /// Nothing but a log entry, since ZmSDKManager.TryPushSDKInit lets the start-up go on anyway.
    /// The ids stay empty.
    /// </summary>
    public void OnSdkInitFail(int code, string err) => Log.Warning($"Init Fail errCode = {code}, errMessage = {err}");

    public void LoginSuccessCallback(PublisherUser user, LoginMode mode)
    {
        Log.Info($"登录成功---openId:{user.OpenId}");
        // Normal logins, switches and bindings share this answer, and VrLoginInvokeMode tells them
        // apart. The account's type is given twice, for example as "LOGIN_TYPE_Zm" and as 3.
        // SdkText masks members by parts of their names, so polyToken and Mobile stay out of the
        // log only as long as their names contain "token" and "mobile".
        Answer(
            SDKConstants.SDKLogin,
            SDKConstants.STATUSCODE_SUCCESS,
            new()
            {
                ["VrLoginInvokeMode"] = $"{mode}",
                ["apiLoginType"] = $"{user.LoginType}",
                ["polyUid"] = user.OpenId,
                ["polyToken"] = user.Token,
                ["LoginType"] = (int)user.LoginType,
                ["NickName"] = user.NickName,
                ["Avatar"] = user.Avatar,
                ["IsLogin"] = user.IsLogin,
                ["Mobile"] = user.Mobile,
                ["isRealNameVerified"] = user.IsRealNameVerified,
                ["isAdult"] = user.IsAdult,
            }
        );
    }

    public void LoginFailCallback(int code, string message, LoginMode mode)
    {
        Log.Info($"登录失败---code:{code}---msg:{message}loginMode:{mode}");
        // The answer's own code is -1 for each failure; the publisher's code travels in Errno.
        Answer(
            SDKConstants.SDKLogin,
            SDKConstants.STATUSCODE_FAILED,
            new()
            {
                ["Errno"] = code,
                ["ErrMsg"] = message,
                ["VrLoginInvokeMode"] = $"{mode}",
            }
        );
    }

    /// <summary>
    /// Told twice: as a queued answer for a callback waiting on RealNameAuth, and directly to
    /// OnRealNameVerifiedInfo, which needs no earlier call.
    /// </summary>
    public void OnRealNameSuccess(bool isAdult)
    {
        Log.Info($"RealNameVerified onSuc isAdult:{isAdult}");
        var data = new JsonObject { ["isAdult"] = isAdult };
        Answer(SDKConstants.RealNameAuth, SDKConstants.STATUSCODE_SUCCESS, data);
        string text = data.ToString();
        // The report may come on any thread, but scripts are called on the main one.
        DispatcherEx.RunOnMainThread(() =>
            Guard.Tell(LuaFunctionHelper.OnRealNameVerifiedInfo, text, static (tell, text) => tell(text))
        );
    }

    public void OnRealNameFail(int code, string message) =>
        Log.Info($"RealNameVerified OnFail:{code},errMsg:{message}");

    public void OnPlayTimeLimit(bool wasShown, int minutesLeft)
    {
        Log.Info($"TriggerAntiAddiction 是否已经自动弹窗：{wasShown}-- CanPlayTime : {minutesLeft}");
        if (wasShown)
            Log.Info("防沉迷弹窗已自动弹出，游戏可关闭应用");
        // This text has no code, as it goes directly to the script and not through SDKManager. A
        // shown notice with 0 minutes left gives CanPlayTimeInMinute 0 and ExitApp true.
        string text = new JsonObject { ["CanPlayTimeInMinute"] = minutesLeft, ["ExitApp"] = wasShown }.ToString();
        DispatcherEx.RunOnMainThread(() =>
            Guard.Tell(LuaFunctionHelper.ShowAntiAddictionInfo, text, static (tell, text) => tell(text))
        );
    }

    /// <summary>Called when the player has decided whether advertisers may identify this device.</summary>
    public void IDFARequireCallback(bool hasAuthorized, string idfaString)
    {
        // Fetched before the answer is queued, so that the id is in place when scripts hear of the
        // consent. The name isn't one of the publisher's, so the device's native layer returns the
        // id at once.
        if (hasAuthorized)
            Const.DeviceIdfa = SDKManager.CallSDK("getDeviceIdfa", "");
        Log.Info(hasAuthorized ? "有权限" : "没有权限");
        // A refusal is a success too; only hasAuthorized holds the decision.
        Answer(SDKConstants.PopIDFA, SDKConstants.STATUSCODE_SUCCESS, new() { ["hasAuthorized"] = hasAuthorized });
    }

    public void GetRegisterInfo(string jsonstr)
    {
        registerInfo = jsonstr;
        Log.Info($"ZmSDKCallbackMessage GetRegisterInfo jsonstr:{SdkText.ForLog(jsonstr)}");
    }

    public bool RequireIDFA() => false;

    /// <summary>
    /// Can be called on any thread, since the queue is locked while an answer is added.
    /// </summary>
    private static void Answer(string function, int code, JsonObject data) =>
        ZmSDKCallBackController.Instance.AddCallBackData(function, code, data);
}
