/*
 * Answers questions about the registered bodies without changing contacts or notifying anyone: who
 * is near a body, whether a rolling ball meets a wall, and what a ray hits. The searches go
 * through the bodies in list order, which decides the order of results and which hit a ray
 * reports. QueryRegion finds candidates with FindNear, as the contact search does, while
 * TouchesWall and Raycast loop over the list themselves.
 */
using Engine;
using Lockstep.Math;

namespace Lockstep.Collision;

public partial class KvCollisionSystem
{
    private const string FloatLayer = "Float";
    private const string WallLayer = "Wall";

    /// <summary>
    /// Scratch shapes that TouchesWall overwrites on each call, so two calls must not overlap.
    /// </summary>
    private readonly Capsule path = new();
    private readonly Sphere aroundPath = new();

    /// <summary>Adds all others whose bound spheres overlap a body's. Floating bodies find only walls.</summary>
    public void QueryRegion(KvColliderProxy a, List<KvColliderProxy> proxyList)
    {
        bool onlyWalls = a.SceneObject.Layer == Layers.Find(FloatLayer);
        int wall = onlyWalls ? Layers.Find(WallLayer) : 0;
        // FindNear returns the list's length when nothing more is near, which ends the loop.
        for (int i = FindNear(a, 0); i < kvProxyList.Count; i = FindNear(a, i + 1))
        {
            KvColliderProxy other = kvProxyList[i];
            if (other != a && other.IsPresent && (!onlyWalls || other.SceneObject.Layer == wall))
                proxyList.Add(other);
        }
    }

    /// <summary>Whether a ball that rolls straight from one point to another touches a wall.</summary>
    public bool TouchesWall(LVector3 from, LVector3 to, LFloat radius)
    {
        // The capsule extends from its center by hDir to both sides: a ball of radius 1 going from
        // x = 0 to x = 4 gives center 2 and hDir 2, so -1 to 5 is covered.
        path.c = aroundPath.c = (from + to) * LFloat.half;
        path.hDir = (to - from) * LFloat.half;
        path.r = radius;
        aroundPath.r = path.GetBoundsSphereRadius();
        int wall = Layers.Find(WallLayer);
        foreach (KvColliderProxy other in kvProxyList)
        {
            // The sphere test comes before the layer and shape tests because it rules out distant
            // bodies cheaply.
            if (
                !other.IsTrigger
                && Utils.TestSphereSphere(aroundPath, other.boundSphere)
                && other.IsPresent
                && other.SceneObject.Layer == wall
                && other.Touches(path)
            )
                return true;
        }
        return false;
    }

    public bool Raycast(LVector3 o, LVector3 d, out LVector3 p, int layerID) =>
        Raycast(o, d, out p, out _, out _, layerID);

    /// <summary>The first static box of a layer that a ray hits, by order of registration, not by distance.</summary>
    /// <param name="id">-1 without a hit.</param>
    public bool Raycast(LVector3 o, LVector3 d, out LVector3 p, out LFloat t, out int id, int layerID)
    {
        foreach (KvColliderProxy collider in kvProxyList)
        {
            if (!collider.IsStatic || collider.IsDestroyed || collider.SceneObject.Layer != layerID)
                continue;
            // Only the first shape counts; one that isn't a box, or a body without shapes, is a
            // miss.
            bool hit = collider.Collider switch
            {
                OBB box => Utils.IntersectRayOBB(o, d, box, out t, out p),
                AABB box => Utils.IntersectRayAABB(o, d, box, out t, out p),
                _ => Miss(out t, out p),
            };
            if (!hit)
                continue;
            id = collider.ID;
            return true;
        }
        id = -1;
        return Miss(out t, out p);

        static bool Miss(out LFloat t, out LVector3 p)
        {
            t = LFloat.zero;
            p = LVector3.zero;
            return false;
        }
    }
}
