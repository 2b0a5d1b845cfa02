// Named actions and marks, which states start or set on an object and which outlast the state.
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

    /// <summary>The same mark can be added several times, and then has to be removed as often.</summary>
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

    /// <summary>Ignored while another action of the same name runs.</summary>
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
