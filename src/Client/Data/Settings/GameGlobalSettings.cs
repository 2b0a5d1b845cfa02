using Engine;
using Lockstep.Math;

/// <summary>The game's tuning values, set by a scene. A value that the scene leaves out keeps its default.</summary>
public partial class GameGlobalSettings : Component
{
    private const string DissolveShader = "Custom/DissolveEffect";

    public WeaponAIOptions weaponAIOptions = new();
    public PlayerControllerSetting playerControllerSetting = new();
    public RendererOperatorPriority rendererOperatorPriority = new();
    public PostEffectOptions postEffectOptions = new();
    public ShaderControllerOptions shaderControllerOptions = new();
    public SceneManagementOptions sceneManagementOptions = new();
    public WeaponHitOptions weaponHitOptions = new();

    [Unread]
    public CameraOptions cameraOptions = new();
    public BattleFormulaOptions battleFormulaOptions = new();
    public AttackLockingOptions attackLockingOptions = new();
    public CharacterOptions characterOptions = new();
    public PlayerOptions playerOptions = new();
    public PlayerAIOptions playerAIOptions = new();
    public MonsterOptions monsterOptions = new();
    public RewardOptions rewardOptions = new();
    public ResourceOptions resourceOptions = new();
    public EquipFlowLighting[] equipFlowLightings = [];
    public MiniMapOptions miniMapOptions = new();
    public PlannerShadowOptions plannerShadowOptions = new();
    public PlanerReflectionOptions planerReflectionOptions = new();

    [Unread]
    public ItemOptions itemOptions = new();
    public CloakLogicSetting cloakLogicSetting = new();

    /// <summary>The most recently created settings that still exist; null if no scene has any.</summary>
    public static GameGlobalSettings? Instance => Living<GameGlobalSettings>.Instance;

    /// <summary>What a hit with that weapon looks and sounds like; null where the weapon has nothing of its own.</summary>
    public HitOnInfo? GetHitOnInfo(WeaponType weaponType) => FindHitOption(weaponType)?.hitOnInfo;

    /// <summary>Like <see cref="GetHitOnInfo"/>, for a hit that was parried.</summary>
    public HitOnInfo? GetHitOnInfoOnParried(WeaponType weaponType) => FindHitOption(weaponType)?.hitOnInfoOnParried;

    public FlowLightingArgs? GetEquipFlowLighting(int starLevel) =>
        Array.Find(equipFlowLightings, lighting => lighting.starLevel == starLevel)?.flowLightingArgs;

    /// <summary>Draws a number from the simulation's generator, so call it inside simulated steps only.</summary>
    public bool CanTriggerStateTextDialogue(string stateName) =>
        MathHelper.TestRatio(characterOptions.stateDialogueTextTriggerProbability);

    /// <summary>How far a character of that weight is pushed.</summary>
    public LFloat GetWeightFlinchFactor(CharacterWeight weight) =>
        FactorOf(weight, characterOptions.weightFlinchFactor);

    /// <summary>How high a character of that weight is thrown.</summary>
    public LFloat GetWeightFloatFactor(CharacterWeight weight) => FactorOf(weight, characterOptions.weightFloatFactor);

    protected override void OnCreated()
    {
        Living<GameGlobalSettings>.Instance = this;
        foreach (HitOption option in weaponHitOptions.hitOptions.Select(weapon => weapon.option))
        {
            CharacterUtils.SetupHitOnInfo(option.hitOnInfo, option.hitOnEffectProvider);
            CharacterUtils.SetupHitOnInfo(option.hitOnInfoOnParried, option.hitOnEffectOnParriedProvider);
        }
        characterOptions.deathDissolveArgs.dissolveShader ??= World.Assets.Find<Shader>(DissolveShader);
    }

    private HitOption? FindHitOption(WeaponType weaponType)
    {
        foreach (WeaponOption weapon in weaponHitOptions.hitOptions)
        {
            if (weapon.weaponType == weaponType)
                return weapon.option;
        }
        return null;
    }

    private static LFloat FactorOf(CharacterWeight weight, WeightFactor factor) =>
        weight switch
        {
            CharacterWeight.Max => factor.max,
            CharacterWeight.Med => factor.med,
            CharacterWeight.Min => factor.min,
            _ => LFloat.zero,
        };
}
