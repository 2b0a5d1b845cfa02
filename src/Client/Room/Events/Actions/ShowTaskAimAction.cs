namespace EventHandler;

/// <summary>Shows what the player has to do.</summary>
public class ShowTaskAimAction : BaseAction
{
    /// <summary>Of its text.</summary>
    public string locID = "";

    /// <summary>Seconds that it stays.</summary>
    public float duration;

    public override void Execute(EventHandlerHandler handler) =>
        LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration);
}
