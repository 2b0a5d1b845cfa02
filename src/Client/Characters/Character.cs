using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Somebody who moves about in a room, fighting or not.</summary>
public partial class Character : NetObject, ISoundPlayer
{
    private readonly List<Renderer> withoutShadow = [];

    /// <summary>States set it on their entry.</summary>
    [NotData]
    public LFloat movementSpeed { get; set; }

    /// <summary>Degrees a second. States set it on their entry.</summary>
    [NotData]
    public LFloat rotationSpeed { get; set; }

    /// <summary>Neither moves by itself nor thinks.</summary>
    public bool locked { get; private set; }

    /// <summary>What moves the character in the simulation.</summary>
    public KvCharacterMoveAgent? moveAgent { get; private set; }

    /// <summary>Null for a character that nothing lasting can befall.</summary>
    public StatusController? statusController { get; private set; }

    /// <summary>Null for a character whose face doesn't move.</summary>
    public FaceController? faceController { get; private set; }

    /// <summary>As wide as the character's collider, for the picture.</summary>
    public float bodyRadius { get; private set; }

    /// <summary>As wide as its body in the simulation.</summary>
    public LFloat bodyLRadius { get; private set; }

    /// <summary>What the character's states tell each other.</summary>
    public BloackboardMemoryNoGC sharedData { get; } = new();

    public virtual void LockCharacterAI(bool isLocked) => locked = isLocked;

    public SonantAudioSource GetAudioSource() => SceneObject.GetOrAddComponent<SonantAudioSource>();

    /// <summary>Thinks first, then moves.</summary>
    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        moveAgent?.DoUpdate(LockstepManager.DeltaTime);
    }

    public void EnableShadow(bool enabled)
    {
        if (!enabled && withoutShadow.Count == 0)
        {
            SceneObject.GetComponentsInChildren(withoutShadow, includeInactive: true);
            withoutShadow.RemoveAll(static renderer => !renderer.CastsShadows);
        }
        foreach (Renderer renderer in withoutShadow)
            renderer.CastsShadows = enabled;
        if (enabled)
            withoutShadow.Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        superior = this;
        bodyRadius = CommonExtern.GetColliderRadius(SceneObject);
        bodyLRadius = CommonExtern.GetKvColliderRadius(SceneObject);
        faceController = SceneObject.GetComponentInChildren<FaceController>();
        moveAgent = GetComponent<KvCharacterMoveAgent>();
        statusController = GetComponent<StatusController>();
        statusController?.Setup(this);
        maxResilience = resilience;
        canGoOnResilienceState = true;
    }
}
