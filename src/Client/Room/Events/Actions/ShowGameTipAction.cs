namespace EventHandler;

/// <summary>Shows a tip over the battle.</summary>
public class ShowGameTipAction : BaseAction
{
    /// <summary>Of its text.</summary>
    public string locID = "";

    /// <summary>Seconds that it stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until it comes.</summary>
    public float delay;

    public override void Execute(EventHandlerHandler handler) =>
        After(delay, () => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, null));
}
