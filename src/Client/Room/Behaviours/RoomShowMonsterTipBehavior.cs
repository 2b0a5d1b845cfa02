using Engine;

/// <summary>Shows a monster's introduction over the battle and ends when that is closed.</summary>
public class RoomShowMonsterTipBehavior : RoomBehaviorRepeatable
{
    /// <summary>The monster's number in the key of the text: 8 for "MOONGATE_MONSTER_8".</summary>
    public int monsterID;

    /// <summary>Seconds for which the introduction is shown.</summary>
    public float duration = 1f;

    /// <summary>Seconds until the introduction appears.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.OpenMonsterTipUI != null)
            AfterSeconds(
                delay,
                () => ShowUntilClosed(closed => LuaFunctionHelper.OpenMonsterTipUI?.Invoke(monsterID, duration, closed))
            );
    }

    protected override void OnFinishedInternal() =>
        Guard.Run(this, static _ => LuaFunctionHelper.CloseMonsterTipUI?.Invoke());
}
