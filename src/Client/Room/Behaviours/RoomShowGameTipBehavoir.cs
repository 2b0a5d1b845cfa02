using Engine;

/// <summary>Shows a tip over the battle and ends when it is closed.</summary>
public class RoomShowGameTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>Of its text.</summary>
    public string locID = "";

    /// <summary>Seconds that it stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until it comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.OpenGameTipUI != null)
            AfterSeconds(delay, () => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, EndInNextStep));
    }

    protected override void OnFinishedInternal() =>
        Guard.Run(this, static _ => LuaFunctionHelper.CloseGameTipUI?.Invoke());
}
