namespace Engine;

/// <summary>All points p with dot(<see cref="Normal"/>, p) = -<see cref="Distance"/>.</summary>
public readonly record struct Plane(Vector3 Normal, float Distance)
{
    /// <summary>The plane through a point.</summary>
    public Plane(Vector3 normal, Vector3 point)
        : this(normal.Normalized, -Vector3.Dot(normal.Normalized, point)) { }

    /// <summary>The distance along a ray to the plane; false if the ray doesn't hit it.</summary>
    public bool Raycast(Ray ray, out float distance)
    {
        float approach = Vector3.Dot(ray.Direction, Normal);
        distance = approach == 0f ? 0f : -(Vector3.Dot(ray.Origin, Normal) + Distance) / approach;
        return distance > 0f;
    }
}
