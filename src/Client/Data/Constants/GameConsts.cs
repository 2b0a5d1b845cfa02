/// <summary>Names and numbers that code, scripts, templates and servers share. They stay as they are spelled.</summary>
public static class GameConsts
{
    // Objects on a character or in the display, under which texts, tips and effects appear.
    public const string HUD_TEXT_PIVOT = "FloatixPivot";
    public const string FLOATING_TEXT_PIVOT = "FloatingTextPivot";
    public const string EXPTIP_PIVOT = "ExpTipsPivotOffset";
    public const string FLOATING_CHAR_INFO_PIVOT = "FloatingCharInfoPivot";
    public const string FLOATING_DIALOGUE3D = "FloatingDialogue3D";
    public const string FLOATING_DIALOGUE3D_PIVOT = "HudPivot";
    public const string HEAD_FX_PIVOT = "HeadFXPivot";
    public const string CreatureLevelUpTipPivot = "CreatureLevelUpTipPivot";
    public const string CreatureHangUpTipPivot = "CreatureHangUpTipPivot";
    public const string TUTORIAL_CREATURE_PIVOT = "TutorialCreaturePivot";

    public const float MAXBUFFDAMREDUCE = 0.8f;

    /// <summary>How a battle ended.</summary>
    public enum BattleResultType
    {
        None = 0,
        Timeout = 1,
        Win = 2,
        Lose = 3,
        DrawGame = 6,
        StageComplete = 7,
        Invalid = 8,
        WinnerRewarded = 9,
        LoserRewarded = 10,
    }

    /// <summary>The steps of a combo.</summary>
    public enum AttackStateID
    {
        Attack01 = 1,
        Attack02,
        Attack03,
        Attack04,
        Attack05,
        Attack06,
    }

    /// <summary>Items to be used in battle.</summary>
    public enum UseItemID
    {
        HP = 1,
        Fear = 2,
    }

    /// <summary>What servers answer.</summary>
    public static class Code
    {
        public const int OK = 200;
    }

    /// <summary>Reasons for a floating text over a character.</summary>
    public static class Floatix
    {
        public const string ABSORB = "pro";
        public const string CRIT = "cri";
        public const string BLOCK = "blo";
        public const string IMMUNE = "imm";
        public const string BREAK_ATK = "wea";
        public const string BACK_ATK = "bac";
        public const string BREAK_TP = "btp";
        public const string HIT_BLOOD = "hitBlood";
        public const string REC_SP_ON_KILL = "recSPOnKill";
        public const string REC_HP_ON_BLO = "recHPOnBlo";
        public const string REC_SP_ON_DAM = "recSPOnDam";
        public const string REC_SP_ON_BLO = "recSPOnBlo";
        public const string REC_SP_COMMON = "recSPCommon";
        public const string REC_TP_COMMON = "recTPCommon";
        public const string DAM_SP_COMMON = "damSPCommon";
        public const string RESTRAIN = "restrain";
        public const string REC_HP_ON_DAM = "recHPOnDam";
    }

    /// <summary>Names of requests to the server, and of its messages, about a character.</summary>
    public static class Network
    {
        public const string RELIVE = "Relive";
        public const string CHANGE_HP = "ChangeHP";
        public const string ADD_STATUS_EFFECT = "AddStatusEffect";
        public const string REMOVE_STATUS_EFFECT = "RemoveStatusEffect";
        public const string REMOTE_RELIVE = "OnRemotePlayerRelive";
        public const string CHANGE_APPERANCE = "ChangeApperance";
        public const string CHANGE_GUARDIAN_PET = "ChangeGuardianPet";
        public const string CHANGE_RIDING_STATUS = "ChangerRidingStatus";
        public const string DEAD = "Dead";
        public const string HP_FLOATING_TEXT = "HPFloatingText";
        public const string FLINCH_ON_HIT = "FlinchOnHit";
        public const string CHARACTER_ENHANCEMENT = "CharacterEnhancement";
        public const string CHARACTER_Cloak = "CharacterCloak";
    }

    /// <summary>Names of objects in the battle's display.</summary>
    public static class UI
    {
        public const string GUI = "GUI";
        public const string ReleaseMask = "ReleaseMask";
        public const string JoystickArea = "JoystickArea";
        public const string RotationArea = "RotationArea";
        public const string FirstMoveArea = "FirstMoveArea";
        public const string SkillJoystickArea = "SkillJoystickArea";
        public const string AttackJoystickArea = "AttackJoystickArea";
        public const string TutorialTrigger = "Trigger";
        public const string FingerControlArea = "FingerControlArea";
    }

    /// <summary>Names of character states.</summary>
    public static class StateNames
    {
        public const string Intro = "Intro";
        public const string Idle = "Idle";
        public const string Born = "Born";
        public const string BornIdle = "BornIdle";
        public const string Attack = "Attack";
        public const string AttackIdle = "AttackIdle";
        public const string Relive = "Relive";
        public const string Injury = "Injury";
        public const string ArmorBroken = "ArmorBroken";
        public const string Win = "Win";
        public const string Dodge = "Dodge";
        public const string MoveTo = "MoveTo";
        public const string RideIdle = "RideIdle";
        public const string RideMoveTo = "RideMoveTo";
        public const string Run = "Run";
    }

    /// <summary>Names of the states of robot players.</summary>
    public static class RobotAIStateNames
    {
        public const string RobotIdle = "RobotIdle";
        public const string FindFood = "FindFood";
        public const string RunAway = "RunAway";
        public const string ActionAI = "ActionAI";
        public const string AttackAI = "AttackAI";
    }

    /// <summary>Names of status effects, for other rooms.</summary>
    public static class BuffNames
    {
        public const string Stun = "Stun";
        public const string Frozen = "Frozen";
        public const string Paraly = "Paraly";
    }

    /// <summary>The attack states, one for each step of a combo.</summary>
    public static class AttackStates
    {
        public static readonly AttackStateID[] attStateIDs = Enum.GetValues<AttackStateID>();
        public static readonly string[] attStateNames = Enum.GetNames<AttackStateID>();

        /// <summary>The number of an attack's state; 0 for any other state.</summary>
        public static AttackStateID GetID(string stateName)
        {
            int index = Array.IndexOf(attStateNames, stateName);
            return index < 0 ? 0 : attStateIDs[index];
        }

        /// <summary>Empty if no attack state has that number.</summary>
        public static string GetName(int stateID)
        {
            int index = Array.IndexOf(attStateIDs, (AttackStateID)stateID);
            return index < 0 ? "" : attStateNames[index];
        }

        public static bool IsAttackState(string name) => Array.IndexOf(attStateNames, name) >= 0;
    }
}
