namespace EventHandler;

/// <summary>Shows the player's current task.</summary>
public class ShowTaskAimAction : BaseAction
{
    /// <summary>The key of the task's text.</summary>
    public string locID = "";

    /// <summary>Seconds for which the text is shown.</summary>
    public float duration;

    public override void Execute(EventHandlerHandler handler) =>
        LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration);
}
