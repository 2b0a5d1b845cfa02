namespace EventHandler;

/// <summary>Shows a tip over the battle.</summary>
public class ShowGameTipAction : BaseAction
{
    /// <summary>The key of the tip's text without the stage's prefix: "boars" for "MOONGATE_BOARS".</summary>
    public string locID = "";

    /// <summary>Seconds for which the tip is shown.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the tip appears.</summary>
    public float delay;

    public override void Execute(EventHandlerHandler handler) =>
        After(delay, () => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, null));
}
