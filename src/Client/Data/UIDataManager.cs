/// <summary>Texts that labels ask the scripts for.</summary>
public static class UIDataManager
{
    public delegate void GetTextDelegate(string textID, Action<string>? callback);

    public static GetTextDelegate? getNPCText;

    /// <summary>The answer may come later; it is empty at once while no script gives any.</summary>
    public static void GetNPCText(string textID, Action<string>? callback)
    {
        if (getNPCText != null)
            getNPCText(textID, callback);
        else
            callback?.Invoke("");
    }

    /// <summary>Scripts call it with their answer.</summary>
    public static void OnNPCTextCallback(Action<string> callback, string text) => callback(text);
}
