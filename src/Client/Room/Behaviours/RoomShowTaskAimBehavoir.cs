using Engine;

/// <summary>Shows what the player has to do. It ends at once; what is still to come appears all the same.</summary>
public class RoomShowTaskAimBehavoir : RoomBehaviorRepeatable
{
    /// <summary>Of its text.</summary>
    public string locID = "";

    /// <summary>Seconds that it stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until it comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        ShowAfter(delay, () => LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration));
        End();
    }
}
