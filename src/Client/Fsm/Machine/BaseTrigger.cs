using System.Text;
using Engine;
using Lockstep;

/// <summary>
/// A condition that leads a state machine to another state. With sub-triggers, one of them has to hold as well.
/// </summary>
public abstract class BaseTrigger : AIComponent
{
    /// <summary>Without one the trigger still holds: a state whose trigger holds doesn't act.</summary>
    public BaseState? transitionState;
    public BaseTrigger[] subTriggers = [];

    /// <summary>Holds when the condition doesn't, where the class allows that.</summary>
    public bool invertResult;

    /// <summary>The machine that evaluates it at present.</summary>
    private Vantrels? activeMachine;

    [NotData]
    public BaseTrigger? parentTrigger { get; private set; }

    /// <summary>Unique in this process; 0 for global triggers and for sub-triggers of sub-triggers.</summary>
    [NotData]
    public int triggerID { get; set; }

    /// <summary>The place in the owner's list, from 1.</summary>
    [NotData]
    public int triggerIndex { get; set; }

    /// <summary><see cref="triggerIndex"/> when the trigger has held since the last JSON dump.</summary>
    public int trueIndex { get; private set; }

    /// <summary>How often it was initialised.</summary>
    public int initCount { get; private set; }

    /// <summary>
    /// The condition. It may draw random numbers, so it is evaluated only while the trigger is enabled and its target
    /// state available.
    /// </summary>
    public abstract bool Evaluate(Vantrels machine);

    public virtual void Init(Vantrels machine) => initCount++;

    public virtual void Uninit(Vantrels machine) { }

    public virtual bool CheckTransitionState() => !transitionState.IsAlive() || transitionState.Available();

    public virtual bool CanInvertResult() => true;

    public virtual void ChangeToTransitionState(Vantrels machine)
    {
        if (transitionState.IsAlive() && transitionState.CanSwitchToState())
            machine.ChangeActiveState(transitionState, null);
    }

    /// <summary>For subclasses that tell others when they have led to another state. This one doesn't call it.</summary>
    public virtual void OnTriggered() { }

    /// <summary>When the owner is entered, and for global triggers at each change of state.</summary>
    public void HandleInit(Vantrels machine, TaggedObjectFinder ownersFinder)
    {
        activeMachine = null;
        InitObjectFinder(ownersFinder);
        objectFinder.CacheTransforms(TaggedObjectFinder.CachePoint.StateChanged);
        Init(machine);
        for (int i = 0; i < subTriggers.Length; i++)
        {
            subTriggers[i].triggerIndex = i + 1;
            subTriggers[i].HandleInit(machine, objectFinder);
        }
        activeMachine = machine;
    }

    public void HandleUninit(Vantrels machine)
    {
        activeMachine = null;
        Uninit(machine);
        foreach (BaseTrigger sub in subTriggers)
            sub.HandleUninit(machine);
    }

    /// <summary>
    /// Whether the trigger holds: its target state is available, its condition is met and, if it has sub-triggers, one
    /// of them holds.
    /// </summary>
    public bool CheckEvaluate(Vantrels machine)
    {
        if (!CheckTransitionState())
            return false;
        bool isInverted = invertResult && CanInvertResult();
        if (!Enabled || isInverted == Evaluate(machine) || !CheckSubTriggers(machine))
            return false;
        trueIndex = triggerIndex;
        return true;
    }

    public bool HandleEvaluate(Vantrels machine)
    {
        objectFinder.CacheTransforms(TaggedObjectFinder.CachePoint.EveryFrame);
        ChangeToTransitionState(machine);
        return true;
    }

    /// <summary>
    /// True if one sub-trigger holds, or if there are none. Those after the first that holds aren't evaluated.
    /// </summary>
    public bool CheckSubTriggers(Vantrels machine)
    {
        foreach (BaseTrigger sub in subTriggers)
        {
            if (sub.CheckEvaluate(machine))
                return true;
        }
        return subTriggers.Length == 0;
    }

    /// <summary>Adds a sub-trigger until the end of the object's life, also while the machine runs.</summary>
    /// <exception cref="ArgumentException">This trigger is already below the other one.</exception>
    public void AddSubTrigger(BaseTrigger sub)
    {
        if (sub.DependsOn(this))
            throw new ArgumentException($"{sub.GetDisplayName()} can't be below itself", nameof(sub));
        subTriggers = [.. subTriggers, sub];
        sub.parentTrigger = this;
        if (parentTrigger == null && triggerID != 0)
            sub.triggerID = ++Vantrels.autoTriggerID;
        if (activeMachine is not { InitStated: true })
            return;
        SimulatedState.Touch("A trigger");
        sub.triggerIndex = subTriggers.Length;
        sub.HandleInit(activeMachine, objectFinder);
    }

    public virtual void Dump(JsonObject j)
    {
        j["type"] = GetType().FullName;
        j["index"] = triggerIndex;
        j["triggerID"] = triggerID;
        j["trueIndex"] = trueIndex;
        trueIndex = 0;
        Dump(j, "subTriggers", subTriggers);
    }

    public virtual void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"{GetType().FullName}:{SceneObject.Name} ");
        foreach (BaseTrigger sub in subTriggers)
            sub.DumpBuffer(sb);
    }

    /// <summary>Adds the dumps of some triggers under a key, if there are any.</summary>
    internal static void Dump(JsonObject j, string key, BaseTrigger?[] triggers)
    {
        var dumps = new JsonArray();
        foreach (BaseTrigger? trigger in triggers)
        {
            var dump = new JsonObject();
            trigger?.Dump(dump);
            if (dump.Count > 0)
                dumps.Add(dump);
        }
        if (dumps.Count > 0)
            j[key] = dumps;
    }

    protected override void OnCreated()
    {
        objectFinder.CacheTransforms(TaggedObjectFinder.CachePoint.Created);
        foreach (BaseTrigger sub in subTriggers)
            sub.parentTrigger = this;
    }

    private bool DependsOn(BaseTrigger other) =>
        this == other || Array.Exists(subTriggers, sub => sub.DependsOn(other));
}
