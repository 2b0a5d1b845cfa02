using Engine;

/// <summary>Calls functions of the scripts at its beginning and its end. Without the first it ends by an action only.</summary>
public class RoomCallLuaFuncBehavoir : RoomBehaviorRepeatable
{
    public string startName = "";
    public string finishedName = "";

    /// <summary>Seconds from the beginning to the end.</summary>
    public float delay;

    protected override void OnActivatedInternal()
    {
        if (LuaFunctionHelper.CallLuaFunc == null || startName == "")
            return;
        Call(startName);
        AfterSeconds(delay, () => End());
    }

    protected override void OnFinishedInternal()
    {
        if (finishedName != "")
            Call(finishedName);
    }

    private static void Call(string function) =>
        Guard.Run(function, static function => LuaFunctionHelper.CallLuaFunc?.Invoke(function));
}
