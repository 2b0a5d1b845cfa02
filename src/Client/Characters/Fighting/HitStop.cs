/// <summary>
/// Freezes a character's displayed animation for a few steps when a blow lands. The simulation goes on.
/// </summary>
public sealed class HitStop(FightableCharacter character)
{
    private int remainingSteps;

    private AnimationBasedState? State => character.fsm?.currentState as AnimationBasedState;

    public void Begin(int steps)
    {
        if (steps < 1)
            return;
        remainingSteps = steps;
        State?.PauseAnim(steps);
    }

    /// <summary>Called at the end of each simulated step.</summary>
    public void Update()
    {
        if (remainingSteps > 0 && --remainingSteps == 0)
            State?.ResumeAnim();
    }

    /// <summary>Ends the freeze for the next life.</summary>
    public void Reset() => remainingSteps = 0;
}
