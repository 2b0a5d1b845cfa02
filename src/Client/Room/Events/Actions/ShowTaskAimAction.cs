namespace EventHandler;

/// <summary>Shows what the player has to do.</summary>
public class ShowTaskAimAction : BaseAction
{
    /// <summary>The name of the aim's text.</summary>
    public string locID = "";

    /// <summary>Seconds that the aim stays.</summary>
    public float duration;

    public override void Execute(EventHandlerHandler handler) =>
        LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration);
}
