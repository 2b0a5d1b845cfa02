using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

// How a player's lives begin and end.
public partial class Player
{
    /// <summary>7.5, as scripts write numbers of the simulation.</summary>
    private const float UsualRawMoveSpeed = 75000f;

    private bool hasStarted;
    private bool hasEntered;

    /// <summary>Sets up a player who has no data, in a scene opened by itself.</summary>
    public void Initialize()
    {
        TableHandle data = ScriptHelp.NewTable(0, 8);
        data["playerID"] = 0f;
        data["name"] = SceneObject.Name;
        data["maxHP"] = 100f;
        data["maxSP"] = 100f;
        data["attack"] = 1f;
        data["defence"] = 0f;
        data["moveSpeed"] = UsualRawMoveSpeed;
        Initialize(data, null);
    }

    /// <summary>Begins a life.</summary>
    public void Initialize(TableHandle data, TableHandle? options)
    {
        InitPlayerData(data, options);
        InputManager.ClearBattleKeys();
        lockedOpponent = null;
        isDead = false;
        RoomStatic.AddCharacter(this);
        EnableAI(playerData.aiEnabled);
        cooldown.Init(this);
        InitController();
        AddEyesight();
        isFloatingCharInfoEnabled = false;
        if (isSelf)
            SceneObject.SetLayerIncludeChildren(GameLayer.ID.SelfPlayer);
        if (RoomStatic.IsInBattleRoom())
        {
            SetupSkillData();
            CreateFactionEffect();
            GenerateInitialBuffs(isRelive: false);
        }
        Messenger.Broadcast(MessengerEvents.ON_PLAYER_INIT, this);
        EnterScene();
    }

    public void InitPlayerData(TableHandle data, TableHandle? options)
    {
        playerData.From(data);
        if (options != null)
            initOptions.From(options);
        if (playerData.faction != 0)
            faction = playerData.faction;
        networkID = playerID;
        curHP = maxHP;
        curSP = 0;
        curTP = maxTP;
        strategyLevel = playerData.strategyLevel;
        takesLevelFromOptions = true;
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        base.OnDespawned(pool);
        if (IsAIOn)
        {
            EnableAI(false);
            robotAI?.OnDespawned();
        }
        if (resourceCacheable)
            customization?.KeepTemplates(playerID);
        cloak.Reset();
        pickups.Reset();
        initOptions.isInTutorial = false;
        comboCount = 0;
        movable = false;
        hasEntered = false;
        faction = (int)FactionEnum.PlayerA;
        // New records, so that values that scripts or inputs don't set can't reach the next player who gets this pooled
        // object.
        playerData = new();
        InputManager = new();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        lockingDegreeThreshold = MathHelper.CosDegree(lockingDegreeThreshold);
        customization = GetComponent<CharacterCustomization>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        hasStarted = true;
        AfterSetup(EnterScene);
        ListenClick();
    }

    /// <summary>
    /// Tells once in each life that the player is there. Some are set up long after they have started: until then nobody
    /// knows whose they are.
    /// </summary>
    private void EnterScene()
    {
        if (hasEntered || !hasStarted || playerData.luaData == null)
            return;
        hasEntered = true;
        if (IsValidPlayer())
            InitMiniMapMark();
        if (isSelf)
            Messenger.Broadcast(MessengerEvents.ON_ENTER_SCENE);
    }
}
