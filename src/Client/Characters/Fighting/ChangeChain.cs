using Engine;

/// <summary>
/// Whoever hears of a change may make the next one. Here a chain of them that doesn't end by itself is cut, all of it at
/// once.
/// </summary>
/// <param name="changes">What the message calls them.</param>
public sealed class ChangeChain(string changes)
{
    private const int LongestChain = 32;

    private int length;
    private bool isCut;

    /// <summary>False when the change has to be left out; otherwise <see cref="End"/> follows it.</summary>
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
