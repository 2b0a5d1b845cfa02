using Engine;

/// <summary>
/// Calls a script function when it begins and another when it ends. Without the first, only an action ends it. The
/// stage's script has to define <see cref="LuaFunctionHelper.CallLuaFunc"/> in <see cref="LuaFunctionHelper"/>: it gets
/// the functions' names.
/// </summary>
public class RoomCallLuaFuncBehavoir : RoomBehaviorRepeatable
{
    public string startName = "";
    public string finishedName = "";

    /// <summary>Seconds between the two calls.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.CallLuaFunc == null || startName == "")
            return;
        Call(startName);
        AfterSeconds(delay, EndInFight);
    }

    protected override void OnFinishedInternal()
    {
        if (finishedName != "")
            Call(finishedName);
    }

    /// <summary>Stages use these behaviours as clocks, which mustn't bring what comes next after the result.</summary>
    private void EndInFight()
    {
        if (!RoomStatic.status.isBattleEnded)
            End();
    }

    private static void Call(string function) =>
        Guard.Run(function, static function => LuaFunctionHelper.CallLuaFunc?.Invoke(function));
}
