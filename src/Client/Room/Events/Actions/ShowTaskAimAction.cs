namespace EventHandler;

/// <summary>Shows the player's current task.</summary>
public class ShowTaskAimAction : BaseAction
{
    /// <summary>The key of the task's text without the stage's prefix: "town" for "MOONGATE_TOWN".</summary>
    public string locID = "";

    /// <summary>Without effect in the game's stages, whose scripts show a task until the next one.</summary>
    public float duration;

    public override void Execute(EventHandlerHandler handler) =>
        LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration);
}
