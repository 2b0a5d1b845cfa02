using Engine;
using Lockstep.Collision;
using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

public delegate void FuncCollision(ColliderProxy obj);

public delegate void FuncGlobalOnTriggerEvent(ColliderProxy a, ColliderProxy b, ECollisionEvent type);

/// <summary>
/// Finds overlapping colliders on the ground plane in each step, and reports them in the same order on every client.
/// Those of one layer type never touch each other.
/// </summary>
public partial class CollisionSystem : ICollisionSystem
{
    /// <summary>Called for every contact, before the two colliders are notified.</summary>
    public FuncGlobalOnTriggerEvent? funcGlobalOnTriggerEvent;

    // Settings of the trees, used by <see cref="DoStart"/>.
    public LFloat worldSize = 150;
    public LFloat minNodeSize = 1;
    public LFloat loosenessval = LFloat.FromRaw(1250);
    public LVector3 pos;

    /// <summary>Draws the tree for <see cref="DrawGizmos"/>; null draws nothing.</summary>
    public QuadTreeLines? Lines;

    private readonly List<BoundsQuadTree> boundsTrees = [];
    private readonly Dictionary<int, ColliderProxy> id2Proxy = [];
    private readonly ColliderSlots stored = new();

    /// <summary>Colliders too far away for their trees. They are added when they move nearer.</summary>
    private readonly List<ColliderProxy> outside = [];
    private readonly List<ColliderProxy> moved = [];
    private int[][] interests = [];
    private ContactList _curPairs = new();
    private ContactList _prePairs = new();

    /// <inheritdoc/>
    public int ShowTreeId { get; set; }

    /// <summary>Makes a tree for each layer type.</summary>
    /// <param name="interestingMasks">For each layer type, the types that its moving colliders can touch.</param>
    public void DoStart(int[][] interestingMasks, int[] allTypes)
    {
        interests = interestingMasks;
        foreach (int _ in allTypes)
            boundsTrees.Add(new(worldSize, pos.ToLVector2XZ(), minNodeSize, loosenessval));
    }

    public ColliderProxy? GetCollider(int id) => id2Proxy.GetValueOrDefault(id);

    public BoundsQuadTree? GetBoundTree(int layer) =>
        layer >= 0 && layer < boundsTrees.Count ? boundsTrees[layer] : null;

    public void AddCollider(ColliderProxy collider)
    {
        if (collider.Node != null || outside.Contains(collider))
            return;
        if (TreeOf(collider.LayerType).Add(collider, collider.GetBounds()))
            stored.Add(collider);
        else
            outside.Add(collider);
        id2Proxy[collider.Id] = collider;
    }

    /// <summary>Removes a collider. No exit events are sent for its contacts.</summary>
    public void RemoveCollider(ColliderProxy collider)
    {
        if (GetCollider(collider.Id) != collider)
            return;
        if (TreeOf(collider.LayerType).Remove(collider))
            stored.Remove(collider);
        else
            outside.Remove(collider);
        id2Proxy.Remove(collider.Id);
    }

    /// <summary>Searches contacts of moved colliders, then tests the old contacts not found again.</summary>
    public void DoUpdate(LFloat deltaTime)
    {
        FindMoved(deltaTime);
        (_prePairs, _curPairs) = (_curPairs, _prePairs);
        _curPairs.Clear();
        foreach (ColliderProxy collider in moved)
            Refile(collider);
        foreach (ColliderProxy collider in moved)
            FindContacts(collider);
        _prePairs.Remove(_curPairs);
        for (int i = 0; i < _prePairs.Count; i++)
            RetestContact(_prePairs[i]);
    }

    /// <summary>Shows the tree of one layer type.</summary>
    public void DrawGizmos() => Lines.OrNone()?.Tree = GetBoundTree(ShowTreeId);

    /// <summary>Calls a handler; the system itself only calls <see cref="ColliderProxy.OnTriggerEvent"/>.</summary>
    public void TriggerEvent(ColliderProxy a, ColliderProxy other, ECollisionEvent type) =>
        TriggerEvent((ILPTriggerEventHandler)a, other, type);

    /// <inheritdoc cref="TriggerEvent(ColliderProxy, ColliderProxy, ECollisionEvent)"/>
    public static void TriggerEvent(ILPTriggerEventHandler a, ColliderProxy other, ECollisionEvent type)
    {
        switch (type)
        {
            case ECollisionEvent.Enter:
                a.OnLPTriggerEnter(other);
                break;
            case ECollisionEvent.Stay:
                a.OnLPTriggerStay(other);
                break;
            case ECollisionEvent.Exit:
                a.OnLPTriggerExit(other);
                break;
        }
    }

    private BoundsQuadTree TreeOf(int layer) =>
        GetBoundTree(layer) ?? throw new ArgumentOutOfRangeException(nameof(layer), layer, "No such layer type");

    private void FindMoved(LFloat deltaTime)
    {
        moved.Clear();
        for (int i = 0; i < stored.Count; i++)
            CheckMove(stored[i], deltaTime);
        foreach (ColliderProxy collider in outside)
            CheckMove(collider, deltaTime);
    }

    private void CheckMove(ColliderProxy? collider, LFloat deltaTime)
    {
        if (collider is not { IsStatic: false })
            return;
        collider.DoUpdate(deltaTime);
        if (!collider.IsMoved)
            return;
        collider.IsMoved = false;
        moved.Add(collider);
    }

    private void Refile(ColliderProxy collider)
    {
        bool wasStored = collider.Node != null;
        bool isStored = TreeOf(collider.LayerType).UpdateObj(collider, collider.GetBounds());
        if (isStored && !wasStored)
        {
            outside.Remove(collider);
            stored.Add(collider);
        }
        else if (wasStored && !isStored)
        {
            stored.Remove(collider);
            outside.Add(collider);
        }
    }

    private void FindContacts(ColliderProxy a)
    {
        LRect bounds = a.GetBounds();
        foreach (int layer in interests[a.LayerType])
        {
            foreach (ColliderProxy b in TreeOf(layer).Overlapping(bounds))
            {
                if (a.Node != null && NeedCheck(b, a))
                    OnQuadTreeCollision(a, b);
            }
        }
    }

    /// <summary>Whether the layer types of two colliders can touch.</summary>
    public bool NeedCheck(ColliderProxy a, ColliderProxy b) => a.LayerType != b.LayerType;

    /// <summary>Registers a contact if the shapes overlap too, not only the bounds.</summary>
    public void OnQuadTreeCollision(ColliderProxy a, ColliderProxy b)
    {
        var contact = new Contact(a.Id, b.Id);
        if (_curPairs.Contains(contact) || !Overlap(a, b))
            return;
        _curPairs.Add(contact);
        NotifyCollisionEvent(a, b, _prePairs.Contains(contact) ? ECollisionEvent.Stay : ECollisionEvent.Enter);
    }

    private void RetestContact(Contact contact)
    {
        if (GetCollider(contact.A) is not { } a || GetCollider(contact.B) is not { } b)
            return;
        bool stays = Overlap(a, b);
        if (stays)
            _curPairs.Add(contact);
        NotifyCollisionEvent(a, b, stays ? ECollisionEvent.Stay : ECollisionEvent.Exit);
    }

    private static bool Overlap(ColliderProxy a, ColliderProxy b) =>
        CollisionHelper.CheckCollision(a.Prefab, a.Transform2D, b.Prefab, b.Transform2D);

    /// <summary>Tells the listeners about a contact, but not those of static colliders.</summary>
    public void NotifyCollisionEvent(ColliderProxy a, ColliderProxy b, ECollisionEvent type)
    {
        Guard.Tell(funcGlobalOnTriggerEvent, (a, b, type), static (tell, what) => tell(what.a, what.b, what.type));
        if (!a.IsStatic)
            Notify(a, b, type);
        if (!b.IsStatic)
            Notify(b, a, type);
    }

    private static void Notify(ColliderProxy self, ColliderProxy other, ECollisionEvent type) =>
        Guard.Tell(self.OnTriggerEvent, (other, type), static (tell, what) => tell(what.other, what.type));
}
