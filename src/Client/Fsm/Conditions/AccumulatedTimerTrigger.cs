using Engine;
using Lockstep;
using Vantrel;

/// <summary>A timer that begins with the first entry of a life and goes on whatever state is the current one.</summary>
public class AccumulatedTimerTrigger : TimerTrigger, ISpawnListener
{
    public enum Mode
    {
        TriggerOnce,
        TriggerAlways,
    }

    private bool isInitialized;
    private bool isTriggered;

    public Mode triggerMode;

    public override void Init(Vantrels machine)
    {
        if (!isInitialized)
            ResetStatus();
        isInitialized = true;
    }

    public override bool Evaluate(Vantrels machine)
    {
        if (isTriggered)
            return triggerMode == Mode.TriggerAlways;
        return isTriggered = base.Evaluate(machine);
    }

    public void ResetStatus()
    {
        ResetTimer(LockstepManager.Time, GetDuration());
        isTriggered = false;
    }

    public void OnSpawned(SpawnPool pool) { }

    public void OnDespawned(SpawnPool? pool) => isInitialized = false;
}
