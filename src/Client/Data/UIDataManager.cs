using Engine;

/// <summary>Looks up texts for labels, which the scripts supply.</summary>
public static class UIDataManager
{
    public delegate void GetTextDelegate(string textID, Action<string>? callback);

    public static GetTextDelegate? getNPCText;

    /// <summary>The callback may run later. While no script supplies texts, it gets an empty one at once.</summary>
    public static void GetNPCText(string textID, Action<string>? callback)
    {
        if (getNPCText != null)
            Guard.Tell(getNPCText, (textID, callback), static (get, wish) => get(wish.textID, wish.callback));
        else
            Guard.Tell(callback, "");
    }

    /// <summary>Called by scripts with the text for the callback.</summary>
    public static void OnNPCTextCallback(Action<string> callback, string text) => Guard.Tell(callback, text);
}
