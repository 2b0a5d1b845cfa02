using Engine;
using Lockstep;
using Lockstep.Collision;
using Lua;

/// <summary>
/// The battle of a stage. Scripts take it through its steps, one after another: <see cref="InitRoom"/>,
/// <see cref="Preload"/>, <see cref="FirstLoadBegin"/>, <see cref="Begin"/>, then <see cref="Finish"/> or
/// <see cref="Fail"/>, <see cref="OnStageEnded"/> and <see cref="OnBattleResult"/>.
/// </summary>
public partial class Room : BaseRoom
{
    /// <summary>The scene's battle configurations are its children.</summary>
    public Transform? battleConfigRoot;
    public SceneObject? indicatorPrefab;
    public Transform? sceneWinCameraRoot;
    public SceneObject? cutsceneRoot;

    public static new Room? current => BaseRoom.current as Room;

    public RoomData roomData { get; } = new();

    public StatusData status { get; } = new();

    /// <summary>The configuration in play.</summary>
    public StageConfiguration Configuration { get; } = new();

    /// <summary>The parts of the stage that belong to every configuration.</summary>
    public RoomBehavior[] globalRoomBehaviors { get; private set; } = [];

    /// <summary>What the stage's parts tell each other, by <see cref="RoomBlackboardKey"/>.</summary>
    public BlackboardMemory Blackboard { get; } = new();

    /// <summary>Null where the stage is no survival match.</summary>
    public SurviveMode? surviveMode { get; private set; }

    /// <summary>Chooses the configuration, and keeps everybody waiting until <see cref="Begin"/>.</summary>
    public void InitRoom(TableHandle? record)
    {
        if (record != null)
            roomData.From(record);
        if (LockstepManager.Instance is not { isStarted: true })
            SimulationRandom.BeginRoom(); // Something may have been shown here while the player made his choice.
        StopExcept(GetSelfPlayer());
        Configuration.Build(sceneRoot.SceneObject, battleConfigRoot, roomData.battleConfig, globalRoomBehaviors);
    }

    /// <summary>Lets the stage's script begin, and brings all lists into the order of the simulation.</summary>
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

    /// <summary>Nothing of the fight may go on working.</summary>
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
        // Once a configuration is in play these have their second turn here, and stages are made for it.
        Run(globalRoomBehaviors, static behavior => behavior.OnFixedUpdate());
        Run(Configuration.roomCommandHandlers, static handler => handler.OnFixedUpdate());
        surviveMode.OrNone()?.OnFixedUpdate();
    }

    public void SetBlackboardValue(int key, object? value) => Blackboard.SetValue(key, value);

    public void ClearBlackboard() => Blackboard.Clear();

    protected override void OnCreated()
    {
        base.OnCreated();
        othersWait = new(this, StopForSelf) { IsForOne = true };
        othersGoOn = new(this, GoOnForSelf) { IsForOne = true };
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
        // What follows belongs to the battle of the moment, which may be another one already.
        if (BaseRoom.current != null)
            return;
        GameMainCamera.Instance.SetGameMainCamera(null);
        Korvane.GameManager.Instance?.EnableGUIAudioListener(true);
        GameplayObject.ClearWorldMarks();
        SkillDataManager.ClearPlayerSkillCache();
        AttackBoxPool.Instance.Uninit();
        KvPhysicsManager.instance.Clear();
    }

    /// <summary>A fault in one part of the stage costs only this part its turn, on every client alike.</summary>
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
