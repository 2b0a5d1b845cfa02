using Engine;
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
    public BattleCameraInfo[] battleCameraInfos = [];
    public bool canSpeedUp;

    // The shape that aiming shows.
    public AttackScopeType attackScopeType;
    public LineInfo[] lineInfos = [];
    public LineInfo lineInfo = new();
    public SectorInfo sectorInfo = new();
    public ParabolaInfo parabolaInfo = new();

    /// <summary>The move key moves the attacker on.</summary>
    public bool keepMove;
    public bool lockDir;

    public int furyIncReqID { get; private set; }
    public int hitsIncReqID { get; private set; }

    /// <summary>Whom it goes for; null where nobody in particular is meant.</summary>
    public virtual FightableCharacter? GetAttackTarget() => null;

    /// <summary>Where the target was when the state began.</summary>
    public virtual LVector3 GetAttackTargetInitPos() => UtilEx.INVALID_POS;

    /// <summary>Opens and closes the boxes that are due.</summary>
    /// <param name="infos">Null for those of the state.</param>
    public void DoMeleeAttack(Vantrels machine, AttackInfo[]? infos = null) { }

    public virtual void DoFaceToTarget() { }

    public virtual void HandleAttackBuffInfo(AttackBuffInfo info) { }

    public virtual void ClearAttackBuffs() { }
}
