namespace Lockstep;

/// <summary>
/// Keeps a short tap whole. A frame takes one state for each key, so a release waits for the next frame while its press
/// hasn't left.
/// </summary>
public sealed class HeldReleases
{
    private readonly List<LockstepInput> held = [];

    /// <summary>Takes an input among those that leave next, or keeps it back.</summary>
    public void Add(List<LockstepInput> leaving, LockstepInput input)
    {
        if (held.Count > 0)
            Drop(input.key);
        if (input.state == BattleKeyState.KeyUp && leaving.Contains(PressOf(input)))
            held.Add(input);
        else
            LockstepFrame.UpdateInputs(leaving, input);
    }

    /// <summary>The releases whose turn has come, once the presses have left.</summary>
    public LockstepInput[] Take()
    {
        LockstepInput[] due = [.. held];
        held.Clear();
        return due;
    }

    /// <summary>Forgets the taps that are still here as a whole, since a press without its release would never end.</summary>
    public void Clear(List<LockstepInput> leaving)
    {
        foreach (LockstepInput release in Take())
            leaving.Remove(PressOf(release));
    }

    private void Drop(BattleKeyType key) => held.RemoveAll(release => release.key == key);

    private static LockstepInput PressOf(LockstepInput release) => release with { state = BattleKeyState.KeyDown };
}
