/*
 * Builds a body's shapes from its authored entries and keeps them, and the sphere around them, in
 * step with the object. A setter such as radius goes through Change to RefreshShapes, which
 * recreates the shapes if their count is off, fits them, measures the bound sphere and places
 * them; a mere move needs only PlaceShapes. Shape and entry are paired by index. The collision
 * system holds a copy of the bound sphere, so code that writes to boundSphere must call
 * OnBoundChanged afterwards.
 */
using Lockstep.Math;

namespace Lockstep.Collision;

public partial class KvColliderProxy
{
    /// <summary>Adds a shape as it is, without moving it.</summary>
    public void AddCollider(BaseShape shape, ColliderInfo localInfo)
    {
        allCollider.Add(shape);
        allColliderInfos.Add(localInfo);
        FitBoundSphere();
    }

    /// <summary>The sphere around the spheres of all shapes, each joined to those before it.</summary>
    public virtual BoundSphere GetBoundSphere()
    {
        if (allCollider.Count == 0)
            return default;
        BoundSphere all = allCollider[0].GetBoundSphere();
        for (int i = 1; i < allCollider.Count; i++)
            all = Join(all, allCollider[i].GetBoundSphere());
        return all;
    }

    /// <summary>
    /// Spheres at x = 0 and x = 4, both of radius 1, give r = (4 + 1 + 1) / 2 = 3 and a center at 0
    /// + (3 - 1) = 2, which spans -1 to 5.
    /// </summary>
    private static BoundSphere Join(BoundSphere m, BoundSphere s)
    {
        LVector3 d = s.c - m.c;
        LFloat dist2 = d.sqrMagnitude;
        // One sphere lies inside the other, so the larger one is enough. This also catches equal
        // centers, where d has no direction to normalize.
        if (dist2 <= LMath.Sqr(m.r - s.r))
            return m.r < s.r ? s : m;
        LFloat r = (LMath.Sqrt(dist2) + m.r + s.r) * LFloat.half;
        return new(m.c + d.normalized * (r - m.r), r);
    }

    private void FitBoundSphere()
    {
        BoundSphere bound = GetBoundSphere();
        boundSphere.c = bound.c;
        boundSphere.r = bound.r;
        system?.OnBoundChanged(this);
    }

    private void Change(ColliderInfo info)
    {
        allColliderInfos[0] = info;
        RefreshShapes();
    }

    /// <summary>
    /// Fits the shapes to the entries: first unrotated around the origin, where the bound sphere is measured, then at
    /// the object's position.
    /// </summary>
    private void RefreshShapes()
    {
        if (allCollider.Count != allColliderInfos.Count)
            CreateShapes();
        for (int i = 0; i < allCollider.Count; i++)
            Fit(allCollider[i], allColliderInfos[i]);
        // Only the radius measured here lasts, since PlaceShapes overwrites the center.
        FitBoundSphere();
        PlaceShapes(KvTransform.position);
        // DoUpdate notices only changes of position, so a new size alone would not start a search
        // for contacts.
        IsMoved = true;
    }

    private void CreateShapes()
    {
        allCollider.Clear();
        foreach (ColliderInfo info in allColliderInfos)
        {
            BaseShape? shape = info.colType switch
            {
                EColType.Sphere => new Sphere(),
                EColType.AABB => new AABB(),
                EColType.Capsule => new Capsule(),
                EColType.OBB => new OBB(),
                _ => null,
            };
            if (shape != null)
                allCollider.Add(shape);
        }
    }

    private void Fit(BaseShape shape, in ColliderInfo info)
    {
        LVector3 scale = KvTransform.globalScale;
        LVector3 c = info.center * scale;
        LVector3 half = info.size * LFloat.half * scale;
        switch (shape)
        {
            case Sphere sphere:
                sphere.c = c;
                sphere.r = info.radius * scale.x;
                break;
            case AABB box:
                box.min = c - half;
                box.max = c + half;
                break;
            case Capsule capsule:
                // The height includes both round ends: height 2 and radius 0.5 leave a length of
                // 1, thus 0.5 to each side of the center. If the ends alone exceed the height, the
                // length is zero and a ball remains.
                LFloat length = LMath.Max(info.height - info.radius * 2, LFloat.zero);
                capsule.c = c;
                capsule.hDir = LVector3.up * (length * LFloat.half) * scale;
                capsule.r = info.radius * scale.x;
                break;
            case OBB box:
                box.c = c;
                box.e = half;
                box.u = new(KvTransform.right, KvTransform.up, KvTransform.forward);
                break;
        }
    }

    private void PlaceShapes(LVector3 pos)
    {
        // UpdatePosition compares this center with the new position to skip bodies already in
        // place.
        boundSphere.c = pos;
        system?.OnBoundChanged(this);
        for (int i = 0; i < allCollider.Count; i++)
        {
            // Most shapes are centred on the origin, where rotation changes nothing.
            LVector3 center = allColliderInfos[i].center;
            allCollider[i].UpdatePosition(center == LVector3.zero ? pos : pos + Turn(center));
        }
    }

    private LVector3 Turn(LVector3 center) => KvTransform.rotation * center * KvTransform.globalScale;
}
