using Engine;
using Lockstep;

/// <summary>A zone that holds something for the player on this machine. It lives on the engine's clock.</summary>
public class StageRandomEventObject : Component
{
    private const float StatusInterval = 0.1f;

    private StageRandomEventSpawner? spawner;
    private bool isTrigged;
    private bool isPlayerDetected;
    private float statusWait;

    /// <summary>The scripts' own number for the zone's choice.</summary>
    [NotData]
    public int triggedIdx { get; set; }
    public RandomEventType eventType;
    public float detectionRadius = 3f;

    /// <summary>The one whose player may choose now.</summary>
    protected static StageRandomEventObject? currentObj { get; set; }

    /// <summary>The character who walked into the zone.</summary>
    protected FightableCharacter? triggedCha { get; set; }

    /// <summary>It looks out for the player from now on.</summary>
    protected bool isWatching { get; set; }

    /// <summary>Gives the effect that the player has chosen.</summary>
    public static void OnTrigged(int index)
    {
        if (currentObj.OrNone() is not { } zone)
            return;
        zone.Give(index);
        if (zone.isTrigged)
            return;
        zone.isTrigged = true;
        zone.spawner.OrNone()?.OnTrigged();
        zone.SceneObject.SetActive(false);
    }

    public virtual void Init(StageRandomEventSpawner? spawner, RandomEventType eventType, object? spawnDatas)
    {
        this.spawner = spawner;
        this.eventType = eventType;
        isTrigged = isPlayerDetected = false;
    }

    public virtual void OnPlayerExitZone(Player player) { }

    public virtual void OnPlayerEnterZone(Player player) { }

    /// <summary>With others it stays shut: they would know nothing of the choice.</summary>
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

    /// <summary>What the player has chosen takes effect. An index that was never offered is an error of the caller.</summary>
    protected virtual void Give(int index) { }

    protected override void OnFrame()
    {
        statusWait += World.Clock.Delta;
        if (!isWatching || isTrigged || statusWait < StatusInterval)
            return;
        statusWait = 0f;
        UpdateStatus();
    }
}
