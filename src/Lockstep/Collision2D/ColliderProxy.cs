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
    /// <summary>A turn counts as a move when it is more than this.</summary>
    private static readonly LFloat DegGap = LFloat.EN2;

    /// <summary>The number of the next one.</summary>
    public static int autoIncId;

    private LVector2 _prePos;
    private LFloat _preDeg;
    private LRect _bound;

    /// <summary>What it stands for, for those who use it.</summary>
    public object? EntityObject;

    /// <summary>The transform of the scene object that the collider was made for, if any.</summary>
    public Transform? SceneTransform;

    /// <summary>Hears of contacts, unless the collider is static.</summary>
    public FuncOnTriggerEvent? OnTriggerEvent;

    public int Id { get; private set; }

    /// <summary>Chooses the colliders that it can meet.</summary>
    public int LayerType { get; set; }

    public ColliderPrefab Prefab { get; private set; } = null!;

    public CTransform2D Transform2D { get; private set; } = null!;

    /// <summary>Others may pass through; nothing here looks at it.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Whether the body never moves.</summary>
    public bool IsStatic { get; set; }

    /// <summary>The next collision step looks for contacts of this collider.</summary>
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

    /// <summary>Where a tree keeps it; null outside all trees.</summary>
    internal BoundsQuadTreeNode? Node { get; set; }

    /// <summary>Its place in the order of its system.</summary>
    internal int Slot { get; set; }

    /// <summary>Gives the collider its shape, its place and the next number.</summary>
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

    /// <summary>Seen from the collider's place.</summary>
    public LRect GetBound() => _bound;

    public LRect GetBounds() => new(_bound.position + Transform2D.pos, _bound.size);
}
