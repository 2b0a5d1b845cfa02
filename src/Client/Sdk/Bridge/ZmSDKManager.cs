/*
 * Sorts calls by name after SDKManager.CallSDK has found that the build has a publisher. The
 * publisher's functions return an empty text at once, and their results are queued in
 * ZmSDKCallBackController, either by the callbacks given here or by ZmSDKCallbackMessage as the
 * publisher's listener. Names without a case go to the device's native layer, whose result is
 * returned directly. ZmGameInit calls TryPushSDKInit once a frame to end the wait at the start-up.
 */
using Engine;

/// <summary>Calls the publisher's services by name, and the device's native layer for all other names.</summary>
public class ZmSDKManager
{
    public static ZmSDKManager Instance { get; } = new();

    /// <summary>The publisher's services. By default a local replacement; tests set another one.</summary>
    public IPublisher Publisher { get; set; } = new LocalPublisher();

    public string CallSDK(string funcName, string data)
    {
        Log.Info($"Start call ZmSDK:{funcName}");
        switch (funcName)
        {
            case SDKConstants.SDKInit:
                // Registers the listener before it starts the services, so that no report is
                // missed.
                ZmGameInit.Init();
                break;
            case SDKConstants.SDKLogin:
                // Takes no callbacks, like switching and binding: the result reaches
                // ZmSDKCallbackMessage through the publisher's Listener.
                Publisher.Login();
                break;
            case SDKConstants.SDKSwitchAccount:
                Publisher.SwitchAccount();
                break;
            case SDKConstants.SDKVisitorBind:
                Publisher.BindVisitor();
                break;
            case SDKConstants.SDKQueryAccountInfo:
                QueryAccountInfo();
                break;
            case SDKConstants.SDKCloseAccount:
                CloseAccount();
                break;
            case SDKConstants.SDKAuthUnBind:
                Unbind();
                break;
            case SDKConstants.RealNameVerified:
                CheckRealName();
                break;
            case SDKConstants.RealNameAuth:
                Publisher.AuthenticateRealName();
                break;
            case SDKConstants.SDKCheckVisitor:
                bool isVisitor = Publisher.IsVisitor;
                Log.Info($"isVisitor:{isVisitor}");
                // The result is the code itself: 0 for a visitor, -1 for another account or if
                // nobody is logged in. So -1 is no error here.
                Answer(funcName, isVisitor);
                break;
            case SDKConstants.SDKBlockPersonalizedAds:
                BlockPersonalizedAds(data);
                break;
            case SDKConstants.PopIDFA:
                // Keeps the name from the native layer. Its answer is queued by
                // IDFARequireCallback, once the publisher reports the player's decision.
                break;
            default:
                // For example "getBatteryLevel", but also "sdkLogout" and "sdkUnInit", which have
                // no case above.
                return SDKManager.CallAndroidSDKFunction(funcName, data);
        }
        return "";
    }

    /// <summary>
    /// Continues the start-up, whether or not the publisher's services are ready: if they fail, the login reports it,
    /// while a game that waited for them might never start.
    /// </summary>
    public void TryPushSDKInit()
    {
        // True only until OnSDKInit has taken the waiting callback, so later frames do nothing.
        // The code matters: STATUSCODE_NOT_HANDLED lets the game go on without a channel, while
        // STATUSCODE_ERROR would report a failure.
        if (SDKManager.IsStarting)
            SDKManager.OnSDKInit(nameof(SDKManager.OnSDKInit), SdkText.Answer(SDKConstants.STATUSCODE_NOT_HANDLED));
    }

    /// <summary>
    /// The account's details are JSON text inside the answer's data, so a reader has to parse
    /// twice. A failure carries only the code -1, and its reason is just logged.
    /// </summary>
    private void QueryAccountInfo() =>
        Publisher.QueryAccountInfo(
            info => Answer(SDKConstants.SDKQueryAccountInfo, true, new() { ["data"] = info.ToString() }),
            (code, message) =>
            {
                Log.Info($"获取账号信息失败 errorCode = {code}, errorMessage = {message}");
                Answer(SDKConstants.SDKQueryAccountInfo, false);
            }
        );

    private void CloseAccount() =>
        Publisher.CloseAccount(
            message =>
            {
                Log.Info($"注销账号成功 message = {message}");
                Answer(SDKConstants.SDKCloseAccount, true, new() { ["message"] = message });
            },
            (code, message) =>
            {
                Log.Warning($"注销账号失败 errorCode = {code}, errorMessage = {message}");
                // With LocalPublisher and nobody logged in, the answer has code -1 and data with
                // errorCode 1001 and the message.
                AnswerError(SDKConstants.SDKCloseAccount, code, message);
            }
        );

    private void Unbind() =>
        Publisher.Unbind(
            user => Answer(SDKConstants.SDKAuthUnBind, true, new() { ["user"] = user.ToString() }),
            (code, message) =>
            {
                Log.Warning($"解绑账号失败 errorCode = {code}, errorMessage = {message}");
                AnswerError(SDKConstants.SDKAuthUnBind, code, message);
            }
        );

    private void CheckRealName() =>
        Publisher.CheckRealName(
            (isVerified, isAdult) =>
            {
                Log.Info($"get device Verified onSuc isRealNameVerified:{isVerified}, isAdult:{isAdult}");
                JsonObject data = new() { ["isRealNameVerified"] = isVerified, ["isAdult"] = isAdult };
                // Success means that the question was answered: an unverified player also gets
                // code 0, with isRealNameVerified false.
                Answer(SDKConstants.RealNameVerified, true, data);
            },
            (code, message) =>
            {
                Log.Info($"get device Verified info OnFail:{code}, {message}");
                Answer(SDKConstants.RealNameVerified, false, new() { ["Errno"] = code, ["ErrMsg"] = message });
            }
        );

    private void BlockPersonalizedAds(string data)
    {
        // Null if the text is no JSON object, or if "enable" is missing or no boolean, such as 1
        // or "true". Then the publisher isn't called, its setting stays, and the answer is a
        // failure.
        bool? enable = SdkText.Read(data)?.GetValueOrDefault("enable") as bool?;
        if (enable != null)
            Publisher.BlockPersonalizedAds(enable.Value);
        Answer(SDKConstants.SDKBlockPersonalizedAds, enable != null);
    }

    private static void AnswerError(string function, int code, string message) =>
        Answer(function, false, new() { ["errorCode"] = code, ["errorMessage"] = message });

    /// <summary>
    /// Only queues the answer, so it may run on the publisher's threads. Without data, the answer
    /// consists of its code alone.
    /// </summary>
    private static void Answer(string function, bool success, JsonObject? data = null) =>
        ZmSDKCallBackController.Instance.AddCallBackData(
            function,
            success ? SDKConstants.STATUSCODE_SUCCESS : SDKConstants.STATUSCODE_FAILED,
            data
        );
}
