using Engine;
using Lua;

/// <summary>
/// Calls the services of the build's publisher and device by their names, see <see cref="SDKConstants"/>. Results that
/// take time come later, as a JSON text with a code and data.
/// </summary>
public static class SDKManager
{
    public const string SDK_HOST_CLASS = "com.korvane.sdk.SDKBaseActivity";

    private const string HostMethod = "callSDKFunction";
    private const string ReceiverName = "SDKMessageReceiver";

    // Builds without a publisher.
    private static readonly int[] simulateCallSDKs = [SDKID.ORIGINAL, SDKID.ORIGINAL_UNIQUE];

    // By the name of the answer. Each is called once.
    private static readonly Dictionary<string, FunctionHandle> luaFunctionCBs = [];

    private static Action<bool, string?>? onSDKInitCB;

    static SDKManager() =>
        World.Changed += static () =>
        {
            luaFunctionCBs.Clear();
            onSDKInitCB = null;
            Receiver = null;
        };

    public static bool inited { get; private set; }

    /// <summary>The object that receives the services' answers.</summary>
    internal static SceneObject? Receiver { get; private set; }

    /// <summary>Whether the build has no publisher. Then every call succeeds, and gives nothing.</summary>
    internal static bool AnswersItself => simulateCallSDKs.Contains(GameConfig.sdkID);

    /// <summary>Whether the start-up is waiting for the publisher's services.</summary>
    internal static bool IsStarting => onSDKInitCB != null;

    /// <param name="callback">
    /// Called once, with whether the game may go on, and the publisher's channel, if any.
    /// </param>
    internal static void OnGameBegin(Action<bool, string?>? callback)
    {
        onSDKInitCB = callback;
        Init();
        CallSDK(SDKConstants.SDKInit, "");
    }

    /// <summary>Creates the <see cref="Receiver"/>, unless it exists.</summary>
    public static void Init()
    {
        Log.Info("SDKManager.Init");
        Receiver = Receiver.OrNone() ?? World.Current.Find(ReceiverName) ?? new(ReceiverName);
        Receiver.KeepAcrossScenes();
        Receiver.GetOrAddComponent<SDKCallbackMessage>();
        Receiver.GetOrAddComponent<ZmGameInit>();
        inited = true;
    }

    /// <summary>Returns what is known at once. Other results come through <see cref="OnSDKCallback"/>.</summary>
    internal static string CallSDK(string funcName, string? data)
    {
        Log.Info($"SDKManager.CallSDK ({funcName}, {SdkText.ForLog(data)})");
        if (!AnswersItself)
            return ZmSDKManager.Instance.CallSDK(funcName, data ?? "");
        OnSDKCallback("On" + Texts.FirstCharToUpper(funcName), SdkText.Answer(SDKConstants.STATUSCODE_SUCCESS));
        return "";
    }

    /// <param name="callback">Gets the next answer of this name. Ignored if another callback is waiting for it.</param>
    public static string CallSDK(string funcName, string? data, FunctionHandle? callback = null)
    {
        string name = NameOfAnswer(funcName);
        if (callback != null && luaFunctionCBs.GetValueOrDefault(name) is not { IsValid: true })
        {
            Log.Info($"SDKManager.CallSDK add luaFunctionCB Name:{name}");
            luaFunctionCBs[name] = callback;
        }
        return CallSDK(funcName, data);
    }

    /// <summary>Calls the device's native layer.</summary>
    internal static string CallAndroidSDKFunction(string funcName, string data)
    {
        Log.Info($"SDKManager.CallSDK android callSDKFunction ({funcName}, {SdkText.ForLog(data)})");
        return World.Current.Native.Call(SDK_HOST_CLASS, HostMethod, funcName, data) ?? "";
    }

    /// <summary>Handles every answer of the services. An invalid one counts as an error.</summary>
    public static void OnSDKCallback(string callbackType, string data)
    {
        string name = NameOfAnswer(callbackType);
        Log.Info($"SDKManager.OnSDKCallback callbackType:{name}, data:{SdkText.ForLog(data)}");
        if (name != nameof(OnSDKLog) && !SdkText.HasCode(SdkText.Read(data)))
            data = SdkText.Answer(SDKConstants.STATUSCODE_ERROR);
        // Removed first, since the script may make the same call again in its callback.
        if (luaFunctionCBs.Remove(name, out FunctionHandle? callback))
        {
            Log.Info("SDKManager.OnSDKCallback call lua");
            Guard.Run(name, (callback, data), static (_, call) => call.callback.Call(call.data));
        }
        switch (name)
        {
            case nameof(OnSDKInit):
                OnSDKInit(name, data);
                break;
            case nameof(OnSDKLog):
                OnSDKLog(name, data);
                break;
            case nameof(OnSDKLogout):
                OnSDKLogout(name, data);
                break;
        }
    }

    public static void OnSDKInit(string type, string data)
    {
        Log.Info("OnSDKInit init callback");
        JsonObject? answer = SdkText.Read(data);
        bool success = true;
        string? channelID = null;
        switch (SdkText.CodeOf(answer))
        {
            case SDKConstants.STATUSCODE_SUCCESS:
                if (answer!.GetValueOrDefault(SDKConstants.CALLBACKDATA_DATA) is JsonObject details)
                {
                    channelID = details.GetValueOrDefault("channelId")?.ToString();
                    Log.Info($"OnSDKInit init (true, {channelID})");
                }
                break;
            case SDKConstants.STATUSCODE_NOT_HANDLED:
                Log.Warning($"function: ({SDKConstants.SDKInit}) not handled in SDK, default callback it!!!");
                break;
            default:
                Log.Info("OnSDKInit init (false, null)");
                success = false;
                break;
        }
        Action<bool, string?>? told = onSDKInitCB;
        onSDKInitCB = null;
        told?.Invoke(success, channelID);
        Log.Info("OnSDKInit init callback end");
    }

    public static void OnSDKLog(string type, string data) => Log.Info(SdkText.ForLog(data));

    public static void OnSDKLogout(string type, string data)
    {
        if (SdkText.CodeOf(SdkText.Read(data)) == SDKConstants.STATUSCODE_SUCCESS)
            Guard.Tell(LuaFunctionHelper.Logout);
    }

    internal static void OnGameEnd()
    {
        Log.Info("SDKManager.OnGameEnd ... ");
        CallSDK(SDKConstants.SDKUnInit, "");
    }

    /// <summary>
    /// "sdkLogin" is answered as OnSDKLogin, "onLogin" as OnLogin. Switching and binding an account are logins too, and
    /// are answered as such.
    /// </summary>
    private static string NameOfAnswer(string function)
    {
        string name =
            function.StartsWith("on", StringComparison.Ordinal) ? function.Replace("on", "On")
            : function.StartsWith("On", StringComparison.Ordinal) ? function
            : "On" + function;
        name = name.Replace("sdk", "SDK").Replace("Sdk", "SDK");
        return name is "OnSDKSwitchAccount" or "OnSDKVisitorBind" ? "OnSDKLogin" : name;
    }
}
