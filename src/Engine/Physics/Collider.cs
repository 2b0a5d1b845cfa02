using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A simple shape that rays hit, triggers notice and character controllers bump into.</summary>
public abstract class Collider : Component
{
    private Matrix4x4 placedBy;
    private bool isPlaced;
    private Bounds bounds;

    /// <summary>The middle of the collider, in the object's own space.</summary>
    public Vector3 Center
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    /// <summary>A trigger doesn't block movement; it only notifies each <see cref="ITriggerListener"/>.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>The axis-aligned bounding box in world space.</summary>
    public Bounds Bounds
    {
        get
        {
            Refresh();
            return bounds;
        }
    }

    /// <summary><see cref="Bounds"/> as of the last <see cref="Refresh"/>.</summary>
    internal Bounds KnownBounds => bounds;

    /// <summary>Increases each time a collider is enabled; contacts and queries are sorted by it.</summary>
    internal int Number { get; set; }

    /// <summary>The object whose <see cref="Body"/> moves this collider, or the collider's own.</summary>
    internal SceneObject Carrier { get; private set; } = null!;

    /// <summary>Whether the collider can move. A contact needs at least one that can.</summary>
    internal bool CanMove { get; private set; }

    /// <summary>Where a ray enters this collider; nowhere when it begins inside.</summary>
    public RayHit? Raycast(Ray ray, float length = float.PositiveInfinity)
    {
        Refresh();
        return Enter(ray) is { } enter && enter.Distance <= length
            ? new(this, ray.PointAt(enter.Distance), enter.Normal, enter.Distance)
            : null;
    }

    /// <summary>Recalculates the world-space shape if the transform has changed.</summary>
    internal void Refresh()
    {
        ref readonly Matrix4x4 place = ref Transform.LocalToWorld;
        if (isPlaced && BytesOf(place).SequenceEqual(BytesOf(placedBy)))
            return;
        placedBy = place;
        isPlaced = true;
        bounds = Place();
    }

    internal void FindCarrier(Physics physics)
    {
        Body? body = physics.HasBodies ? FindBody() : null;
        Carrier = body?.SceneObject ?? SceneObject;
        CanMove = body != null || this is CharacterController;
    }

    // These four expect up-to-date shapes: Physics calls Refresh first.
    internal abstract bool Overlaps(Collider other);

    internal abstract bool Overlaps(in OrientedBox other);

    internal abstract Penetration? Stop(in Capsule capsule);

    internal abstract (float Distance, Vector3 Normal)? Enter(Ray ray);

    /// <summary>Calculates the world-space shape and returns its bounding box.</summary>
    private protected abstract Bounds Place();

    private protected void Reshape() => isPlaced = false;

    protected internal override void OnEnabled() => World.Physics.Add(this);

    protected internal override void OnDisabled() => World.Physics.Remove(this);

    private Body? FindBody()
    {
        for (Transform? at = Transform; at != null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<Body>() is { IsRunning: true } body)
                return body;
        }
        return null;
    }

    private static ReadOnlySpan<byte> BytesOf(in Matrix4x4 matrix) =>
        MemoryMarshal.AsBytes(new ReadOnlySpan<Matrix4x4>(in matrix));
}
