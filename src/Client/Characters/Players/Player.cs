using Engine;
using Lockstep.Math;
using Lua;

/// <summary>
/// A character that a person or a robot plays. What it does is divided among the classes beside this one. They read and
/// change values through the members here.
/// </summary>
public partial class Player : FightableCharacter
{
    public delegate void SelfHPRatioDelegate(float ratio);

    public class InitOptions
    {
        public bool isInTutorial;

        public void From(TableHandle lt) => isInTutorial = lt.GetBooleanLoosely("isInTutorial");
    }

    public Player()
    {
        skills = new(this);
        aim = new(this);
        vitality = new(this);
        pickups = new(this);
        cloak = new(this);
        robot = new(this);
        faction = (int)FactionEnum.PlayerA;
    }

    [NotData]
    public PlayerData playerData { get; set; } = new();

    public InitOptions initOptions { get; } = new();

    public int playerID => playerData.playerID;

    /// <summary>What its person, or the simulation, holds down for it.</summary>
    public InputManager InputManager { get; } = new();

    /// <summary>Null for a player that always looks the same.</summary>
    public CharacterCustomization? customization { get; private set; }

    /// <summary>The move key moves it.</summary>
    public bool movable { get; private set; }

    [NotData]
    public int comboCount { get; set; }

    /// <summary>The player on this machine.</summary>
    public bool isSelf => RoomStatic.GetSelfPlayer() == this;

    public bool resourceCacheable => isSelf || playerData.resourceCacheable;

    public override bool isBuilding => base.isBuilding || customization?.isBuilding == true;

    public override int effectRepositoryFlag => base.effectRepositoryFlag | (int)StatusEffectRepositoryFlag.Player;

    /// <summary>Without data: for a player in a scene of ours.</summary>
    public void Initialize() { }

    /// <summary>Begins a life.</summary>
    public void Initialize(TableHandle data, TableHandle? options) { }

    public void InitPlayerData(TableHandle data, TableHandle? options) { }

    public void SetLuaData(TableHandle? data) => playerData.SetLuaData(data);

    /// <summary>Takes new values in the middle of a life.</summary>
    public void UpdatePlayerData(TableHandle data) { }

    public bool IsValidPlayer() => playerID > 0;

    /// <summary>By its data, whoever plays it at the moment.</summary>
    public bool IsRobot() => playerData.aiEnabled;

    public bool IsSelfMoving() => movable && InputManager.IsDirectionArrowDown();

    public override void SetMovable(bool movable) => this.movable = movable;

    public void ResetMoveSpeed() => movementSpeed = GetAdjustedMoveSpeed(playerData.moveSpeed);

    /// <summary>Jumps to a point that has ground below it.</summary>
    public void SetPositionSafe(LVector3 position) => moveAgent?.Teleport(position);

    /// <summary>Null for a player that can't walk by itself.</summary>
    public PlayerMoveToState? GetMoveToState() => GetStateByName("MoveTo") as PlayerMoveToState;

    public void EnableMainWeapon(bool enabled) => customization?.EnableMainWeapon(enabled);

    /// <summary>The resources that had to be loaded; null for a player that always looks the same.</summary>
    public KvPackSystem.Resource[]? SetupComstomization(CustomizationConfig config, Action? onCompleted)
    {
        if (customization == null)
        {
            onCompleted?.Invoke();
            return null;
        }
        customization.onSetupCompleted = onCompleted;
        return customization.Setup(config);
    }

    public void OnBuildCompleted(Action callback) => callback();

    protected override void OnCreated()
    {
        base.OnCreated();
        customization = GetComponent<CharacterCustomization>();
    }
}
