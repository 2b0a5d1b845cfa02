using Lockstep;

namespace EventHandler;

/// <summary>
/// An action that changes the fight. All clients execute it in the same simulated step, even if they draw the
/// triggering frame at different times.
/// </summary>
public abstract class FightAction : BaseAction
{
    private SharedCause cause = null!;

    public override void Execute(EventHandlerHandler handler)
    {
        if (handler is EventHandlerHandlerEx { IsEndless: true })
            cause.KeepHappening();
        else
            cause.Happen();
    }

    /// <summary>Changes the fight, in a simulated step.</summary>
    protected abstract void Change();

    protected override void OnCreated() => cause = new(this, Change);
}
