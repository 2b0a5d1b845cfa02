using Engine;

/// <summary>Serves a command that asks for zones. None stands there before somebody places it.</summary>
public class StageRandomEventSpawner : Component, IRoomCommandImplementer
{
    private readonly ScenePoints points = new();

    /// <summary>How many zones the command asks for.</summary>
    protected int spawnCount { get; set; }
    protected int spawnedCount { get; set; }
    protected int triggedCount { get; set; }

    /// <summary>Its children are the places.</summary>
    protected Transform? spawnRoot { get; set; }

    public float defaultSpawnHeightOffset = 0.1f;

    public virtual void Execute(RoomCommandData cmdData, RoomCommandHandler handler) => Init(cmdData, handler);

    public virtual void Stop() { }

    public virtual bool IsFinished() => triggedCount >= spawnedCount;

    void IRoomCommandImplementer.Destroy() => SceneObject.Destroy();

    public virtual void Init(RoomCommandData cmdData, RoomCommandHandler handler) => spawnedCount = triggedCount = 0;

    public virtual bool IsSpawnCompleted() => spawnedCount >= spawnCount;

    public virtual Transform GetAvaiableSpawnPoint() => points.Take(spawnRoot.OrNone() ?? Transform);

    /// <summary>The choice in one of its zones is made.</summary>
    internal void OnTrigged() => triggedCount++;
}
