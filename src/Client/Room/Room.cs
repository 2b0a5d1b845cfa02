using Engine;
using Lockstep;
using Lockstep.Collision;
using Lua;

/// <summary>
/// The battle of a stage. Scripts call its steps in this order: <see cref="InitRoom"/>, <see cref="Preload"/>,
/// <see cref="FirstLoadBegin"/>, <see cref="Begin"/>, then <see cref="Finish"/> or <see cref="Fail"/>,
/// <see cref="OnStageEnded"/> and <see cref="OnBattleResult"/>.
/// </summary>
public partial class Room : BaseRoom
{
    /// <summary>The parent of the scene's battle configurations.</summary>
    public Transform? battleConfigRoot;
    public SceneObject? indicatorPrefab;
    public Transform? sceneWinCameraRoot;
    public SceneObject? cutsceneRoot;

    public static new Room? current => BaseRoom.current as Room;

    public RoomData roomData { get; } = new();

    public StatusData status { get; } = new();

    /// <summary>The selected battle configuration.</summary>
    public StageConfiguration Configuration { get; } = new();

    /// <summary>The behaviours that run in every configuration.</summary>
    public RoomBehavior[] globalRoomBehaviors { get; private set; } = [];

    /// <summary>Values that the stage's parts share, by <see cref="RoomBlackboardKey"/>.</summary>
    public BlackboardMemory Blackboard { get; } = new();

    /// <summary>Null if the stage isn't a survival match.</summary>
    public SurviveMode? surviveMode { get; private set; }

    /// <summary>Selects the configuration, and stops the fight until <see cref="Begin"/>.</summary>
    public void InitRoom(TableHandle? record)
    {
        if (record != null)
            roomData.From(record);
        if (LockstepManager.Instance is not { isStarted: true })
            SimulationRandom.BeginRoom(); // Anything shown in this room before may have drawn random numbers.
        StopExcept(GetSelfPlayer());
        Configuration.Build(sceneRoot.SceneObject, battleConfigRoot, roomData.battleConfig, globalRoomBehaviors);
    }

    /// <summary>Starts the stage's behaviours and commands, and sorts all lists into the simulation's order.</summary>
    public void FirstLoadBegin(Action? onCompleted)
    {
        Run(Configuration.roomBehaviors, static behavior => behavior.BeginRaw());
        Run(Configuration.roomCommandHandlers, static handler => handler.OnFixedUpdate());
        SortSimulation();
        LockstepManager.Instance?.running = true;
        InitSceneCamera();
        onCompleted?.Invoke();
    }

    public void Begin()
    {
        ContinueFight();
        Messenger.Broadcast(MessengerEvents.ON_STAGE_START);
    }

    public void Finish() => Messenger.Broadcast(MessengerEvents.ON_STAGE_COMPLETE);

    public void Fail() => Messenger.Broadcast(MessengerEvents.ON_STAGE_FAIL);

    public void OnStageEnded() => status.isBattleEnded = true;

    /// <summary>Removes all status effects and projectiles.</summary>
    public void OnBattleResult()
    {
        foreach (FightableCharacter character in Roster.Fighters.ToArray())
        {
            character.RemoveAllStatusEffects();
            character.ClearProjectiles();
        }
    }

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        commands.RemoveUselessImplementers();
        Run(Configuration.roomBehaviors, static behavior => behavior.OnFixedUpdate());
        // If a configuration is selected, these are updated a second time here. Existing stages rely on that.
        Run(globalRoomBehaviors, static behavior => behavior.OnFixedUpdate());
        Run(Configuration.roomCommandHandlers, static handler => handler.OnFixedUpdate());
        surviveMode.OrNone()?.OnFixedUpdate();
    }

    public void SetBlackboardValue(int key, object? value) => Blackboard.SetValue(key, value);

    public void ClearBlackboard() => Blackboard.Clear();

    protected override void OnCreated()
    {
        base.OnCreated();
        othersWait = new(this, StopInStep) { IsForOne = true, GoesFirst = true };
        othersGoOn = new(this, GoOnForSelf) { IsForOne = true, GoesFirst = true };
        skillsWake = new(this, () => GetSelfPlayer()?.cooldown.ClearAllSkillCD()) { IsForOne = true };
        commands = SceneObject.GetOrAddComponent<RoomCommandImplementerManager>();
        surviveMode = GetComponent<SurviveMode>();
        battleConfigRoot ??= Transform.Find("BattleConfigs");
        if (battleConfigRoot == null)
            Log.Error("Cannot find battle config root (BattleConfigs)!");
        sceneWinCameraRoot ??= Transform.Find("WinCameraRoot");
        globalRoomBehaviors =
            Transform.Find("GlobalBehaviors")?.SceneObject.GetComponentsInChildren<RoomBehavior>() ?? [];
        InitPools();
        PlayerResourceCache.ClearInvalidCaches();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Korvane.GameManager.Instance?.EnableGUIAudioListener(false);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ClearBlackboard();
        // The rest is shared by all battles, and the next one may have begun already.
        if (BaseRoom.current != null)
            return;
        GameMainCamera.Instance.SetGameMainCamera(null);
        Korvane.GameManager.Instance?.EnableGUIAudioListener(true);
        GameplayObject.ClearWorldMarks();
        SkillDataManager.ClearPlayerSkillCache();
        AttackBoxPool.Instance.Uninit();
        KvPhysicsManager.instance.Clear();
    }

    /// <summary>If a part throws an exception, only its own update is lost, on every client alike.</summary>
    private static void Run<T>(T[] parts, Action<T> turn)
        where T : Component
    {
        foreach (T part in parts)
        {
            if (!part.IsAlive())
                continue;
            try
            {
                turn(part);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, part.SceneObject.Name);
            }
        }
    }
}
