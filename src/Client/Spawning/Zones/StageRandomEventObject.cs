using Engine;

/// <summary>A zone that holds something for the player who walks into it.</summary>
public class StageRandomEventObject : Component
{
    /// <summary>The scripts' own number.</summary>
    [NotData]
    public int triggedIdx { get; set; }
    public RandomEventType eventType;
    public float detectionRadius = 3f;

    /// <summary>The player has chosen.</summary>
    public static void OnTrigged(int index) { }

    public virtual void Init(StageRandomEventSpawner? spawner, RandomEventType eventType, object? spawnDatas) =>
        this.eventType = eventType;

    public virtual void OnPlayerExitZone(Player player) { }

    public virtual void OnPlayerEnterZone(Player player) { }
}
