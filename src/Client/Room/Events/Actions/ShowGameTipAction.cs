namespace EventHandler;

/// <summary>Shows a tip over the battle.</summary>
public class ShowGameTipAction : BaseAction
{
    /// <summary>The name of the tip's text.</summary>
    public string locID = "";

    /// <summary>Seconds that the tip stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the tip comes.</summary>
    public float delay;

    public override void Execute(EventHandlerHandler handler) =>
        After(delay, () => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, null));
}
