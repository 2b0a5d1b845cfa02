using Engine;

public partial class Vantrels
{
    public int stateCount => states.Length;

    /// <summary>The first state of that name.</summary>
    public BaseState? GetStateByName(string? name) => FindState(states, name);

    /// <summary>The first state of that name in a list.</summary>
    internal static BaseState? FindState(IReadOnlyList<BaseState> states, string? name)
    {
        for (int i = 0; i < states.Count; i++)
        {
            if (states[i].name == name)
                return states[i];
        }
        return null;
    }

    public BaseState? GetStateByIndex(int index) => (uint)index < states.Length ? states[index] : null;

    public void ReplaceAllStates(BaseState[] newStates) => states = newStates;

    public string[] GetVariableNames() => Array.ConvertAll(userVariables, variable => variable.name);

    /// <summary>What a state or trigger needs on the machine's object; its absence is logged.</summary>
    internal T? Need<T>(AIComponent user)
        where T : Component
    {
        T? found = GetComponent<T>();
        if (found == null)
            Log.Warning($"{typeof(T)} is needed for {user.GetType()} of game object [{SceneObject.Name}]");
        return found;
    }
}
