using Engine;

/// <summary>
/// Gets the answers of the device's native layer, which finds this object by its name. It only works on the object of
/// <see cref="SDKManager.Init"/>: elsewhere an animation could make up answers.
/// </summary>
public class SDKCallbackMessage : Component
{
    /// <param name="jsonstr">A JSON object that names the answered function.</param>
    public void OnGameSDKCallback(string jsonstr)
    {
        if (SceneObject != SDKManager.Receiver)
        {
            Log.Warning($"{this} isn't the receiver of the device's answers");
            return;
        }
        Log.Info($"SDKCallbackMessage OnGameSDKCallback jsonstr:{SdkText.ForLog(jsonstr)}");
        if (SdkText.Read(jsonstr)?.GetValueOrDefault(SDKConstants.CALLBACKDATA_TYPE) is string { Length: > 0 } type)
            SDKManager.OnSDKCallback(type, jsonstr);
        else
            Log.Warning("An answer of the device's layer doesn't say what it answers");
    }
}
