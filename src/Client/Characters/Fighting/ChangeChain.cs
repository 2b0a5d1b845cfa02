using Engine;

/// <summary>
/// Stops endless chains of changes, in which listeners of one change cause the next. At the limit the whole chain ends.
/// </summary>
/// <param name="changes">The name of the changes for the log.</param>
public sealed class ChangeChain(string changes)
{
    private const int LongestChain = 32;

    private int length;
    private bool isCut;

    /// <summary>
    /// False when the change must be skipped; otherwise the caller has to call <see cref="End"/> after it.
    /// </summary>
    public bool Begin(FightableCharacter character)
    {
        if (length < LongestChain && !isCut)
        {
            length++;
            return true;
        }
        if (!isCut)
            Log.Warning($"{changes} lead to each other without end on character [{character.SceneObject.Name}]");
        isCut = true;
        return false;
    }

    public void End()
    {
        if (--length == 0)
            isCut = false;
    }
}
