using Engine;

/// <summary>Handles a command for zones, but doesn't place them itself.</summary>
public class StageRandomEventSpawner : Component, IRoomCommandImplementer
{
    private readonly ScenePoints points = new();

    /// <summary>How many zones the command asks for.</summary>
    protected int spawnCount { get; set; }
    protected int spawnedCount { get; set; }
    protected int triggedCount { get; set; }

    /// <summary>The parent of the spawn points.</summary>
    protected Transform? spawnRoot { get; set; }

    public float defaultSpawnHeightOffset = 0.1f;

    public virtual void Execute(RoomCommandData cmdData, RoomCommandHandler handler) => Init(cmdData, handler);

    public virtual void Stop() { }

    public virtual bool IsFinished() => triggedCount >= spawnedCount;

    void IRoomCommandImplementer.Destroy() => SceneObject.Destroy();

    public virtual void Init(RoomCommandData cmdData, RoomCommandHandler handler) => spawnedCount = triggedCount = 0;

    public virtual bool IsSpawnCompleted() => spawnedCount >= spawnCount;

    public virtual Transform GetAvaiableSpawnPoint() => points.Take(spawnRoot.OrNone() ?? Transform);

    /// <summary>Called when the choice in one of the zones has been made.</summary>
    internal void OnTrigged() => triggedCount++;
}
