using Engine;
using Lockstep.Math;

/// <summary>
/// An object that a nearby player can use with the attack button. Since that changes the button's effect, the
/// simulation tracks nearby players on all clients; the tip is only for the player on this machine.
/// </summary>
public class InteractiveObject : Component
{
    private const float AllAround = 180f;

    private Action? onCompleted;
    private Remembered<Player> latestUser;

    public float activeRadius = 5f;

    /// <summary>The angle to each side of the object's front, in degrees; 180 for all directions.</summary>
    public float activeAngle = AllAround;

    /// <summary>The tip's height above the object.</summary>
    public float tipHeightOffset = 0.1f;

    /// <summary>Whether the player on this machine is near.</summary>
    [NotData]
    public bool activated { get; set; }

    [NotData]
    public bool interacted { get; set; }

    /// <summary>The player who is using the object, or was the last to use it.</summary>
    [NotData]
    public Player? user
    {
        get => latestUser.OrNone();
        set => latestUser = value;
    }

    /// <summary>Whether the use of the object has finished.</summary>
    public bool isCompleted { get; private set; }

    /// <summary>The floating text for the player on this machine when near.</summary>
    [NotData]
    public string interactionTip { get; set; } = "";

    public virtual bool interactOnce => true;

    public bool available => !interacted || !interactOnce;

    /// <summary>Whether a key is needed. The player's client checks it, and sends that with the input.</summary>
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

    /// <summary>Uses the object. Must call <see cref="Complete"/>, now or later.</summary>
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

    /// <summary>Registers the tip now, when the HUD is listening, even for objects of the scene.</summary>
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

    /// <summary>Unregisters the object from all players, since it can't be used any more.</summary>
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
