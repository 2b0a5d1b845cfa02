using Engine;

/// <summary>Shows a tip over the battle and ends when it is closed.</summary>
public class RoomShowGameTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The name of the tip's text.</summary>
    public string locID = "";

    /// <summary>Seconds that the tip stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the tip comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.OpenGameTipUI != null)
            AfterSeconds(delay, () => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, EndWhenShown));
    }

    protected override void OnFinishedInternal() =>
        Guard.Run(this, static _ => LuaFunctionHelper.CloseGameTipUI?.Invoke());
}
