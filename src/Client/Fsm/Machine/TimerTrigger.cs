using Engine;
using Lockstep;
using Lockstep.Math;

namespace Vantrel;

/// <summary>Holds when some time has passed since it was initialised.</summary>
public class TimerTrigger : BaseTrigger
{
    public LFloat duration = LFloat.one;

    /// <summary>The time may be that much longer or shorter.</summary>
    public LFloat plusOrMinusDuration;

    [NotData]
    public LFloat timerExpiration { get; private set; }

    public override string DefaultDisplayName() => "Timer";

    public override bool CanInvertResult() => false;

    public override void Init(Vantrels machine) => ResetTimer(LockstepManager.Time, GetDuration());

    public override bool Evaluate(Vantrels machine) => DidTimeExpire(LockstepManager.Time);

    /// <summary>Always draws two random numbers, even if <see cref="plusOrMinusDuration"/> is 0.</summary>
    public LFloat GetDuration()
    {
        LFloat longer = SimulationRandom.Value();
        LFloat shorter = SimulationRandom.Value();
        return duration + (longer * plusOrMinusDuration - shorter * plusOrMinusDuration);
    }

    public void ResetTimer(LFloat now, LFloat length) => timerExpiration = now + length;

    public bool DidTimeExpire(LFloat now) => now > timerExpiration;
}
