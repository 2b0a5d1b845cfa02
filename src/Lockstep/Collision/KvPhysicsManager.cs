using System.Text;
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>The battle's collision world.</summary>
public class KvPhysicsManager
{
    private static readonly KvColliderComparer bodyComparer = new();

    private KvPhysicsManager() { }

    public static KvPhysicsManager instance { get; } = new();

    public KvCollisionSystem collisionSystem { get; } = new();

    /// <summary>Makes the one instance at start-up, so that no frame waits for it later.</summary>
    public static KvPhysicsManager New() => instance;

    /// <summary>
    /// Registers the bodies of all loaded scenes by their names, so that every client numbers them alike. What rests in
    /// a pool is registered by whoever spawns it.
    /// </summary>
    public void Init()
    {
        foreach (
            KvColliderProxy body in World.Current.FindAll<KvColliderProxy>(includeInactive: true).Order(bodyComparer)
        )
        {
            if (!body.SceneObject.IsResting)
                AddWhenActive(body);
        }
    }

    public void SortColliders() => collisionSystem.SortColliders(bodyComparer);

    /// <summary>One that is registered already keeps its number.</summary>
    public void AddCollider(KvColliderProxy proxy)
    {
        proxy.DoInit();
        collisionSystem.AddCollider(proxy);
    }

    /// <summary>For parts of the scenery: one that is switched off joins as soon as it is switched on.</summary>
    public void AddWhenActive(KvColliderProxy proxy)
    {
        proxy.isExpected = !proxy.SceneObject.ActiveInHierarchy;
        if (!proxy.isExpected)
            AddCollider(proxy);
    }

    public void RemoveCollider(KvColliderProxy proxy)
    {
        proxy.isExpected = false;
        collisionSystem.RemoveCollider(proxy);
    }

    public void Clear() => collisionSystem.Clear();

    public void DoUpdate(LFloat deltaTime) => collisionSystem.DoUpdate(deltaTime);

    public void QueryRegion(KvColliderProxy proxy, List<KvColliderProxy> list) =>
        collisionSystem.QueryRegion(proxy, list);

    public bool Raycast(LVector3 o, LVector3 d, out LVector3 p, int layerID) =>
        collisionSystem.Raycast(o, d, out p, layerID);

    public virtual void DumpBuffer(StringBuilder sb) => collisionSystem.DumpBuffer(sb);
}

/// <summary>Compares bodies by their objects' names, ordinally.</summary>
public class KvColliderComparer : IComparer<KvColliderProxy>
{
    public int Compare(KvColliderProxy? x, KvColliderProxy? y) =>
        string.CompareOrdinal(x?.SceneObject.Name, y?.SceneObject.Name);
}
