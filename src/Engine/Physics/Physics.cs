namespace Engine;

/// <summary>
/// All enabled colliders. Answers ray and area queries at any time, and notifies listeners of overlaps after each fixed
/// step. The battle simulation doesn't use it: that has deterministic collisions of its own.
/// </summary>
public sealed class Physics
{
    /// <summary>Acceleration of a fall, in units per second squared.</summary>
    public const float Gravity = 9.81f;

    private static readonly Comparison<RayHit> ByDistance = (a, b) =>
        a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Collider.Number.CompareTo(b.Collider.Number);

    private readonly List<Collider> colliders = []; // By number.
    private readonly Contacts contacts = new();
    private int lastNumber;

    internal int BodyCount { get; set; }
    internal bool HasBodies => BodyCount > 0;

    /// <summary>The nearest hit, triggers included. Colliders that contain the ray's origin are ignored.</summary>
    public RayHit? Raycast(Ray ray, float length = float.PositiveInfinity, LayerMask? layers = null)
    {
        RayHit? nearest = null;
        var probe = new RayProbe(ray);
        foreach (Collider collider in colliders)
        {
            if (!IsOn(collider, layers) || !probe.Meets(collider.Bounds, length))
                continue;
            if (collider.Raycast(ray, length) is { } hit && (nearest == null || hit.Distance < length))
            {
                nearest = hit;
                length = hit.Distance;
            }
        }
        return nearest;
    }

    /// <summary>Fills <paramref name="hits"/> with everything along the ray, the nearest first.</summary>
    public void RaycastAll(Ray ray, List<RayHit> hits, float length = float.PositiveInfinity, LayerMask? layers = null)
    {
        hits.Clear();
        var probe = new RayProbe(ray);
        foreach (Collider collider in colliders)
        {
            if (
                IsOn(collider, layers)
                && probe.Meets(collider.Bounds, length)
                && collider.Raycast(ray, length) is { } hit
            )
                hits.Add(hit);
        }
        hits.Sort(ByDistance);
    }

    internal void Add(Collider collider)
    {
        collider.Number = ++lastNumber;
        colliders.Add(collider);
    }

    internal void Remove(Collider collider) => colliders.Remove(collider);

    /// <summary>Fills <paramref name="found"/> with the solid colliders in a controller's way.</summary>
    internal void FindObstacles(CharacterController controller, Bounds area, List<Collider> found)
    {
        found.Clear();
        foreach (Collider collider in colliders)
        {
            if (
                collider.IsAlive()
                && !collider.IsTrigger
                && collider.Bounds.Overlaps(area)
                && !collider.Transform.IsChildOf(controller.Transform)
            )
                found.Add(collider);
        }
    }

    internal void RunFixedStep()
    {
        foreach (Collider collider in colliders)
        {
            collider.Refresh();
            collider.FindCarrier(this);
        }
        for (int i = 0; i < colliders.Count; i++)
        {
            if (colliders[i].CanMove && colliders[i].IsAlive())
                FindContacts(i);
        }
        contacts.TellChanges();
    }

    private void FindContacts(int mover)
    {
        Collider one = colliders[mover];
        Bounds bounds = one.Bounds;
        for (int i = 0; i < colliders.Count; i++)
        {
            Collider other = colliders[i];
            bool wasAsked = other.CanMove && i <= mover;
            if (!wasAsked && other.KnownBounds.Overlaps(bounds) && CanMeet(one, other) && one.Overlaps(other))
                contacts.Add(Contact.Between(one, other));
        }
    }

    private static bool CanMeet(Collider one, Collider other) =>
        one.Carrier != other.Carrier && other.IsAlive() && (one.IsTrigger || other.IsTrigger || other.CanMove);

    private static bool IsOn(Collider collider, LayerMask? layers) =>
        collider.IsAlive() && (layers == null || layers.Value.Contains(collider.SceneObject.Layer));
}
