public static partial class UtilEx
{
    /// <summary>The first state of that name.</summary>
    public static BaseState? FindState(IReadOnlyList<BaseState> states, string? name)
    {
        for (int i = 0; i < states.Count; i++)
        {
            // Case counts, and a null name matches only a state whose own name is null.
            if (states[i].name == name)
                return states[i];
        }
        return null;
    }
}
