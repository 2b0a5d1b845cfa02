using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

public enum ECollisionEvent
{
    Enter,
    Stay,
    Exit,
}

public delegate void FuncOnTriggerEvent(KvColliderProxy other, ECollisionEvent type);

/// <summary>
/// The collision body of a simulated object. Its shapes follow the <see cref="Collision.KvTransform"/>, and subscribers
/// are notified of contacts.
/// </summary>
public partial class KvColliderProxy : Component, ISpawnListener
{
    public readonly List<BaseShape> allCollider = [];

    /// <summary>The shapes as authored; each has its collider at the same index.</summary>
    public List<ColliderInfo> allColliderInfos = [];

    /// <summary>Centred on the object's origin, so contacts of shapes far from it can be missed.</summary>
    public readonly Sphere boundSphere = new();

    // The system in which the body is registered, if any, and its index there.
    internal KvCollisionSystem? system;
    internal int position;

    /// <summary>Whether the body joins the collision world once it is switched on.</summary>
    internal bool isExpected;

    /// <summary>Other bodies may pass through. Code that moves characters checks this.</summary>
    public bool IsTrigger;

    /// <summary>The body never moves and gets no contact events, but can be hit by rays.</summary>
    public bool IsStatic;

    private LVector3 _prePos;
    private bool initialized;

    public event FuncOnTriggerEvent? OnTriggerEvent;

    /// <summary>On the same object; added where there is none.</summary>
    public KvTransform KvTransform => field ??= SceneObject.GetOrAddComponent<KvTransform>();

    /// <summary>The number given by the collision system; -1 before registration.</summary>
    public int ID { get; internal set; } = -1;

    /// <summary>The next collision step searches for contacts of this body.</summary>
    [NotData]
    public bool IsMoved { get; set; }

    public Sphere BoundSphere => boundSphere;

    /// <summary>The first shape of the body.</summary>
    public BaseShape? Collider
    {
        get
        {
            if (allCollider.Count > 0)
                return allCollider[0];
            Log.Warning($"Collider is empty name: {SceneObject.Name}");
            return null;
        }
    }

    /// <summary>The first entry, which determines the values below, such as <see cref="Height"/>.</summary>
    public ColliderInfo ColliderInfo => allColliderInfos[0];

    [NotData]
    public LFloat radius
    {
        get
        {
            ColliderInfo info = ColliderInfo;
            LFloat own = info.colType == EColType.AABB ? info.size.x * LFloat.half : info.radius;
            return own * KvTransform.globalScale.x;
        }
        set => Change(ColliderInfo with { radius = value });
    }

    public LVector3 size
    {
        set => Change(ColliderInfo with { size = value });
    }

    public LVector3 center
    {
        set => Change(ColliderInfo with { center = value });
    }

    /// <summary>The height of the body; for a box, its upper edge above the origin.</summary>
    public LFloat Height
    {
        get
        {
            ColliderInfo info = ColliderInfo;
            LFloat scale = KvTransform.globalScale.y;
            return info.colType switch
            {
                EColType.AABB or EColType.OBB => info.center.y + info.size.y * LFloat.half * scale,
                EColType.Capsule => info.height * scale,
                _ => info.radius * scale,
            };
        }
    }

    /// <summary>Creates the shapes, once for each spawn.</summary>
    public void DoInit()
    {
        if (initialized)
            return;
        initialized = true;
        _prePos = KvTransform.position;
        if (allCollider.Count != allColliderInfos.Count)
            RefreshShapes();
        if (IsStatic)
            KvTransform.IsInterpolate = false;
    }

    /// <summary>Updates the shapes before a collision step. Rotation alone doesn't count as a move.</summary>
    public void DoUpdate(LFloat delTime)
    {
        LVector3 position = KvTransform.position;
        UpdatePosition(position, false);
        if (_prePos == position)
            return;
        _prePos = position;
        IsMoved = true;
    }

    /// <summary>Places the shapes for a position of the object.</summary>
    /// <param name="refreshPrePos">True: the next collision step doesn't treat this as a move.</param>
    public void UpdatePosition(LVector3 pos, bool refreshPrePos)
    {
        if (!Enabled || boundSphere.c == pos)
            return;
        PlaceShapes(pos);
        if (refreshPrePos)
            _prePos = pos;
    }

    public void UpdateRotation(LVector3 forward, LVector3 up)
    {
        foreach (BaseShape shape in allCollider)
            shape.UpdateRotation(forward, up);
    }

    public static bool TestColliderProxy(KvColliderProxy a, KvColliderProxy b) =>
        Utils.TestSphereSphere(a.boundSphere, b.boundSphere) && TestShapeWithShapeEx(a, b);

    /// <summary>Whether two enabled bodies touch with any of their shapes.</summary>
    public static bool TestShapeWithShapeEx(KvColliderProxy a, KvColliderProxy b)
    {
        if (!a.Enabled || !b.Enabled)
            return false;
        foreach (BaseShape shape in a.allCollider)
        {
            if (b.Touches(shape))
                return true;
        }
        return false;
    }

    internal bool Touches(BaseShape shape)
    {
        foreach (BaseShape own in allCollider)
        {
            if (BaseShape.TestShapeWithShape(shape, own))
                return true;
        }
        return false;
    }

    /// <summary>Enabled, active and not destroyed, so it can have contacts.</summary>
    internal bool IsPresent => IsRunning && !IsDestroyed;

    internal void Notify(KvColliderProxy other, ECollisionEvent type) =>
        Guard.Tell(OnTriggerEvent, (other, type), static (tell, what) => tell(what.other, what.type));

    /// <summary>Who is switched on touches what is there already, even if neither of them moves.</summary>
    protected override void OnEnabled()
    {
        IsMoved = true;
        if (!isExpected)
            return;
        SimulatedState.Touch("A body");
        KvPhysicsManager.instance.AddWhenActive(this);
    }

    protected override void OnStart() => DoInit();

    protected override void OnDestroyed() => system?.RemoveCollider(this);

    void ISpawnListener.OnSpawned(SpawnPool pool) { }

    /// <summary>The pool restores the authored entries, so the next spawn must create the shapes again.</summary>
    void ISpawnListener.OnDespawned(SpawnPool? pool)
    {
        allCollider.Clear();
        initialized = false;
    }
}
