using Engine;

/// <summary>Closes the battle's tip.</summary>
public class RoomCloseGameTipBehavoir : RoomBehaviorRepeatable
{
    /// <summary>Only a note for the stage's author: any open tip is closed.</summary>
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
