using Engine;

/// <summary>Shows a tip over the battle and ends when it is closed.</summary>
public class RoomShowGameTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The key of the tip's text without the stage's prefix: "boars" for "MOONGATE_BOARS".</summary>
    public string locID = "";

    /// <summary>Seconds for which the tip is shown.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the tip appears.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.OpenGameTipUI != null)
            AfterSeconds(
                delay,
                () => ShowUntilClosed(closed => LuaFunctionHelper.OpenGameTipUI?.Invoke(locID, duration, closed))
            );
    }

    protected override void OnFinishedInternal() =>
        Guard.Run(this, static _ => LuaFunctionHelper.CloseGameTipUI?.Invoke());
}
