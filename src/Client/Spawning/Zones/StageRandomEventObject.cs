using Engine;
using Lockstep;

/// <summary>A zone that holds something for the player on this machine. It lives on the engine's clock.</summary>
public class StageRandomEventObject : Component
{
    private const float StatusInterval = 0.1f;

    private readonly List<SharedCause> choices = [];
    private StageRandomEventSpawner? spawner;
    private bool isTrigged;
    private bool isPlayerDetected;
    private float statusWait;

    /// <summary>The scripts' own number for the zone's choice.</summary>
    [NotData]
    public int triggedIdx { get; set; }
    public RandomEventType eventType;
    public float detectionRadius = 3f;

    /// <summary>The zone whose player may choose now.</summary>
    protected static StageRandomEventObject? currentObj { get; set; }

    /// <summary>The zone looks out for the player from now on.</summary>
    protected bool isWatching { get; set; }

    /// <summary>The player has chosen. The effect comes with the next step, and so in a record, too.</summary>
    /// <exception cref="ArgumentOutOfRangeException">That was never offered.</exception>
    public static void OnTrigged(int index) => currentObj.OrNone()?.choices[index].Happen();

    public virtual void Init(StageRandomEventSpawner? spawner, RandomEventType eventType, object? spawnDatas)
    {
        this.spawner = spawner;
        this.eventType = eventType;
        isTrigged = isPlayerDetected = false;
    }

    public virtual void OnPlayerExitZone(Player player) { }

    public virtual void OnPlayerEnterZone(Player player) { }

    /// <summary>Opens or shuts the zone. With other players it stays shut: they would know nothing of the choice.</summary>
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

    /// <summary>In a step: what the player has chosen takes effect.</summary>
    protected virtual void Give(int index) { }

    /// <summary>So many things may be chosen.</summary>
    protected void Offer(int count)
    {
        choices.Clear();
        for (int i = 0; i < count; i++)
        {
            int index = i;
            choices.Add(new(this, () => Take(index)) { IsForOne = true });
        }
    }

    private void Take(int index)
    {
        Give(index);
        if (isTrigged)
            return;
        isTrigged = true;
        spawner.OrNone()?.OnTrigged();
        SceneObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        statusWait += World.Clock.Delta;
        if (!isWatching || isTrigged || statusWait < StatusInterval)
            return;
        statusWait = 0f;
        UpdateStatus();
    }
}
