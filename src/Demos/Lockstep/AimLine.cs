/*
 * Shows what the figure on the same object is looking at. Late in each frame, FindNearest tests
 * the ray against the colliders of the collision system, with Hits choosing the test that fits
 * each shape. The result goes to two line renderers made at the start, one for the ray and one for
 * the outline at the hit point. The simulation is only read here, so the drawing can't alter its
 * course.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Casts a ray through the simulation where its figure looks, and marks the first solid body.</summary>
public class AimLine : Component
{
    private static readonly LVector3 height = new(0, LFloat.half, 0);
    private static readonly LFloat markSize = 0.15f;

    private LineRenderer ray = null!;
    private LineRenderer mark = null!;

    public Color color = new(1f, 1f, 1f, 0.8f);

    protected override void OnStart()
    {
        ray = AddLine();
        // Only the start is transparent, so the ray fades in from the figure towards the hit.
        ray.StartColor = color with { a = 0f };
        mark = AddLine();
    }

    protected override void OnLateFrame()
    {
        KvTransform eye = GetComponent<KvTransform>()!;
        LVector3 start = eye.position + height;
        bool hits = FindNearest(start, eye.forward, out LVector3 hit);
        // Without a hit both lines get no points, which removes those of the frame before.
        ray.Points = hits ? [start.ToVector3(), hit.ToVector3()] : [];
        mark.Points = hits ? ShapeOutline.Of(new Sphere { c = hit, r = markSize }) : [];
    }

    private bool FindNearest(LVector3 start, LVector3 way, out LVector3 nearest)
    {
        nearest = LVector3.zero;
        // The largest value stands for "nothing found yet", and the return value tests for it. At
        // equal distances the body found first is kept.
        LFloat shortest = LFloat.FLT_MAX;
        foreach (KvColliderProxy body in KvPhysicsManager.instance.collisionSystem.Colliders)
        {
            // The figure's own body is left out, as the ray starts at its position and could hit
            // it first.
            bool isSolid = body.IsRunning && !body.IsTrigger && body.SceneObject != SceneObject;
            if (!isSolid || !Hits(body.Collider, start, way, out LFloat distance, out LVector3 point))
                continue;
            if (distance >= shortest)
                continue;
            shortest = distance;
            nearest = point;
        }
        return shortest < LFloat.FLT_MAX;
    }

    private static bool Hits(BaseShape? shape, LVector3 start, LVector3 way, out LFloat distance, out LVector3 point)
    {
        // Set beforehand, because the last case assigns neither; a null shape also ends there and
        // counts as a miss.
        distance = LFloat.zero;
        point = start;
        return shape switch
        {
            AABB box => Utils.IntersectRayAABB(start, way, box, out distance, out point),
            OBB box => Utils.IntersectRayOBB(start, way, box, out distance, out point),
            Sphere ball => Utils.IntersectRaySphere(start, way, ball, out distance, out point),
            // At a given height, the cross-section of an upright capsule is a circle, like that of a sphere.
            Capsule pillar => Hits(Slice(pillar, start.y), start, way, out distance, out point),
            _ => false,
        };
    }

    /// <summary>
    /// Takes the circle at the ray's own start height: for a pillar centred at (2, 1, 3) and a ray
    /// from height 0.5, the sphere's centre is (2, 0.5, 3).
    /// </summary>
    private static Sphere Slice(Capsule pillar, LFloat height) =>
        new() { c = new(pillar.c.x, height, pillar.c.z), r = pillar.r };

    private LineRenderer AddLine()
    {
        LineRenderer line = SceneObject.AddComponent<LineRenderer>();
        line.StartColor = line.EndColor = color;
        line.StartWidth = line.EndWidth = 0.04f;
        return line;
    }
}
