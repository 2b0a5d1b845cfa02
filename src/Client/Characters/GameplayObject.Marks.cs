// What states leave on an object beyond their own end: running actions by name, and marks.
public partial class GameplayObject
{
    public enum MarkScope
    {
        /// <summary>Marks that the object alone has.</summary>
        Character,

        /// <summary>Marks that all objects share.</summary>
        World,
    }

    private static readonly List<string> stateWorldMarks = [];
    private readonly List<string> stateLocalMarks = [];
    private readonly OrderedDictionary<string, StartGlobalAction> stateGlobalActions = [];

    public static void ClearWorldMarks() => stateWorldMarks.Clear();

    /// <summary>A mark may be there several times, and is taken off as often.</summary>
    public void AddStateGlobalMark(string mark, MarkScope scope) => MarksOf(scope).Add(mark);

    public void RemoveStateGlobalMark(string mark, MarkScope scope) => MarksOf(scope).Remove(mark);

    public bool ContainsStateGlobalMark(string mark, MarkScope scope) => MarksOf(scope).Contains(mark);

    internal void ChangeStateGlobalMark(string mark, MarkScope scope, bool isAdded)
    {
        if (isAdded)
            AddStateGlobalMark(mark, scope);
        else
            RemoveStateGlobalMark(mark, scope);
    }

    /// <summary>The first action of a name stays.</summary>
    public void RegisterStateGlobalAction(StartGlobalAction action)
    {
        if (action.actionName != "")
            stateGlobalActions.TryAdd(action.actionName, action);
    }

    public bool ContainsStateGlobalAction(string actionName) => stateGlobalActions.ContainsKey(actionName);

    /// <summary>Ends an action, if it runs.</summary>
    public void UnregisterStateGlobalAction(string actionName)
    {
        if (stateGlobalActions.Remove(actionName, out StartGlobalAction? action))
            action.Stop();
    }

    public void ClearStateGlobalAction()
    {
        foreach (StartGlobalAction action in stateGlobalActions.Values)
            action.Stop();
        stateGlobalActions.Clear();
    }

    private List<string> MarksOf(MarkScope scope) => scope == MarkScope.World ? stateWorldMarks : stateLocalMarks;
}
