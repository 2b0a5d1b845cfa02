using Engine;

/// <summary>Something that a player near it can use with the attack button.</summary>
public class InteractiveObject : Component
{
    public float activeRadius = 5f;

    /// <summary>Degrees to both sides of the object's front; 180 for all around.</summary>
    public float activeAngle = 180f;
    public float tipHeightOffset = 0.1f;

    [NotData]
    public bool activated { get; set; }

    [NotData]
    public bool interacted { get; set; }

    [NotData]
    public string interactionTip { get; set; } = "";

    public virtual bool interactOnce => true;

    public bool available => !interacted || !interactOnce;

    public virtual void Activate() { }

    public virtual void Deactivate() { }

    public virtual bool IsReadyToInteract() => true;

    public void Interact(Action? onCompleted) { }

    /// <summary>The use itself. It ends with <see cref="Complete"/>, now or later.</summary>
    public virtual void OnInteracted(Action? onCompleted) => Complete();

    public virtual void OnCompleted() { }

    public void Complete() { }

    public void PlaceOnGround() { }

    protected override void OnCreated() { }

    protected override void OnFrame() { }
}
