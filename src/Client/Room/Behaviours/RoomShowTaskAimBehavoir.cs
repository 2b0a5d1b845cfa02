using Engine;

/// <summary>Shows what the player has to do. It ends at once; what is still to come appears all the same.</summary>
public class RoomShowTaskAimBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The name of the aim's text.</summary>
    public string locID = "";

    /// <summary>Seconds that the aim stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the aim comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        ShowAfter(delay, () => LuaFunctionHelper.OpenTaskAimUI?.Invoke(locID, duration));
        End();
    }
}
