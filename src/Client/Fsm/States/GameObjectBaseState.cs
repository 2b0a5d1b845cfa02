using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// The base of all states of simulated objects. It counts the state's time and knows whether it has finished.
/// </summary>
public abstract class GameObjectBaseState : BaseState
{
    /// <summary>Called once, when the state finishes. It stays the current state until something changes it.</summary>
    public Action? onStateFinished;

    /// <summary>Set by the first tick in which <see cref="PreAction"/> returns false.</summary>
    [NotData]
    public bool isFinished { get; set; }

    /// <summary>Seconds since the entry.</summary>
    [NotData]
    public LFloat stateTime { get; set; }

    public override void Init(Vantrels machine, InitParam? param)
    {
        if (param != null)
            initParam.CopyFrom(param);
        isFinished = false;
        stateTime = LFloat.zero;
    }

    public override bool Reason(Vantrels machine) => true;

    public override void Action(Vantrels machine)
    {
        if (isFinished)
            return;
        if (PreAction(machine))
        {
            DoAction(machine);
            PostAction(machine);
        }
        else
        {
            isFinished = true;
            OnStateFinished(machine);
        }
    }

    public override void StateEnded(Vantrels machine) { }

    /// <summary>Advances the state's time. False finishes the state.</summary>
    public virtual bool PreAction(Vantrels machine)
    {
        stateTime += LockstepManager.DeltaTime;
        return true;
    }

    public virtual void DoAction(Vantrels machine) { }

    public virtual void PostAction(Vantrels machine) { }

    public virtual void OnStateFinished(Vantrels machine) => Guard.Tell(onStateFinished);

    public virtual void Pause() { }

    public virtual void Resume() { }

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        j["stateTime"] = stateTime.RawValue;
        j["isFinished"] = isFinished;
    }
}
