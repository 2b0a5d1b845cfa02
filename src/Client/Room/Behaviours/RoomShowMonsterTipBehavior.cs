using Engine;

/// <summary>Introduces a monster over the battle and ends when that is closed.</summary>
public class RoomShowMonsterTipBehavior : RoomBehaviorRepeatable
{
    public int monsterID;

    /// <summary>Seconds that the tip stays.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the tip comes.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.OpenMonsterTipUI != null)
            AfterSeconds(delay, () => LuaFunctionHelper.OpenMonsterTipUI?.Invoke(monsterID, duration, EndWhenShown));
    }

    protected override void OnFinishedInternal() =>
        Guard.Run(this, static _ => LuaFunctionHelper.CloseMonsterTipUI?.Invoke());
}
