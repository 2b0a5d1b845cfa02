using Engine;
using Lockstep.Math;

// Settings of players, monsters and other characters.
public partial class GameGlobalSettings
{
    /// <summary>Settings for all characters.</summary>
    [Data]
    public class CharacterOptions
    {
        public OnDamagedSetting onDamagedSetting = new();
        public FactionEffect factionEffects = new();

        [Unread]
        public int maxFuryValue = 100;

        /// <summary>A character that falls below this height is brought back, or dies.</summary>
        public float charcterSafePosY = -10f;

        // Offsets of floating displays from the top of the body.
        public Vector3 hudPivotOffset = new(0f, 1f, 0f);
        public Vector3 floatingPivotOffset = new(0f, 0.5f, 0f);
        public Vector3 expTipsPivotOffset = new(1f, 0.5f, 0f);
        public Vector3 creatureLevelUpTipPivotOffest = new(0f, 3f, 0f);
        public Vector3 creatureHangUpTipPivotOffest = new(0f, 1f, 0f);
        public Vector3 creatureTutorialFollowPivotOffest;

        /// <summary>The probability that a state with a dialogue text shows it in a speech bubble.</summary>
        public float stateDialogueTextTriggerProbability = 1f;
        public WeightFactor weightFlinchFactor = new();
        public WeightFactor weightFloatFactor = new();

        /// <summary>The states that a character may still enter while its AI is locked.</summary>
        public string[] allowedStatesOnLock = [];

        [Unread]
        public string[] moveStates = [];
        public string[] accumulatedTagFXNames = [];
        public InteractStateInfo[] interactStateInfos = [];
        public DeathDissolveArgs deathDissolveArgs = new();
        public HeadFXArgs headFXArgs = new();

        // Templates of attack boxes.
        public SceneObject? attackBoxCube;
        public SceneObject? attackBoxSphere;

        [Unread]
        public LayerMask wallLayer;

        // Shown when an invincible character is hit.
        [Unread]
        public string invincibleResistFloatix = "";

        [Unread]
        public int invincibleResistHUDSize;
    }

    /// <summary>The flash of a character that is hurt.</summary>
    [Data]
    public class OnDamagedSetting
    {
        public bool enableOnDamagedColor = true;
        public Color damageGlowColor = Color.White;

        /// <summary>Seconds.</summary>
        public LFloat damageColorDuration = 0.2f;
    }

    /// <summary>Effects that tell friend from foe.</summary>
    [Data]
    public class FactionEffect
    {
        public bool enableFactionEffect;
        public string selfFactionEffect = "";
        public string friendFactionEffect = "";
        public string oppoFactionEffect = "";
    }

    /// <summary>A factor for each weight class; characters that can't be moved get 0.</summary>
    [Data]
    public class WeightFactor
    {
        public LFloat min = 0.8f;
        public LFloat med = 1;
        public LFloat max = 1.2f;
    }

    /// <summary>The state that a player enters to use an object.</summary>
    [Data]
    public class InteractStateInfo
    {
        /// <summary>The full name of the object's class.</summary>
        public string objectTypeName = "";
        public string playerStateName = "";
    }

    /// <summary>How dead characters dissolve.</summary>
    [Data]
    public class DeathDissolveArgs
    {
        /// <summary>The game's own shader if none is given.</summary>
        public Shader? dissolveShader;

        [Unread]
        public Texture? dissolveMap;

        [Unread]
        public Color colorA = Color.Yellow;

        [Unread]
        public Color colorB = Color.Red;

        [Unread]
        public Color colorC = Color.Black;

        [Unread]
        public float factorA = 0.7f;

        [Unread]
        public float factorB = 0.8f;

        [Unread]
        public float factorC = 0.9f;
    }

    /// <summary>The row of signs above a head.</summary>
    [Data]
    public class HeadFXArgs
    {
        public float heightOffset;
        public float fxSpace;
    }

    /// <summary>Settings for all players.</summary>
    [Data]
    public class PlayerOptions
    {
        public BaseAudioInfo audioOnGetFood = new();
        public ParabolaAttackSetting parabolaAttackSetting = new();
        public int attackTriggerFrameOffset;

        [Unread]
        public float respondTimeOfAssRotByOpponent = 0.5f;

        [Unread]
        public BaseFX playerAttackTargetFX = new();

        [Unread]
        public ProtectInfo protectInfo = new();

        /// <summary>The room modes in which players are protected.</summary>
        [Unread]
        public int[] protectModeTypes = [];

        [Unread]
        public string protectionState = "Dodge";
        public string hitGateEffectName = "Gate@fx_guan_attack";
        public float hitGateEffectPlayInterval = 0.5f;

        [Unread]
        public SceneObject? moveDian;
    }

    /// <summary>Colours for aiming an attack in a high arc.</summary>
    [Data]
    public class ParabolaAttackSetting
    {
        public Color parabolaAttackLineColor = Color.Green;
        public Color parabolaAttackScopeColor = Color.Cyan;
    }

    /// <summary>After how many blows within how many seconds to protect a player, for other rooms.</summary>
    [Data]
    public class ProtectInfo
    {
        public int damagedCount;
        public float damagedTime;
    }

    /// <summary>Settings of players that the AI controls.</summary>
    [Data]
    public class PlayerAIOptions
    {
        public int selfPlayerStrategyLevel
        {
            get;
            set => field = Math.Max(value, 0);
        }

        // In simulated steps.
        [Unread]
        public int dodgeTargetAvailableFrame = 10;

        [Unread]
        public int dodgeResponseFrameMin = 2;

        [Unread]
        public int dodgeResponseFrameMax = 10;

        /// <summary>Degrees.</summary>
        [Unread]
        public float dodgeAngleRange = 90f;

        [Unread]
        public int dodgeMaxChargeTimes = 3;

        /// <summary>Seconds.</summary>
        [Unread]
        public float dodgeChargeCooldown = 5f;
    }

    /// <summary>What a player's controls offer.</summary>
    [Data]
    public class PlayerControllerSetting
    {
        [Unread]
        public bool enableShowAttackRang = true;

        [Unread]
        public bool enableOtherAttackRange;

        [Unread]
        public bool enableAttackButton;
        public bool enableChooseSkillDir = true;
    }

    /// <summary>Settings for all monsters.</summary>
    [Data]
    public class MonsterOptions
    {
        public Material? monsterFuryMaterial;

        [Unread]
        public BaseFX armorBrokenFX = new();

        /// <summary>Seconds that a monster's health shows after a blow.</summary>
        [Unread]
        public float bloodUIDuration = 2f;

        // How long, and how far, a monster shakes when it is hit.
        [Unread]
        public float shakeDuration = 0.2f;

        [Unread]
        public Vector3 positionExtents = new(0.04f, 0f, 0.04f);
    }

    /// <summary>The light that runs over equipment of one star level.</summary>
    [Data]
    public class EquipFlowLighting
    {
        public int starLevel;
        public FlowLightingArgs flowLightingArgs = new();
    }

    /// <summary>How light runs over equipment.</summary>
    [Data]
    public class FlowLightingArgs
    {
        public float alpha;
        public float power;
        public float speed;
        public Color color;
        public Color color3;
        public Color color4;
    }

    /// <summary>Hiding in grass.</summary>
    [Data]
    public class CloakLogicSetting
    {
        public bool enableEyeSight;
        public float characterCloakAlpha = 0.5f;
        public float grassCloakAlpha = 0.5f;

        // Shaders by name, for characters and for grass.
        public string characterShader = "Custom/OcclusionTransparentCharacter";
        public string shader = "Custom/OcclusionTransparent";
    }
}
