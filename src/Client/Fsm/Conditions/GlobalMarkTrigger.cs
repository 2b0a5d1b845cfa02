/// <summary>Holds while the object, or the world, bears certain marks, see <see cref="GlobalMarkAction"/>.</summary>
public class GlobalMarkTrigger : BaseTrigger
{
    public enum CheckType
    {
        ContainsAny,
        ContainsAll,
    }

    private GameplayObject? go;

    public GameplayObject.MarkScope markScope;
    public CheckType checkType;
    public string?[] marks = [null];

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        go ??= machine.Need<GameplayObject>(this);
    }

    /// <summary>
    /// Whether the object has the marks. Without an object, or without marks to look for, the trigger holds.
    /// </summary>
    public override bool Evaluate(Vantrels machine)
    {
        if (go == null || marks.Length == 0)
            return true;
        bool all = checkType == CheckType.ContainsAll;
        foreach (string? mark in marks)
        {
            if (go.ContainsStateGlobalMark(mark!, markScope) != all)
                return !all;
        }
        return all;
    }
}
