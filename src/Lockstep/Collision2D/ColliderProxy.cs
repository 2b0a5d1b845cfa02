using Engine;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

public enum ECollisionEvent
{
    Enter,
    Stay,
    Exit,
}

public delegate void FuncOnTriggerEvent(ColliderProxy other, ECollisionEvent type);

/// <summary>A collider on the ground plane: a shape in a place.</summary>
public partial class ColliderProxy
{
    /// <summary>Rotations above this angle, in degrees, count as a move.</summary>
    private static readonly LFloat DegGap = LFloat.EN2;

    /// <summary>The number that the next collider gets.</summary>
    public static int autoIncId;

    private LVector2 _prePos;
    private LFloat _preDeg;
    private LRect _bound;

    /// <summary>The object that the collider belongs to; not used by the collision system.</summary>
    public object? EntityObject;

    /// <summary>The transform of the scene object that the collider was made for, if any.</summary>
    public Transform? SceneTransform;

    /// <summary>Called for contacts, unless the collider is static.</summary>
    public FuncOnTriggerEvent? OnTriggerEvent;

    public int Id { get; private set; }

    /// <summary>Determines which colliders it can touch; see <see cref="CollisionSystem.DoStart"/>.</summary>
    public int LayerType { get; set; }

    public ColliderPrefab Prefab { get; private set; } = null!;

    public CTransform2D Transform2D { get; private set; } = null!;

    /// <summary>For the collider's owner; not used by the collision system.</summary>
    public LFloat Height;

    /// <summary>Only stored: whether other objects may pass through.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Whether the body never moves.</summary>
    public bool IsStatic { get; set; }

    /// <summary>The next collision step searches for contacts of this collider.</summary>
    public bool IsMoved { get; set; } = true;

    public LVector2 pos
    {
        get => Transform2D.pos;
        set
        {
            Transform2D.pos = value;
            IsMoved = true;
        }
    }

    public LFloat y
    {
        get => Transform2D.y;
        set
        {
            Transform2D.y = value;
            IsMoved = true;
        }
    }

    public LFloat deg
    {
        get => Transform2D.deg;
        set
        {
            Transform2D.deg = value;
            IsMoved = true;
        }
    }

    /// <summary>The shape of the body.</summary>
    public CBaseShape collider => Prefab.collider;

    /// <summary>The tree node that contains it; null for none.</summary>
    internal BoundsQuadTreeNode? Node { get; set; }

    /// <summary>Its place in the order of its system.</summary>
    internal int Slot { get; set; }

    /// <summary>Sets the shape and position, and assigns the next number.</summary>
    public void Init(ColliderPrefab prefab, CTransform2D trans)
    {
        Prefab = prefab;
        _bound = prefab.GetBounds();
        Transform2D = trans;
        _prePos = trans.pos;
        _preDeg = trans.deg;
        Id = autoIncId++;
    }

    public void Init(ColliderPrefab prefab, LVector2 pos, LFloat y = default, LFloat deg = default) =>
        Init(prefab, new CTransform2D(pos, y, deg));

    /// <summary>Finds out whether the collider was moved since the last time. Small turns add up.</summary>
    public void DoUpdate(LFloat deltaTime)
    {
        if (Transform2D.pos != _prePos)
        {
            _prePos = Transform2D.pos;
            IsMoved = true;
        }
        if (LMath.Abs(Transform2D.deg - _preDeg) > DegGap)
        {
            _preDeg = Transform2D.deg;
            IsMoved = true;
        }
    }

    /// <summary>The bounds, relative to the collider's position.</summary>
    public LRect GetBound() => _bound;

    public LRect GetBounds() => new(_bound.position + Transform2D.pos, _bound.size);
}
