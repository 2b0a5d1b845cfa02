using Engine;

// Changes come true one after another, in an order that all clients keep: each state ends before the next one begins.
public partial class Vantrels
{
    // The most changes that may follow from one request. A longer chain is taken for an endless loop.
    private const int LongestChain = 16;

    private bool isChanging;

    /// <summary>The state to enter next, while a change is under way.</summary>
    private (BaseState State, BaseState.InitParam? Param)? next;

    private void Change(BaseState state, BaseState.InitParam? param)
    {
        int life = SceneObject.Life;
        isChanging = true;
        next = (state, param);
        for (int i = 0; next != null && i < LongestChain; i++)
        {
            EndCurrentState(next.Value.State);
            if (life == SceneObject.Life)
                EnterNextState();
            // The object was returned to its pool meanwhile, and may already have been spawned again.
            if (life != SceneObject.Life)
                return;
        }
        if (next is { } refused)
            Log.Warning(
                $"The states of {SceneObject.Path} send each other on without end; [{refused.State}] isn't entered"
            );
        next = null;
        isChanging = false;
    }

    /// <summary>
    /// Keeps the latest request, but lets it replace a state of death only by another. The parameter is copied, since
    /// the caller may reuse it.
    /// </summary>
    private void Postpone(BaseState state, BaseState.InitParam? param)
    {
        if ((next?.State ?? currentState) is { leadsIntoDeath: true } && !state.leadsIntoDeath)
            return;
        BaseState.InitParam? kept = null;
        if (param != null)
            (kept = new()).CopyFrom(param);
        next = (state, kept);
    }

    /// <summary>
    /// Ends the current state, even if it was destroyed meanwhile, so that it undoes what its entry did.
    /// </summary>
    private void EndCurrentState(BaseState following)
    {
        Guard.Run(this, static machine => machine.InitTriggers());
        previousState = currentState;
        if (currentState is not { isInitialized: true } left)
            return;
        Guard.Run(left, following, static (left, following) => left.BeforeSwitchState(following));
        Guard.Run(left, this, static (left, machine) => left.EndState(machine));
    }

    private void EnterNextState()
    {
        (BaseState entered, BaseState.InitParam? param) = next!.Value;
        BaseState? left = previousState;
        next = null;
        currentState = entered;
        Guard.Run(entered, (Machine: this, param), static (entered, how) => entered.InitState(how.Machine, how.param));
        if (entered.isInitialized)
            Guard.Tell(onStateChanged, entered, left);
    }
}
