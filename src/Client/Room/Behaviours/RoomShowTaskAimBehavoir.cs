using Engine;

/// <summary>Shows the player's current task. Ends at once; a delayed text appears nevertheless.</summary>
public class RoomShowTaskAimBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The key of the task's text.</summary>
    public string locID = "";

    /// <summary>Seconds for which the text is shown.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the text appears.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        ShowAfter(delay, () => LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration));
        End();
    }
}
