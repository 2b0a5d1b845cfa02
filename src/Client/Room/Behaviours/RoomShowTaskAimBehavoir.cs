using Engine;

/// <summary>Shows the player's current task. Ends at once; a delayed text appears nevertheless.</summary>
public class RoomShowTaskAimBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The key of the task's text without the stage's prefix: "town" for "MOONGATE_TOWN".</summary>
    public string locID = "";

    /// <summary>Without effect in the game's stages, whose scripts show a task until the next one.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the text appears.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        ShowAfter(delay, () => LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration));
        End();
    }
}
