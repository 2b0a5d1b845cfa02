namespace Lockstep;

/// <summary>
/// Preserves short taps. A frame contains one state per key, so a release is delayed to the next frame if its press
/// hasn't been sent yet.
/// </summary>
public sealed class HeldReleases
{
    private readonly List<LockstepInput> held = [];

    /// <summary>Adds an input to those that are sent next, or delays it.</summary>
    public void Add(List<LockstepInput> leaving, LockstepInput input)
    {
        if (held.Count > 0)
            Drop(input.key);
        if (input.state == BattleKeyState.KeyUp && leaving.Contains(PressOf(input)))
            held.Add(input);
        else
            LockstepFrame.UpdateInputs(leaving, input);
    }

    /// <summary>Returns the delayed releases, after the presses have been sent.</summary>
    public LockstepInput[] Take()
    {
        LockstepInput[] due = [.. held];
        held.Clear();
        return due;
    }

    /// <summary>
    /// Removes taps that haven't been sent, both press and release, since a press alone would hold the key forever.
    /// </summary>
    public void Clear(List<LockstepInput> leaving)
    {
        foreach (LockstepInput release in Take())
            leaving.Remove(PressOf(release));
    }

    private void Drop(BattleKeyType key) => held.RemoveAll(release => release.key == key);

    private static LockstepInput PressOf(LockstepInput release) => release with { state = BattleKeyState.KeyDown };
}
