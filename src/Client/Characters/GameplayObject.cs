using System.Text;
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The base of everything that takes part in the simulation. Each life of a pooled one begins like the first.</summary>
public partial class GameplayObject : ResourceOwner, ISpawnListener
{
    private int turnLife;

    /// <summary>The number that the next object gets.</summary>
    public static int globalObjID;

    /// <summary>The object's number in dumps. A projectile gets another one with each launch.</summary>
    [NotData]
    public int objID { get; set; }

    /// <summary>Set on a projectile that the room has to remove at the end of the step.</summary>
    [NotData]
    public bool IsDestroy { get; set; }

    /// <summary>The object's position and rotation in the simulation.</summary>
    public KvTransform transform3D { get; private set; } = null!;

    /// <summary>What the object attacks with; null for one that can't.</summary>
    [NotData]
    public CharacterAttackController? attackController { get; set; }

    /// <summary>The object's state machine, where it has one.</summary>
    [NotData]
    public Vantrels? fsm { get; set; }

    protected KvColliderProxy[] kvColliders { get; private set; } = [];

    /// <summary>
    /// Whether the object's renderers are enabled. A pooled object is visible again in its next life.
    /// </summary>
    [Data]
    public bool visible { get; private set; } = true;

    /// <summary>
    /// False once the object was destroyed or returned to its pool during its own turn. The rest of the turn must then
    /// do nothing.
    /// </summary>
    protected bool HasTurn => turnLife == SceneObject.Life && !IsDestroyed;

    /// <summary>Called once a fighting character has its place.</summary>
    public virtual void InitPos() { }

    /// <summary>
    /// The object's part of a simulated step. An override checks <see cref="HasTurn"/> after the base call.
    /// </summary>
    public virtual void OnFixedUpdate()
    {
        turnLife = SceneObject.Life;
        attackController?.DoUpdate(LockstepManager.DeltaTime);
        if (HasTurn)
            fsm?.OnFixedUpdate();
    }

    /// <summary>Places the object first, before its state machine and other parts start.</summary>
    public virtual void OnSpawned(SpawnPool pool) => transform3D.TakePlace();

    /// <summary>First ends what the object does, then takes it out of the simulation.</summary>
    public virtual void OnDespawned(SpawnPool? pool)
    {
        fsm?.EndLife();
        ClearStateGlobalAction();
        stateLocalMarks.Clear();
        LeaveCollisionWorld();
        IsDestroy = false;
    }

    public virtual void EnableRender(bool enabled)
    {
        visible = enabled;
        foreach (Renderer renderer in SceneObject.GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.Enabled = enabled;
    }

    /// <summary>Switches the object's colliders on or off, both the engine's and the simulation's.</summary>
    public virtual void EnableCollider(bool enabled)
    {
        SimulatedState.Touch("A body");
        foreach (Collider collider in SceneObject.GetComponentsInChildren<Collider>(includeInactive: true))
            collider.Enabled = enabled;
        foreach (KvColliderProxy collider in kvColliders)
            collider.Enabled = enabled;
    }

    /// <summary>Applies <see cref="visible"/> to renderers that were added later.</summary>
    public void OnRendererUpdated() => EnableRender(visible);

    /// <summary>Adds the values that clients compare to find where their simulations diverged.</summary>
    public virtual void Dump(JsonObject s)
    {
        if (this is Projectile)
            s["objID"] = objID;
        s["x"] = transform3D.position.x;
        s["y"] = transform3D.position.y;
        s["z"] = transform3D.position.z;
        fsm?.Dump(s);
    }

    /// <summary>Adds the same values as text. Only projectiles include their state.</summary>
    public virtual void DumpBuffer(StringBuilder sb)
    {
        if (this is Projectile)
            fsm?.DumpBuffer(sb);
        LVector3 position = transform3D.position;
        sb.Append($"pos:({position.x},{position.y},{position.z}) ");
    }

    protected override void OnCreated()
    {
        objID = globalObjID++;
        kvColliders = SceneObject.GetComponentsInChildren<KvColliderProxy>(includeInactive: true);
        fsm = GetComponent<Vantrels>();
        transform3D = SceneObject.GetOrAddComponent<KvTransform>();
        attackController = GetComponent<CharacterAttackController>();
        attackController?.Reset();
        attackController?.DoAwake();
    }

    private void LeaveCollisionWorld()
    {
        foreach (KvColliderProxy collider in kvColliders)
            KvPhysicsManager.instance.RemoveCollider(collider);
    }
}
