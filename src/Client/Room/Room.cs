using Engine;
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

    /// <summary>What the stage's parts tell each other, by <see cref="RoomBlackboardKey"/>.</summary>
    public BlackboardMemory Blackboard { get; } = new();

    /// <summary>Null where the stage is no survival match.</summary>
    public SurviveMode? surviveMode { get; private set; }

    public void InitRoom(TableHandle? record)
    {
        if (record != null)
            roomData.From(record);
    }

    public void Pause() { }

    public void Resume() { }

    public void FirstLoadBegin(Action? onCompleted)
    {
        SortSimulation();
        InitSceneCamera();
        onCompleted?.Invoke();
    }

    public void Begin() => Messenger.Broadcast(MessengerEvents.ON_STAGE_START);

    public void Finish() => Messenger.Broadcast(MessengerEvents.ON_STAGE_COMPLETE);

    public void Fail() => Messenger.Broadcast(MessengerEvents.ON_STAGE_FAIL);

    public void OnStageEnded() => status.isBattleEnded = true;

    public void OnBattleResult() { }

    public void SetBlackboardValue(int key, object? value) => Blackboard.SetValue(key, value);

    public void ClearBlackboard() => Blackboard.Clear();

    protected override void OnCreated()
    {
        base.OnCreated();
        surviveMode = GetComponent<SurviveMode>();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ClearBlackboard();
    }
}
