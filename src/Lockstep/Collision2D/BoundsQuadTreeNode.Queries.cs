using Lockstep.Math;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

// Queries in this node and all below it. The tree asks its root.
public partial class BoundsQuadTreeNode
{
    /// <summary>All colliders whose bounds overlap an area, to be walked with foreach.</summary>
    public BoundsQuadTree.Overlaps Overlapping(LRect area) => new(this, area);

    /// <summary>Adds all colliders whose bounds overlap an area to a list.</summary>
    public void GetColliding(LRect checkBounds, List<ColliderProxy> result)
    {
        if (!bounds.Overlaps(checkBounds))
            return;
        foreach (Entry entry in objects)
        {
            if (entry.Bounds.Overlaps(checkBounds))
                result.Add(entry.Obj);
        }
        foreach (BoundsQuadTreeNode child in children ?? [])
            child.GetColliding(checkBounds, result);
    }

    /// <summary>Whether the bounds of anything but the collider itself overlap an area.</summary>
    public bool IsColliding(ColliderProxy obj, LRect checkBounds)
    {
        foreach (ColliderProxy other in Overlapping(checkBounds))
        {
            if (other != obj)
                return true;
        }
        return false;
    }

    public void CheckCollision(LRect checkBounds, FuncCollision callback)
    {
        foreach (ColliderProxy other in Overlapping(checkBounds))
            callback(other);
    }

    /// <summary>
    /// Calls <see cref="BoundsQuadTree.funcOnCollide"/> for all other colliders whose bounds overlap an area.
    /// </summary>
    public void CheckCollision(ColliderProxy obj, LRect checkBounds)
    {
        foreach (ColliderProxy other in Overlapping(checkBounds))
        {
            if (other != obj && BoundsQuadTree.FuncCanCollide(other, obj))
                BoundsQuadTree.funcOnCollide(obj, other);
        }
    }

    /// <param name="t">How far along the ray it meets the nearest bounds; without any, the greatest distance.</param>
    /// <param name="id">The number of their collider.</param>
    public bool CheckCollision(Ray2D checkRay, LFloat maxDistance, out LFloat t, out int id)
    {
        const int none = int.MaxValue;
        t = maxDistance;
        id = none;
        Raycast(checkRay, ref t, ref id);
        return id != none;
    }

    /// <summary>Finds the bounds that a ray hits at a distance below <paramref name="t"/>.</summary>
    private void Raycast(Ray2D ray, ref LFloat t, ref int id)
    {
        if (!bounds.IntersectRay(ray, out LFloat distance) || distance > t)
            return;
        foreach (Entry entry in objects)
        {
            if (entry.Bounds.IntersectRay(ray, out distance) && distance < t)
                (t, id) = (distance, entry.Obj.Id);
        }
        foreach (BoundsQuadTreeNode child in children ?? [])
            child.Raycast(ray, ref t, ref id);
    }
}
