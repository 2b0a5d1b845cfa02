using Engine;

/// <summary>Closes the tip that the battle shows.</summary>
public class RoomCloseGameTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>For the author of the stage: whatever tip is open closes.</summary>
    [Unread]
    public string locID = "";

    /// <summary>Seconds until the tip closes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.CloseGameTipUI != null)
            AfterSeconds(delay, Close);
    }

    private void Close()
    {
        Guard.Run(this, static _ => LuaFunctionHelper.CloseGameTipUI?.Invoke());
        End();
    }
}
