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
        bool wasOver = RoomStatic.status.isBattleEnded;
        AfterSeconds(delay, () => EndUnlessOver(wasOver));
    }

    protected override void OnFinishedInternal()
    {
        if (finishedName != "")
            Call(finishedName);
    }

    /// <summary>
    /// Stages use these behaviours as clocks, which mustn't bring the fight's next part after its result. What begins only
    /// then goes on.
    /// </summary>
    private void EndUnlessOver(bool wasOver)
    {
        if (wasOver || !RoomStatic.status.isBattleEnded)
            End();
    }

    private static void Call(string function) =>
        Guard.Run(function, static function => LuaFunctionHelper.CallLuaFunc?.Invoke(function));
}
