using Engine;

/// <summary>Starts the publisher's services, and delivers their answers once a frame.</summary>
public class ZmGameInit : Component
{
    public static void Init()
    {
        ZmSDKCallbackMessage messages = ZmSDKCallbackMessage.Instance;
        messages.InitZmSDKListener();
        ZmSDKManager.Instance.Publisher.Init(messages.OnSdkInitSuccess, messages.OnSdkInitFail);
    }

    protected override void OnFrame()
    {
        ZmSDKCallBackController.Instance.SendAllCallBackMessage();
        ZmSDKManager.Instance.TryPushSDKInit();
    }
}
