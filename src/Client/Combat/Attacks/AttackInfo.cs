using Engine;
using Lockstep.Math;

/// <summary>One blow of an attack: the box that hits, when it is open, and what comes with a hit.</summary>
[Data]
public class AttackInfo
{
    /// <summary>From where, and which way, a hit pushes.</summary>
    public enum FlinchDirMode
    {
        AttackerAsCenter,
        AttackBoxAsCenter,
        SameDirAsAttackBox,
    }

    public AttackBoxType attackBoxType;
    public AttackBoxLayer attackBoxLayer;
    public AttackType attackType;
    public AttackSkillType attackSkillType;

    /// <summary>The box reaches forwards and up from its offset.</summary>
    public LVector3 boxSize;
    public LFloat sphereRadius = LFloat.one;
    public LVector3 boxOffset;
    public LVector3 boxRotation;

    /// <summary>Degrees, around the box's front; only 0 to 180 limit anything.</summary>
    public LFloat limitAngle;
    public LVector3 limitAngleOffset;

    /// <summary>See <see cref="SkillDataManager.GetAttackEffectItem"/>; counts where the skill names none.</summary>
    public int effectID;

    /// <summary>0 for the skill of the state.</summary>
    public int skillID;

    // Frames of the animation.
    public int startFrame;
    public int endFrame;

    public bool pauseFrame;
    public int pauseFramesOnAttack;
    public CameraShakeMode cameraShake;
    public CameraShakeIntensity cameraShakeIntensity;
    public FlinchDirMode flinchDirMode;
    public bool attackLockedOpponentOnce = true;

    /// <summary>The attack's box only reports its contacts, and never hits.</summary>
    public bool isTrigger;
    public int maxLoopTimes;
    public int loopIntervalFrame;

    /// <summary>The transform that the box is attached to, instead of the attacker.</summary>
    public Transform? targetToAttach;
    public SceneObject? hitOnEffectProvider;

    [Unread]
    public bool getAttackEfficiencyFromOwner;

    // Templates may have them, without effect.
    [Unread]
    public bool enableBattleCamera;

    [Unread]
    public BattleCameraArgs? battleCameraArg;

    [Unread]
    public int specifiedAttackIndex;

    /// <summary>The index in the list of attacks that opened the box.</summary>
    [NotData]
    public int attackIndex;

    [NotData]
    public string stateName = "";

    [NotData]
    public FightableCharacter? attacker;

    [NotData]
    public CharacterAttackController? controller;

    [NotData]
    public LVector3 flinchDirection;

    [NotData]
    public LVector3 flinchCenter;

    [NotData]
    public LVector3 attackBoxCenterPos;

    [NotData]
    public int loopedTimes;

    [NotData]
    public bool executing;

    private HitOnInfo? ownHitOnInfo;

    /// <summary>Where the attacker stood when the box opened.</summary>
    [NotData]
    public LVector3 characterPosOnStart { get; set; }

    /// <summary>Null while the box is closed.</summary>
    [NotData]
    public SceneObject? attackBox { get; set; }

    /// <summary>The blow's own effects and sounds; null for those of the attacker.</summary>
    public HitOnInfo? hitOnInfo
    {
        get
        {
            if (ownHitOnInfo == null && hitOnEffectProvider.IsAlive())
                CharacterUtils.SetupHitOnInfo(ownHitOnInfo = new(), hitOnEffectProvider);
            return ownHitOnInfo;
        }
    }

    /// <summary>Opens the box, once until it is closed.</summary>
    public void Start(CharacterAttackController controller)
    {
        if (executing)
            return;
        characterPosOnStart = controller.transform3D.position;
        controller.BeginAttack(this);
        executing = true;
    }

    public void Stop(CharacterAttackController controller)
    {
        if (!executing)
            return;
        // Cleared first, since the last hits may start the attack again.
        executing = false;
        controller.EndAttack(this);
    }

    public void Reset()
    {
        executing = false;
        loopedTimes = 0;
    }
}
