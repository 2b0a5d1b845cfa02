using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A skill or an attack. By the frames of its animation it strikes, launches projectiles, brings buffs and lets the
/// attacker turn and walk.
/// </summary>
public partial class AttackStateEx : CharacterBaseState
{
    public static class AnimationType
    {
        public const int Attack = 0;
        public const int RunAttack = 1;
    }

    private readonly SkillInitiativeData skillData = new();
    private int originLayer;

    public SkillShowInfo skillShow = new();
    public AssistSkillShowInfo assistSkillShow = new();
    public AttackInfo[] attackInfos = [];
    public AttackBuffInfo[] attackBuffInfos = [];
    public ProjectileInfo[] projectiles = [];
    public BatchProjectileInfo[] batchProjectiles = [];
    public PuppetInfo[] puppets = [];
    public bool enableFreeMove;
    public FreeMove freeMove = new();
    public bool overrideLayer;
    public LayerInfo layerInfo = new();

    /// <summary>Looks for an opponent and turns to it.</summary>
    public bool autoLockTarget;
    public AutoLockInfo lockInfo = new();
    public FaceTargetInfo faceToTarget = new();

    /// <summary>Only the first loop chooses a direction.</summary>
    public bool fixDirOnLoop;
    public StateLoopInfo[] stateLoopInfos = [];

    // Templates may have them, without effect.
    [Unread]
    public BattleCameraInfo[] battleCameraInfos = [];

    [Unread]
    public bool canSpeedUp;

    // The shape that aiming shows.
    public AttackScopeType attackScopeType;
    public LineInfo[] lineInfos = [];
    public LineInfo lineInfo = new();
    public SectorInfo sectorInfo = new();
    public ParabolaInfo parabolaInfo = new();

    /// <summary>The move keys still move the attacker.</summary>
    public bool keepMove;
    public bool lockDir;

    public int furyIncReqID { get; private set; }
    public int hitsIncReqID { get; private set; }

    /// <summary>Opens the state's attack boxes. Without one its attacks hit nothing.</summary>
    public CharacterAttackController? attackController { get; private set; }

    /// <summary>How the attacker turned before the attack, and the opponent that it locked.</summary>
    public PreAttackContext? context { get; private set; }

    /// <summary>Projectiles that the state has launched so far.</summary>
    public int genProjectile { get; protected set; }

    /// <summary>The target of the attack; null if it has none in particular.</summary>
    public virtual FightableCharacter? GetAttackTarget() => null;

    /// <summary>Where the target was when the state began.</summary>
    public virtual LVector3 GetAttackTargetInitPos() => Targeting.Nowhere;

    public override LFloat GetAnimationSpeedEnhancement() => LFloat.zero;

    /// <summary>Takes the rules for locking an opponent from the skill of the state.</summary>
    public virtual void InitLockInfo()
    {
        if (SkillDataManager.GetSkillInitiativeData(name, fightableCharacter, skillData))
            TakeLockInfo(skillData);
    }

    internal void TakeLockInfo(SkillInitiativeData skill)
    {
        autoLockTarget = skill.autoLockTarget;
        if (!autoLockTarget)
            return;
        lockInfo.lockInDistance = skill.lockTargetDistance;
        lockInfo.lockingPreference = LockingPreference.Distance;
        faceToTarget.enabled = true;
    }

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (fightableCharacter is not { } attacker)
        {
            Log.Warning($"{typeof(FightableCharacter)} is needed for {GetType()} of object {machine.SceneObject.Name}");
            return;
        }
        attackController = attackController.OrNone() ?? machine.GetComponent<CharacterAttackController>();
        player.OrNone()?.InputManager.BeginAttack();
        attacker.OnCastSkill(name, castManually: false);
        attacker.SetMovable(keepMove);
        attacker.isAttacking = lockDir;
        furyIncReqID = RoomStatic.GenerateNextFuryIncReqID();
        hitsIncReqID = RoomStatic.GenerateNextHitsIncReqID();
        ChooseDirection(attacker);
        freeMove.moveSpeed = GetRealTimeSpeed();
        foreach (AttackInfo info in attackInfos)
            info.Reset();
        if (overrideLayer)
            originLayer = attacker.SceneObject.Layer;
    }

    public override bool PreAction(Vantrels machine)
    {
        bool goesOn = base.PreAction(machine) && fightableCharacter.IsAlive();
        ChangeAnimation(machine);
        return goesOn;
    }

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        DoLayerOverride();
        DoFreeMove(machine);
        DoFaceToTarget();
        DoSkillShow();
        DoStatusEffect(machine);
        DoAttackBuffs();
        DoMeleeAttack(machine);
        LaunchProjectile(machine);
        LaunchBatchProjectile(machine);
        UpdateStateLoopInfo(machine, stateLoopedTimes);
    }

    public override void StateEnded(Vantrels machine)
    {
        player?.InputManager.EndAttack();
        if (fightableCharacter != null)
            UndoChanges(fightableCharacter);
        StopAttacks(attackInfos);
        UninitStateLoopInfo(stateLoopedTimes);
        base.StateEnded(machine);
    }

    public override void OnStateFinished(Vantrels machine)
    {
        base.OnStateFinished(machine);
        fightableCharacter?.isAttacking = false;
    }

    /// <summary>Clears what must not reach the next life.</summary>
    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        foreach (AttackBuffInfo info in attackBuffInfos)
            info.target = null;
        genProjectile = 0;
    }

    public override void Dump(JsonObject j)
    {
        base.Dump(j);
        j["genProjectile"] = genProjectile;
    }

    private void ChooseDirection(FightableCharacter attacker)
    {
        PreAttackContext.DirMode mode =
            fixDirOnLoop && stateLoopedTimes >= 1 ? PreAttackContext.DirMode.Fixed : PreAttackContext.DirMode.Auto;
        context = PreAttackContext.Get(mode, autoLockTarget ? lockInfo : null, attacker.networkID);
        context.furyIncReqID = furyIncReqID;
        attacker.OnPreAttack(context);
    }

    /// <summary>
    /// Changes the animation when <see cref="AnimationBasedState.CalcAnimIdx"/> asks for another one, which continues
    /// at the same time.
    /// </summary>
    private void ChangeAnimation(Vantrels machine)
    {
        int index = CalcAnimIdx();
        if (index == curAnimationIdx)
            return;
        curAnimationIdx = index;
        if (!ResetAiAnimState(machine, index))
            return;
        machine.PlayAnimation(aiAnimState);
        animState!.Time = curAnimTime.ToFloat();
    }

    private void UndoChanges(FightableCharacter attacker)
    {
        attacker.isAttacking = false;
        ClearAttackBuffs();
        attacker.RemoveStatusEffectByStateName(name, WeaponSlot, curAnimFrame, attacker);
        attacker.OnPostAttack(name, WeaponSlot);
        if (overrideLayer)
            attacker.SceneObject.Layer = originLayer;
        if (skillShow is { enabled: true, keepOnEnd: false })
            attacker.OnStopSkillShow();
        if (assistSkillShow is { enabled: true, keepOnEnd: false })
            attacker.OnStopAssistSkillShow();
    }
}
