using Engine;

/// <summary>
/// Delivers the publisher's answers, which may come on any thread, on the main one: once a frame, in their order. Those
/// that arrive meanwhile wait for the next frame.
/// </summary>
public class ZmSDKCallBackController : Singleton<ZmSDKCallBackController>
{
    private readonly Lock gate = new();
    private readonly List<CallBackItem> callBackList = [];

    public void AddCallBackData(string callBackType, int retCode, JsonObject? retData)
    {
        Log.Info($"New SEASDK CallBack: callBackType is{callBackType}, retCode is{retCode}");
        lock (gate)
            callBackList.Add(new(callBackType, retCode, retData));
    }

    public void SendAllCallBackMessage()
    {
        CallBackItem[] answers;
        lock (gate)
        {
            if (callBackList.Count == 0)
                return;
            answers = [.. callBackList];
            callBackList.Clear();
        }
        foreach (CallBackItem answer in answers)
            Guard.Run(answer, static answer => answer.SendCallBack());
    }

    private sealed record CallBackItem(string CallBackType, int RetCode, JsonObject? RetData)
    {
        public void SendCallBack()
        {
            var answer = new JsonObject { [SDKConstants.CALLBACKDATA_CODE] = RetCode };
            if (RetData != null)
                answer[SDKConstants.CALLBACKDATA_DATA] = RetData;
            string text = answer.ToString();
            Log.Info($"Send ZmSDK CallBack:{CallBackType}, Data:{SdkText.ForLog(text)}");
            SDKManager.OnSDKCallback(CallBackType, text);
        }

        public override string ToString() => CallBackType;
    }
}
