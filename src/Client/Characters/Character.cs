using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A figure that moves about in a room, fighting or not.</summary>
public partial class Character : NetObject, ISoundPlayer
{
    private LVector3? startPosition;
    private SonantAudioSource audioSource = null!;

    /// <summary>Where projectiles start; without it, at the character's own position.</summary>
    public KvTransform? projectileLaunchPoint;

    /// <summary>Called at the beginning of each life.</summary>
    public Action? onSpawned;

    public Character()
    {
        resilienceGauge = new(this);
        buffs = new(this);
    }

    /// <summary>The pool that it came from last; empty without one.</summary>
    public string inPoolName { get; private set; } = "";

    /// <summary>How fast the character moves. States set it on their entry.</summary>
    [NotData]
    public LFloat movementSpeed { get; set; }

    /// <summary>Degrees a second. States set it on their entry.</summary>
    [NotData]
    public LFloat rotationSpeed { get; set; }

    /// <summary>The character goes forwards by itself.</summary>
    public bool simulateMove { get; set; }

    /// <summary>The character neither moves by itself nor thinks.</summary>
    public bool locked { get; private set; }

    /// <summary>The room has locked the character's AI. Status effects that end meanwhile leave it locked.</summary>
    internal bool IsAILocked { get; private set; }

    /// <summary>Where its life began, unless another position was set; zero before the first step.</summary>
    [NotData]
    public LVector3 initialPosition
    {
        get => startPosition ?? LVector3.zero;
        set => startPosition = value;
    }

    /// <summary>Status effects and blows reach the character.</summary>
    public virtual bool interactive => true;

    /// <summary>May walk where its AI wants to.</summary>
    public virtual bool autoMovable => true;

    /// <summary>What moves the character in the simulation.</summary>
    public KvCharacterMoveAgent? moveAgent { get; private set; }

    public KvCharacterMoveAgent? moveAgentKv => moveAgent;

    /// <summary>Null for a character that can't have status effects.</summary>
    public StatusController? statusController { get; private set; }

    /// <summary>Null for a character whose face doesn't move.</summary>
    public FaceController? faceController { get; private set; }

    public RendererHolder rendererHolder { get; private set; } = null!;

    /// <summary>Half the width of the character's body, as the picture needs it.</summary>
    public float bodyRadius { get; private set; }

    /// <summary>How wide the character's body is in the simulation.</summary>
    public LFloat bodyLRadius { get; private set; }

    /// <summary>Data that the character's states share.</summary>
    public BloackboardMemoryNoGC sharedData { get; } = new();

    public virtual void LockCharacterAI(bool isLocked)
    {
        IsAILocked = isLocked;
        LockCharacter(isLocked);
    }

    /// <summary>Locks or frees the character; in both cases it stops.</summary>
    public virtual void LockCharacter(bool isLocked)
    {
        SimulatedState.Touch("A lock");
        locked = isLocked;
        moveAgent?.Stop();
        (GetCurrentState() as WalkingState)?.GiveUp();
    }

    /// <summary>The number of animation frames that the last step advanced.</summary>
    public int GetCurrentStateAnimationFrameDiff() => (fsm?.currentState as AnimationBasedState)?.animFrameDiff ?? 0;

    /// <summary>Called when the character enters the state of a skill.</summary>
    public virtual void OnCastSkill(string skillStateName, bool castManually) { }

    // Kept for scripts: no such request is ever sent to a server, and every animation blends.

    public int GetCurrentFuryIncReqID() => 0;

    public int GetCurrentHitsIncReqID() => 0;

    public void IgnoreNextAnimBlend() { }

    /// <summary>Gives the character back to its pool; without one it is destroyed.</summary>
    public virtual void Release()
    {
        if (World.Pools.Find(inPoolName)?.Despawn(SceneObject) != true)
            SceneObject.Destroy();
    }

    public SonantAudioSource GetAudioSource() => audioSource;

    /// <summary>Runs the state machine first, then carries out the moves.</summary>
    public override void OnFixedUpdate()
    {
        startPosition ??= transform3D.position;
        BringBackUI();
        base.OnFixedUpdate();
        if (!HasTurn)
            return;
        moveAgent?.DoUpdate(LockstepManager.DeltaTime);
        statusController?.OnFixedUpdate();
        if (!HasTurn)
            return;
        CheckResilienceRevertInterval();
        if (simulateMove && !locked)
            SimulateMove();
    }

    public void SimulateMove() => moveAgent?.Move(transform3D.forward * (movementSpeed * LockstepManager.DeltaTime));

    public override void OnSpawned(SpawnPool pool)
    {
        inPoolName = pool.Name;
        startPosition = null;
        locked = IsAILocked = false;
        triggeredDialogue3Ds.Clear();
        resilienceGauge.Reset();
        base.OnSpawned(pool);
        Guard.Tell(onSpawned);
    }

    public override void OnDespawned(SpawnPool? pool)
    {
        RestUI();
        base.OnDespawned(pool);
        // Needed even if the room has ended, so that no status effect lasts into the next life.
        statusController?.RemoveAllStatuses();
        moveAgent?.EndLife();
        sharedData.Clear();
        LeaveCommand();
        ForgetColliders();
        factionEffect.OrNone()?.Destroy();
    }

    protected override void OnStateChanged(BaseState newState, BaseState? previousState)
    {
        base.OnStateChanged(newState, previousState);
        if (previousState != null && newState != previousState && resilienceGauge.IsEndOfBreak(previousState.name))
            resilienceGauge.Recover();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        superior = this;
        bodyRadius = Bodies.GetColliderRadius(SceneObject);
        bodyLRadius = Bodies.GetKvColliderRadius(SceneObject);
        buffs.BuildRepository();
        rendererHolder = SceneObject.GetOrAddComponent<RendererHolder>();
        faceController = SceneObject.GetComponentInChildren<FaceController>();
        moveAgent = GetComponent<KvCharacterMoveAgent>();
        moveAgent?.DoAwake();
        audioSource = SceneObject.GetOrAddComponent<SonantAudioSource>();
        MakeShadow();
        statusController = GetComponent<StatusController>();
        statusController?.Setup(this);
        resilienceGauge.Reset();
    }

    protected override void OnStart()
    {
        startPosition ??= transform3D.position;
        SceneObject.SetLayerIncludeChildren(SceneObject.Layer);
        AfterSetup(InitUI);
    }
}
