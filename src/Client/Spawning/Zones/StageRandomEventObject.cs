using Engine;
using Lockstep;

/// <summary>A zone that offers something to the player on this machine. It runs on the engine's clock.</summary>
public class StageRandomEventObject : Component
{
    private const float StatusInterval = 0.1f;

    private SharedCause choice = null!;
    private int choiceCount;
    private StageRandomEventSpawner? spawner;
    private bool isTrigged;
    private bool isPlayerDetected;
    private float statusWait;

    /// <summary>An index that scripts may store for the zone's choice.</summary>
    [NotData]
    public int triggedIdx { get; set; }
    public RandomEventType eventType;
    public float detectionRadius = 3f;

    static StageRandomEventObject() => World.Changed += static () => currentObj = null;

    /// <summary>The zone whose player may choose now.</summary>
    protected static StageRandomEventObject? currentObj { get; set; }

    /// <summary>Whether the zone checks if the player is inside.</summary>
    protected bool isWatching { get; set; }

    /// <summary>Applies the player's choice in the next simulated step, as an input that replays repeat.</summary>
    /// <exception cref="ArgumentOutOfRangeException">There was no such choice.</exception>
    public static void OnTrigged(int index)
    {
        if (currentObj.OrNone() is not { } zone)
            return;
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, zone.choiceCount);
        zone.choice.Happen(index);
    }

    public virtual void Init(StageRandomEventSpawner? spawner, RandomEventType eventType, object? spawnDatas)
    {
        this.spawner = spawner;
        this.eventType = eventType;
        isTrigged = isPlayerDetected = false;
    }

    public virtual void OnPlayerExitZone(Player player) { }

    public virtual void OnPlayerEnterZone(Player player) { }

    /// <summary>Notices when the player enters or leaves. In shared rooms the zone has no effect.</summary>
    public virtual void UpdateStatus()
    {
        if (LockstepManager.IsShared || RoomStatic.GetSelfPlayer() is not { } player)
            return;
        bool isInside = (player.Transform.Position - Transform.Position).Magnitude <= detectionRadius;
        if (isInside == isPlayerDetected)
            return;
        isPlayerDetected = isInside;
        if (isInside)
            OnPlayerEnterZone(player);
        else
            OnPlayerExitZone(player);
    }

    /// <summary>Applies the player's choice, in a simulated step.</summary>
    protected virtual void Give(int index) { }

    /// <summary>Sets the number of choices.</summary>
    protected void Offer(int count) => choiceCount = count;

    private void Take(int index)
    {
        Give(index);
        if (isTrigged)
            return;
        isTrigged = true;
        spawner.OrNone()?.OnTrigged();
        SceneObject.SetActive(false);
    }

    protected override void OnCreated() => choice = new(this, Take) { IsForOne = true };

    protected override void OnFrame()
    {
        statusWait += World.Clock.Delta;
        if (!isWatching || isTrigged || statusWait < StatusInterval)
            return;
        statusWait = 0f;
        UpdateStatus();
    }
}
