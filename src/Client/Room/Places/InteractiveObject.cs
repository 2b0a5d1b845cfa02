using Engine;
using Lockstep.Math;

/// <summary>
/// Something that a player near it can use with the attack button. Who is near decides what that button does, so the
/// simulation keeps it for everybody; the tip is for the player on this machine alone.
/// </summary>
public class InteractiveObject : Component
{
    private const float AllAround = 180f;

    private Action? onCompleted;

    public float activeRadius = 5f;

    /// <summary>Degrees to both sides of the object's front; 180 for all around.</summary>
    public float activeAngle = AllAround;

    /// <summary>How far above the object's body the tip floats.</summary>
    public float tipHeightOffset = 0.1f;

    /// <summary>The player on this machine is near.</summary>
    [NotData]
    public bool activated { get; set; }

    [NotData]
    public bool interacted { get; set; }

    /// <summary>The player who uses the object, or was the last to.</summary>
    [NotData]
    public Player? user { get; set; }

    /// <summary>The object was used, and that is over.</summary>
    public bool isCompleted { get; private set; }

    /// <summary>What floats above it while the player on this machine is near.</summary>
    [NotData]
    public string interactionTip { get; set; } = "";

    public virtual bool interactOnce => true;

    public bool available => !interacted || !interactOnce;

    /// <summary>Only who has the key can use it. That is asked on his machine, and comes with his key press.</summary>
    internal virtual bool IsLocked => false;

    /// <summary>Whether the player on this machine has the key.</summary>
    internal virtual bool HasKey() => false;

    public virtual void Activate()
    {
        RoomStatic.GetSelfPlayer()?.RegisterInteractiveObject(this);
        activated = true;
        Messenger.Broadcast(MessengerEvents.ON_SHOW_TIP_TEXT, SceneObject, true, interactionTip);
    }

    public virtual void Deactivate()
    {
        RoomStatic.GetSelfPlayer()?.UnregisterInteractiveObject(this);
        activated = false;
        Messenger.Broadcast(MessengerEvents.ON_SHOW_TIP_TEXT, SceneObject, false, "");
    }

    public virtual bool IsReadyToInteract() => true;

    public void Interact(Action? onCompleted)
    {
        if (!available)
            return;
        this.onCompleted = onCompleted;
        interacted = true;
        OnInteracted(onCompleted);
        if (!available)
            LeaveAll();
    }

    /// <summary>The use itself. It ends with <see cref="Complete"/>, now or later.</summary>
    public virtual void OnInteracted(Action? onCompleted) => Complete();

    public virtual void OnCompleted() { }

    public void Complete()
    {
        isCompleted = true;
        OnCompleted();
        Action? completed = onCompleted;
        onCompleted = null;
        Guard.Tell(completed);
    }

    public void PlaceOnGround()
    {
        if (World.Physics.Raycast(new(Transform.Position, Vector3.Down)) is { } hit)
            Transform.Position = hit.Point;
    }

    /// <summary>The object's part of a simulated step.</summary>
    internal virtual void OnFixedUpdate(List<Player> players)
    {
        if (!available)
            return;
        var place = SimulatedPlace.Of(Transform);
        foreach (Player player in players)
        {
            if (!player.IsAlive())
                continue;
            bool isNear = IsInZone(place, player.transform3D.position.ToVector3());
            if (player.isSelf && isNear != activated)
                Show(isNear);
            if (isNear)
                player.RegisterInteractiveObject(this);
            else
                player.UnregisterInteractiveObject(this);
        }
    }

    protected override void OnEnabled() => BaseRoom.current?.InteractiveObjects.Add(this);

    /// <summary>By now the battle's display is there to listen, also for what came with the scene.</summary>
    protected override void OnStart() =>
        Messenger.Broadcast(
            MessengerEvents.ON_ADD_TIP_TEXT,
            SceneObject,
            Bodies.GetFloatingPivot(Transform, GameConsts.HUD_TEXT_PIVOT, tipHeightOffset)
        );

    protected override void OnDisabled()
    {
        BaseRoom.current?.InteractiveObjects.Remove(this);
        LeaveAll();
    }

    protected override void OnDestroyed() => Messenger.Broadcast(MessengerEvents.ON_REMOVE_TIP_TEXT, SceneObject);

    private bool IsInZone(SimulatedPlace place, Vector3 point)
    {
        Vector3 way = point - place.Position;
        return way.SqrMagnitude <= activeRadius * activeRadius
            && (
                activeAngle >= AllAround
                || Vector3.Dot(place.Rotation * Vector3.Forward, way.Normalized) >= MathHelper.CosDegree(activeAngle)
            );
    }

    /// <summary>Tells everybody near the object that it can't be used any more.</summary>
    private void LeaveAll()
    {
        if (activated)
            Show(false);
        foreach (Player player in BaseRoom.current?.GetAllPlayers() ?? [])
            player.UnregisterInteractiveObject(this);
    }

    private void Show(bool isNear)
    {
        if (isNear)
            Activate();
        else
            Deactivate();
    }
}
