using Engine;
using Lockstep.Math;

// Settings of weapons, damage and targeting.
public partial class GameGlobalSettings
{
    /// <summary>The AI that players get with their weapons, in the lobby and in battle.</summary>
    [Data]
    public class WeaponAIOptions
    {
        public AISet lobbyAI = new();
        public AISet battleAI = new();
    }

    /// <summary>AI templates by weapon.</summary>
    [Data]
    public class AISet
    {
        public AIInfo[] mainAIs = [];

        /// <summary>AIs for whatever weapon is in hand.</summary>
        public AIInfo[] commonAIs = [];
        public AIRoleSkillInfo[] roleSkillAIs = [];
    }

    /// <summary>The AI template for one weapon.</summary>
    [Data]
    public class AIInfo
    {
        public WeaponType weaponType;
        public string aiName = "";
        public int priority;
    }

    /// <summary>The AI templates of one role.</summary>
    [Data]
    public class AIRoleSkillInfo
    {
        public int roleID;
        public AIInfo[] weaponInfo = [];
    }

    /// <summary>What hits look and sound like, by weapon.</summary>
    [Data]
    public class WeaponHitOptions
    {
        public WeaponOption[] hitOptions = [];
    }

    /// <summary>The hits of one weapon.</summary>
    [Data]
    public class WeaponOption
    {
        public WeaponType weaponType;
        public HitOption option = new();
    }

    /// <summary>Templates with a <see cref="HitOnFX"/>, a <see cref="HitOnAudio"/> or both, and what was taken from them.</summary>
    [Data]
    public class HitOption
    {
        public SceneObject? hitOnEffectProvider;
        public SceneObject? hitOnEffectOnParriedProvider;
        public HitOnInfo hitOnInfo = new();
        public HitOnInfo hitOnInfoOnParried = new();
    }

    /// <summary>
    /// Numbers for the consequences of hits. The game itself only reads <see cref="revertResilienceInterval"/>.
    /// </summary>
    [Data]
    public class BattleFormulaOptions
    {
        [Unread]
        public DamageFormula damageFormula = new();

        /// <summary>Simulated steps for which both figures stand still when a blow lands.</summary>
        [Unread]
        public int pauseFramesOnAttack;

        [Unread]
        public float assistChainDetectRadius;

        [Unread]
        public int[] pauseFramesOnDamageArr = [];

        [Unread]
        public bool enableAssistArmorDamage;

        /// <summary>Seconds after which a character has its resilience back.</summary>
        public float revertResilienceInterval = 5f;
    }

    /// <summary>Factors of a damage formula, for other rooms. No hit of the game looks at them.</summary>
    [Data]
    public class DamageFormula
    {
        public float damResFactor = 200f;
        public float damResFactorByAttackerLevel = 80f;
        public float critDamFactor = 0.5f;
        public float backAttDamFactor = 0.3f;
        public float floatAttDamFactor = 0.05f;
        public float maxDefenceRate = 1f;
        public float maxParryRate = 1f;
    }

    /// <summary>How attacks choose their opponents.</summary>
    [Data]
    public class AttackLockingOptions
    {
        /// <summary>Degrees within which an attack keeps its previous target.</summary>
        [Unread]
        public LFloat keepLockingAngle = 30;
        public LockingPreference defaultLockingPref = LockingPreference.Angle;
        public AutoLockInfo defaultLockInfo = new();

        [Unread]
        public LockWeight lockWeightAnglePref = new();

        [Unread]
        public LockWeight lockWeightDistancePref = new();
    }

    /// <summary>Weights of angle and distance for choosing a target, for other rooms.</summary>
    [Data]
    public class LockWeight
    {
        public LFloat angle = 1;
        public LFloat distance = 1;
    }
}
