using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>One phase of a projectile's flight: how it moves, when it hits and what it launches in turn.</summary>
public partial class ProjectileState : ProjectileBaseState
{
    public ProjectileAttackInfo[] attackInfos = [];

    /// <summary>Its hits are as strong as the skill that launched it.</summary>
    public bool getAttackEfficiencyFromOwner;
    public BatchProjectileInfoByTime[] batchProjectiles = [];

    /// <summary>Seconds.</summary>
    public LFloat duration;

    /// <summary>On entry, replaces the projectile's target by an opponent that it looks for itself.</summary>
    public bool overrideTarget;
    public CharacterFindMode targetFindMode;
    public LFloat targetFindRadius = 10000;

    protected FightableCharacter Owner => projController!.owner!;

    protected FightableCharacter? Target => projController!.target;

    protected KvTransform Place => projController!.transform3D;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        if (projController == null)
            return;
        actualOffset = autoTargetOffset ? LVector3.up * Place.position.y : targetOffset;
        if (overrideTarget)
            projController.ResetTarget(FactionManager.Instance.FindLOpponent(Owner, targetFindRadius, targetFindMode));
        initOldPos = Place.position;
        initDir = LVector3.zero;
        BeginMove(param);
        if (IsStill)
            Place.AlignmentTransform(); // Its effects begin where it is seen, also on a slow machine.
        foreach (ProjectileAttackInfo attack in attackInfos)
            attack.Reset();
    }

    public override bool PreAction(Vantrels machine) =>
        base.PreAction(machine)
        && stateTime <= duration
        && moveMode switch
        {
            MoveMode.ParabolicMotion => parabolaInfo.IsVaild(),
            MoveMode.FollowOwner => LVector3.Distance(Place.position, Owner.transform3D.position) > endDistanceToOwner,
            _ => true,
        };

    public override void DoAction(Vantrels machine)
    {
        base.DoAction(machine);
        Move(machine);
        DoAttack(projController!);
        if (isInitialized)
            LaunchBatchProjectile();
    }

    public override void StateEnded(Vantrels machine)
    {
        if (projController != null)
        {
            foreach (ProjectileAttackInfo attack in attackInfos)
                attack.Stop(projController);
        }
        base.StateEnded(machine);
    }

    /// <summary>Starts and stops the attacks that are due. A hit may end the battle, and this state with it.</summary>
    private void DoAttack(ProjectileController controller)
    {
        for (int i = 0; i < attackInfos.Length && isInitialized; i++)
        {
            ProjectileAttackInfo attack = attackInfos[i];
            attack.attackIndex = i;
            attack.stateName = controller.characterStateName;
            attack.getAttackEfficiencyFromOwner = getAttackEfficiencyFromOwner;
            if (IsTimeJustMatched(attack.startTime + attack.loopIntervalTime * attack.loopedTimes))
            {
                if (getAttackEfficiencyFromOwner)
                    attack.attackSkillType = AttackSkillType.SkillProjectile;
                attack.Start(controller);
            }
            else if (IsTimeJustMatched(attack.loopIntervalTime * attack.loopedTimes + attack.endTime))
            {
                attack.Stop(controller);
                if (attack.loopEndTime < 0f || stateTime < attack.loopEndTime)
                    attack.loopedTimes++;
            }
        }
    }

    private void LaunchBatchProjectile()
    {
        foreach (BatchProjectileInfoByTime info in batchProjectiles)
        {
            if (IsTimeJustMatched(info.startFrame))
                InstantiateProjectile(info);
        }
    }

    private void InstantiateProjectile(BatchProjectileInfo info)
    {
        if (info.count < 1)
            return;
        var spread = new ProjectileSpread(info, Place.forward, (LFloat)360 / info.count);
        for (int i = 0; i < info.count; i++)
        {
            if (GenerateProjectile(info.projectile) is not { } made)
                return;
            spread.Place(made);
        }
    }

    /// <summary>Launches another projectile. It fights for the same owner, and its hits count for the same state.</summary>
    private SceneObject? GenerateProjectile(SceneObject? template) =>
        ProjectileLauncher.Launch(
            template,
            Place,
            new(
                Owner,
                Target,
                projController!.targetInitPos,
                projController.characterStateName,
                projController.characterWeaponSlot
            )
        );
}
