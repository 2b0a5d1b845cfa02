using System.Runtime.InteropServices;
using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

public delegate void FuncGlobalOnTriggerEvent(KvColliderProxy a, KvColliderProxy b, ECollisionEvent type);

/// <summary>Finds contacts in each step and reports them in the same order on every client.</summary>
/// <remarks>
/// Subscribers may add or remove bodies during a step; later positions of the list are affected at once. So every loop
/// runs by index and reads the length again.
/// </remarks>
public partial class KvCollisionSystem : ICollisionSystem
{
    private const int PooledBoxes = 32;

    /// <summary>Called for every contact, before the two bodies are notified.</summary>
    public FuncGlobalOnTriggerEvent? funcGlobalOnTriggerEvent;

    /// <summary>The registered bodies by number.</summary>
    public readonly Dictionary<int, KvColliderProxy> id2Proxy = [];

    // The bodies in the order of iteration, and copies of their bound spheres in the same order. Most bodies are far
    // away, and reading adjacent numbers is much faster.
    private readonly List<KvColliderProxy> kvProxyList = [];
    private readonly List<Bound> bounds = [];

    private readonly List<KvColliderProxy> moveList = [];
    private ContactList _curPairs = new();
    private ContactList _prePairs = new();
    private int maxID;

    public KvCollisionSystem()
    {
        Korvane.ObjectPool<AABB>.Warmup(PooledBoxes);
        Korvane.ObjectPool<OBB>.Warmup(PooledBoxes);
    }

    /// <summary>The registered bodies in their order.</summary>
    public IReadOnlyList<KvColliderProxy> Colliders => kvProxyList;

    /// <summary>Only stored: this world isn't divided into trees.</summary>
    public int ShowTreeId { get; set; }

    public virtual void DoStart() { }

    public virtual void DrawGizmos() { }

    public KvColliderProxy? GetCollider(int id) => id2Proxy.GetValueOrDefault(id);

    public void AddCollider(KvColliderProxy collider)
    {
        if (GetCollider(collider.ID) == collider)
            return;
        collider.ID = maxID++;
        id2Proxy.Add(collider.ID, collider);
        (collider.system, collider.position) = (this, kvProxyList.Count);
        kvProxyList.Add(collider);
        bounds.Add(new(collider.boundSphere));
    }

    public void RemoveCollider(KvColliderProxy collider)
    {
        if (GetCollider(collider.ID) != collider)
            return;
        id2Proxy.Remove(collider.ID);
        kvProxyList.RemoveAt(collider.position);
        bounds.RemoveAt(collider.position);
        for (int i = collider.position; i < kvProxyList.Count; i++)
            kvProxyList[i].position = i;
        collider.system = null;
    }

    /// <summary>Forgets all bodies and their contacts. Numbers go on from where they are.</summary>
    public void Clear()
    {
        kvProxyList.ForEach(static collider => collider.system = null);
        id2Proxy.Clear();
        kvProxyList.Clear();
        bounds.Clear();
        moveList.Clear();
        _curPairs.Clear();
        _prePairs.Clear();
    }

    /// <summary>Sorts the bodies and numbers them from 0. Equal ones keep their order.</summary>
    public void SortColliders(IComparer<KvColliderProxy> comparer)
    {
        KvColliderProxy[] sorted = [.. kvProxyList.Order(comparer)];
        id2Proxy.Clear();
        kvProxyList.Clear();
        bounds.Clear();
        maxID = 0;
        foreach (KvColliderProxy collider in sorted)
        {
            collider.ID = -1;
            AddCollider(collider);
        }
    }

    /// <summary>Searches contacts of moved bodies, then tests the old contacts not found again.</summary>
    public void DoUpdate(LFloat deltaTime)
    {
        FindMoved(deltaTime);
        (_prePairs, _curPairs) = (_curPairs, _prePairs);
        _curPairs.Clear();
        for (int i = 0; i < moveList.Count; i++)
            FindContacts(moveList[i]);
        _prePairs.Remove(_curPairs);
        for (int i = 0; i < _prePairs.Count; i++)
            RetestContact(_prePairs[i]);
    }

    /// <summary>Called when the bound sphere of a registered body has changed.</summary>
    internal void OnBoundChanged(KvColliderProxy collider) => bounds[collider.position] = new(collider.boundSphere);

    private void FindMoved(LFloat deltaTime)
    {
        moveList.Clear();
        for (int i = 0; i < kvProxyList.Count; i++)
        {
            KvColliderProxy collider = kvProxyList[i];
            if (collider.IsStatic)
                continue;
            collider.DoUpdate(deltaTime);
            if (collider.IsMoved && collider.IsPresent)
                moveList.Add(collider);
        }
    }

    private void FindContacts(KvColliderProxy a)
    {
        a.IsMoved = false;
        for (int i = FindNear(a, 0); i < kvProxyList.Count; i = FindNear(a, i + 1))
        {
            if (a.IsPresent && kvProxyList[i].IsPresent)
                CheckContact(a, kvProxyList[i]);
        }
    }

    /// <summary>The next index from one on whose bound sphere overlaps a body's.</summary>
    private int FindNear(KvColliderProxy a, int from)
    {
        var own = new Bound(a.boundSphere);
        ReadOnlySpan<Bound> all = CollectionsMarshal.AsSpan(bounds);
        for (; from < all.Length; from++)
        {
            if (own.MayTouch(all[from]) && Utils.TestSphereSphere(a.boundSphere, kvProxyList[from].boundSphere))
                break;
        }
        return from;
    }

    private void CheckContact(KvColliderProxy a, KvColliderProxy b)
    {
        var contact = new Contact(a.ID, b.ID);
        if (a == b || _curPairs.Contains(contact) || !KvColliderProxy.TestShapeWithShapeEx(a, b))
            return;
        _curPairs.Add(contact);
        NotifyCollisionEvent(a, b, _prePairs.Contains(contact) ? ECollisionEvent.Stay : ECollisionEvent.Enter);
    }

    private void RetestContact(Contact contact)
    {
        KvColliderProxy? a = GetCollider(contact.A).OrNone();
        KvColliderProxy? b = GetCollider(contact.B).OrNone();
        if (a == null || b == null)
            return;
        bool stays = KvColliderProxy.TestShapeWithShapeEx(a, b);
        if (stays)
            _curPairs.Add(contact);
        NotifyCollisionEvent(a, b, stays ? ECollisionEvent.Stay : ECollisionEvent.Exit);
    }

    /// <summary>Tells the listeners about a contact, but not those of static bodies.</summary>
    public void NotifyCollisionEvent(KvColliderProxy a, KvColliderProxy b, ECollisionEvent type)
    {
        Guard.Tell(funcGlobalOnTriggerEvent, (a, b, type), static (tell, what) => tell(what.a, what.b, what.type));
        if (!a.IsStatic)
            a.Notify(b, type);
        if (!b.IsStatic)
            b.Notify(a, type);
    }

    /// <summary>The raw numbers of a bound sphere.</summary>
    private readonly struct Bound(Sphere sphere)
    {
        private readonly long x = sphere.c._x;
        private readonly long y = sphere.c._y;
        private readonly long z = sphere.c._z;
        private readonly long r = sphere.r._val;

        /// <summary>
        /// False when the spheres are further apart than both radii along one axis. The tolerance covers the rounding
        /// of the exact test, which must decide all close cases.
        /// </summary>
        public bool MayTouch(in Bound other)
        {
            const long Slack = 100;
            long reach = other.r + r + Slack;
            return IsWithin(other.x - x, reach) && IsWithin(other.z - z, reach) && IsWithin(other.y - y, reach);
        }

        private static bool IsWithin(long distance, long reach) => (ulong)(distance + reach) <= (ulong)(2 * reach);
    }
}
