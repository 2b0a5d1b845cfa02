/// <summary>
/// A blow that lands lets both figures stand still for a moment. Only the picture does: the simulation goes on.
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

    /// <summary>The end of each simulated step.</summary>
    public void Update()
    {
        if (remainingSteps > 0 && --remainingSteps == 0)
            State?.ResumeAnim();
    }

    /// <summary>A new life begins without.</summary>
    public void Reset() => remainingSteps = 0;
}
