/*
 * Gives an effect to friends or opponents within a radius, at set frames of an animation. Init
 * chooses the state's own settings, and onNewStateLoop replaces them with those of a loop that has
 * some. On each DoAction, UpdateExecution counts the ticker down, gathers targets and records in
 * affected those that accepted the effect. StateEnded, the end of a configured loop and the
 * distance check release them again. Taking back goes by the name in curInfo, so characters must
 * be released before curInfo changes.
 */
using Engine;
using Lockstep.Math;

/// <summary>Gives a status effect to the characters around its own.</summary>
public class StatusEffectState : CharacterBaseState
{
    public enum TargetType
    {
        Friend,
        Opponent,
    }

    public enum ExecutionMode
    {
        Once,
        Loop,
    }

    /// <summary>The effect that is given, and the radius.</summary>
    [Data]
    public class ExecutionInfo
    {
        public LFloat detectionRadius = LFloat.one;
        public string effectName = "";
        public int effectLevel;

        internal bool IsValid => !string.IsNullOrEmpty(effectName);
    }

    /// <summary>Effect settings, visual effects and sounds of one loop of the animation.</summary>
    [Data]
    public class StateLoopInfo : StateLoop
    {
        public ExecutionInfo executionInfo = new();
    }

    /// <summary>Filled only while the effect is given.</summary>
    private static readonly List<FightableCharacter> targets = World.ListUntilChange<FightableCharacter>();

    public TargetType targetType;
    public LFloat detectionRadius = LFloat.one;

    // Frames of the animation.
    public int startFrame;
    public ExecutionMode executionMode;
    /// <summary>
    /// Frames put on the ticker after each round in Loop mode; a negative value ends the rounds
    /// after the first, as Once does.
    /// </summary>
    public int interval;

    public string effectName = "";

    /// <summary>0 for the level of the state's skill.</summary>
    public int effectLevel;
    public bool affectSelf;
    public bool removeOnEnd;
    /// <summary>
    /// Checked on each update, also between rounds. A character released this way may receive the
    /// effect again in a later round.
    /// </summary>
    public bool removeOnAway;

    /// <summary>The distance beyond the radius from which on a character counts as away.</summary>
    public LFloat awayThreshold;

    /// <summary>Takes the effect's values from its row in the tables.</summary>
    public bool loadPlayerEffectDataFromConfig;
    public StateLoopInfo[] stateLoopInfos = [];

    private readonly AffectedCharacters affected;
    private readonly Predicate<FightableCharacter> isAway;
    private ExecutionInfo executionInfo = new();

    /// <summary>The settings in use: the state's own, or those of the present loop.</summary>
    private ExecutionInfo curInfo = new();

    /// <summary>Frames until the effect is given next; negative for never.</summary>
    private int ticker;

    public StatusEffectState()
    {
        affected = new(TakeBack);
        // Reads curInfo when it is called, so it follows the radius of the present loop. With
        // radius 5 and threshold 1, a character receives the effect up to 5 and keeps it up to 6,
        // which stops it from flickering at the edge.
        isAway = character => !IsInReach(character, curInfo.detectionRadius + awayThreshold);
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        InitExecutionInfo(executionInfo);
        base.Init(machine, param);
        fightableCharacter?.OnPreAttack(
            PreAttackContext.Get(PreAttackContext.DirMode.None, firstLock: null, fightableCharacter.networkID)
        );
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && fightableCharacter.IsAlive();

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        FightableCharacter self = fightableCharacter!;
        self.GenerateStatusEffectByStateName(name, WeaponSlot, prevAnimFrame, curAnimFrame, self);
        UpdateExecution(self);
        if (FindLoop(stateLoopInfos, stateLoopedTimes) is not { } loop)
            return;
        StateComponent.PlayFX(machine.SceneObject, curAnimFrame, loop.stateFXs);
        StateComponent.PlayAudio(machine.SceneObject, curAnimFrame, stateTime, loop.audioInfos);
    }

    public override void StateEnded(Vantrels machine)
    {
        if (fightableCharacter != null)
        {
            fightableCharacter.RemoveStatusEffectByStateName(name, WeaponSlot, prevAnimFrame, fightableCharacter);
            fightableCharacter.OnPostAttack(name, WeaponSlot);
        }
        // Runs before base.StateEnded, while curInfo and the character are still those that the
        // effect was given with.
        UninitExecutionInfo();
        StopLoop(stateLoopedTimes);
        base.StateEnded(machine);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Packs the state's own fields in the same form as a loop's, so that one path handles
        // both. The values are copied here; later changes to the fields don't reach executionInfo.
        executionInfo = new()
        {
            detectionRadius = detectionRadius,
            effectName = effectName,
            effectLevel = effectLevel,
        };
    }

    protected override void onNewStateLoop(int lastTimes)
    {
        base.onNewStateLoop(lastTimes);
        // The old loop is stopped first, since TakeBack needs its effect name, which
        // InitExecutionInfo overwrites.
        StopLoop(lastTimes);
        if (FindLoop(stateLoopInfos, stateLoopedTimes) is { } loop)
            InitExecutionInfo(loop.executionInfo);
    }

    private void InitExecutionInfo(ExecutionInfo info)
    {
        // Set even when the info has no effect name: that turns giving off until valid settings
        // follow.
        curInfo = info;
        if (!info.IsValid)
            return;
        affected.Clear();
        // A negative startFrame counts as 0, because a negative ticker would mean never.
        ticker = Math.Max(0, startFrame);
    }

    private void UninitExecutionInfo() => affected.ReleaseAll(removeOnEnd && curInfo.IsValid);

    private void UpdateExecution(FightableCharacter self)
    {
        if (!curInfo.IsValid)
            return;
        if (removeOnAway)
            affected.ReleaseAway(isAway);
        // The effect is given only on the update that takes the ticker from zero or more to below
        // zero. At one frame per update, startFrame 2 goes 1, 0, -1 and gives on the third update.
        // A jump of several frames still gives once. In Once mode the ticker then stays negative,
        // which blocks further rounds.
        bool wasWaiting = ticker >= 0;
        ticker -= curAnimFrame - prevAnimFrame;
        if (!wasWaiting || ticker >= 0)
            return;
        self.OnAttack();
        if (targetType == TargetType.Opponent)
            FactionManager.Instance.GetOpponents(self, targets);
        else
            FactionManager.Instance.GetFriends(self, targets, includeSelf: true);
        // The list is static and shared by the instances of this state, so it is used only within
        // this method and emptied at the end.
        foreach (FightableCharacter target in targets)
        {
            // Adding an effect may end the state.
            if (isInitialized && MayReceive(target, self) && Give(target, self))
                affected.Add(target);
        }
        if (executionMode == ExecutionMode.Loop)
            ticker = interval;
        targets.Clear();
    }

    private bool MayReceive(FightableCharacter target, FightableCharacter self)
    {
        // Characters already in affected are passed over, so a loop reaches newcomers without
        // giving the effect twice to those recorded. GetFriends includes the character itself;
        // affectSelf decides about it here.
        if (target.isDead || affected.Contains(target) || target == self && !affectSelf)
            return false;
        // The character itself needs no distance test at a radius of zero or less. With radius -1,
        // its distance of 0 would fail the test.
        return target == self && curInfo.detectionRadius <= LFloat.zero || IsInReach(target, curInfo.detectionRadius);
    }

    private bool IsInReach(FightableCharacter target, LFloat radius) =>
        LVector3.Distance(target.transform3D.position, fightableCharacter!.transform3D.position) <= radius;

    private bool Give(FightableCharacter target, FightableCharacter self)
    {
        if (!loadPlayerEffectDataFromConfig)
            return target.AddStatusEffect(curInfo.effectName, self.SceneObject);
        int level = curInfo.effectLevel != 0 ? curInfo.effectLevel : self.GetBuffLevelByStateName(name);
        return target.AddBuff(
            curInfo.effectName,
            level,
            BuffType.PlayerSkillBuff,
            self.SceneObject,
            triggerBuffName: null,
            loosely: false
        );
    }

    private void TakeBack(FightableCharacter target) => target.RemoveStatusEffect(curInfo.effectName);

    private void StopLoop(int loopedTimes)
    {
        // A loop without settings of its own releases nothing, so an effect given earlier carries
        // on into the next loop.
        if (FindLoop(stateLoopInfos, loopedTimes) is not { } loop)
            return;
        loop.Stop(curAnimFrame);
        UninitExecutionInfo();
    }
}
