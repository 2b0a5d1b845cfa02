using System.Xml;
using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>
/// A buff or debuff: how long it lasts and what a second application does. Its work is done by its logics. Each character
/// has one instance of every effect that it may receive.
/// </summary>
public partial class StatusEffect : Component
{
    /// <summary>What ends the effect by itself.</summary>
    public enum Lifecycle
    {
        /// <summary>Ends when no stack has time left.</summary>
        Duration,

        /// <summary>Ends in its first update.</summary>
        Once,
        Forever,

        /// <summary>Ends when all of its logics are done.</summary>
        AllLogicDone,
        DurationOrDone,
    }

    /// <summary>What becomes of an effect that is applied while another one with its tag runs.</summary>
    public enum DuplicateDealType
    {
        Discard,
        ResetDuration,
        AddDuration,
        Restart,
        Accumulate,
    }

    /// <summary>How the durations of stacks are combined.</summary>
    public enum AccumulateDurationType
    {
        UseSelfDuration,
        UseFirstDuration,
        UseLastDuration,
    }

    /// <summary>One stack of the effect.</summary>
    public class InnerData
    {
        public Lifecycle lifecycle;
        public LFloat duration;

        /// <summary>The row at the time of the application.</summary>
        public StatusEffectData? effectData;
        public LFloat remainDuration;
        public StatusEffect? owner;
    }

    public Lifecycle lifecycle;

    /// <summary>Seconds. An application with a time of its own changes it for later ones too.</summary>
    public LFloat duration;

    /// <summary>Effects with the same tag count as the same effect. By default it is the name.</summary>
    public string effectTag = "";
    public StatusEffectType effectType = StatusEffectType.Buff;
    public EffectDamageType effectDamageType;
    public DuplicateDealType duplicateDealType;

    /// <summary>How many stacks may join the first one.</summary>
    public int maxAccumulateTimes = 1;
    public AccumulateDurationType accumulateDurationType;
    public BlockStatus blockStatus;
    public BaseSubLogic[] subLogics = [];
    public string name = "";

    /// <summary>The row of the current application; null for the template's own values.</summary>
    public StatusEffectData? effectData;

    /// <summary>
    /// The source of the current application. Kept here, since the one in the table's row changes with each lookup.
    /// </summary>
    [NotData]
    public BuffType buffType;

    /// <summary>Called when the effect has ended by itself, before its logics finish.</summary>
    public Action? onPreFinished;

    /// <summary>
    /// The number of logics that were started, and so have to finish. The start of one may end the effect before the
    /// next.
    /// </summary>
    private int startedLogics;

    private Remembered<SceneObject> appliedBy;
    private Remembered<SceneObject> appliedFor;

    /// <summary>The object of the character who has the effect.</summary>
    public SceneObject? owner { get; private set; }

    /// <summary>The object of the character that applied it. Once a puppet is gone, that of its owner.</summary>
    public SceneObject? maker => appliedBy.OrNone() ?? appliedFor.OrNone();

    public bool isRunning { get; private set; }

    /// <summary>True while <see cref="OnStart"/> runs, even if the effect has ended meanwhile.</summary>
    internal bool IsStarting { get; set; }

    /// <summary>Whether the effect has ended by itself.</summary>
    public bool isFinished { get; private set; }

    // Of all stacks together.
    public LFloat maxDuration { get; private set; }
    public LFloat remainDuration { get; private set; }

    /// <summary>How many stacks joined the first one.</summary>
    public int accumulatedTimes { get; protected set; }

    /// <summary>The effect's removal was requested remotely once. The next request ends it.</summary>
    [NotData]
    public bool markedAsRemoveRemotely { get; set; }

    public ShieldLogic? shieldLogic { get; private set; }

    /// <summary>Whether it may run on an object now.</summary>
    public virtual bool Validate(SceneObject go) =>
        lifecycle switch
        {
            Lifecycle.Duration => duration > 0,
            Lifecycle.AllLogicDone => subLogics.Length > 0,
            Lifecycle.DurationOrDone => duration > 0 && subLogics.Length > 0,
            _ => true,
        };

    public virtual bool Setup(SceneObject go, SceneObject? maker)
    {
        if (!Validate(go))
            return false;
        appliedBy = maker;
        appliedFor = maker.OrNone()?.GetComponent<FightableCharacter>()?.GetOwner().SceneObject;
        owner = go;
        markedAsRemoveRemotely = isRunning = isFinished = false;
        foreach (BaseSubLogic logic in subLogics)
        {
            if (!logic.Setup(go, this))
                return false;
            shieldLogic ??= logic as ShieldLogic;
        }
        return true;
    }

    /// <summary>
    /// Merges a new application of an effect with the same tag; false if that has to replace this one.
    /// </summary>
    public virtual bool Merge(StatusEffect other)
    {
        switch (other.duplicateDealType)
        {
            case DuplicateDealType.ResetDuration when innerDataList.Count > 0:
                ResetTime(innerDataList[0]);
                break;
            case DuplicateDealType.AddDuration when innerDataList.Count > 0:
                innerDataList[0].remainDuration += other.GetAdjustedDuration(other);
                break;
            case DuplicateDealType.Restart:
                return false;
            case DuplicateDealType.Accumulate:
                if (accumulatedTimes < maxAccumulateTimes)
                    Accumulate();
                AlignTimes();
                break;
        }
        return true;
    }

    /// <summary>How long a new stack lasts on this character.</summary>
    public virtual LFloat GetAdjustedDuration(StatusEffect effect) => effect.duration;

    public virtual void OnAccumulate(InnerData other) => accumulatedTimes++;

    public virtual void OnAccumulationDecrease(InnerData other) => accumulatedTimes--;

    /// <summary>Starts an application of the effect. The engine's call of the same name does nothing here.</summary>
    public new virtual void OnStart()
    {
        accumulatedTimes = 0;
        isRunning = true;
        isFinished = false;
        InnerData first = AddInnerData();
        remainDuration = maxDuration = first.duration;
        // A logic that fails must neither keep the effect from running nor the others from undoing their work.
        for (startedLogics = 0; isRunning && startedLogics < subLogics.Length; )
            Guard.Run(subLogics[startedLogics++], static logic => logic.OnStart());
    }

    public virtual void OnFinish()
    {
        if (isFinished)
            Guard.Tell(onPreFinished);
        for (int i = 0; i < startedLogics; i++)
            Guard.Run(subLogics[i], static logic => logic.OnFinish());
        isRunning = false;
        innerDataList.Clear();
    }

    /// <summary>Runs a step of the effect; false at its end.</summary>
    public virtual bool OnUpdate()
    {
        bool hasTime = UpdateStacks();
        bool isDone = UpdateLogics();
        isFinished = lifecycle switch
        {
            Lifecycle.Duration => !hasTime,
            Lifecycle.Once => true,
            Lifecycle.AllLogicDone => isDone,
            Lifecycle.DurationOrDone => !hasTime || isDone,
            _ => false,
        };
        return !isFinished;
    }

    public bool IsAnyLogicAvailable() => Array.Exists(subLogics, static logic => logic.IsAvailable());

    public bool IsPositionBlocked() => (blockStatus & BlockStatus.BlockPosition) != 0;

    /// <summary>The value of an arithmetic expression such as "(1 + 2) * 3 / 4 % 5".</summary>
    public static double Evaluate(string expression)
    {
        string path = expression.Replace("/", " div ").Replace("%", " mod ");
        return (double)new XmlDocument().CreateNavigator()!.Evaluate($"number({path})");
    }

    protected override void OnCreated()
    {
        if (effectTag == "")
            effectTag = name;
    }

    /// <summary>True if there are logics that can finish, and all of them have.</summary>
    private bool UpdateLogics()
    {
        bool isAnyDoneable = false;
        bool isAnyWorking = false;
        foreach (BaseSubLogic logic in subLogics)
        {
            bool isWorking = logic.OnUpdate();
            if (!logic.doneable)
                continue;
            isAnyDoneable = true;
            isAnyWorking |= isWorking;
        }
        return isAnyDoneable && !isAnyWorking;
    }
}
