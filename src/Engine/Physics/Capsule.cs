namespace Engine;

/// <summary>All points within a radius of a line from A to B; a ball when both are the same.</summary>
internal readonly record struct Capsule(Vector3 A, Vector3 B, float Radius)
{
    public Bounds Bounds
    {
        get
        {
            var around = new Vector3(Radius, Radius, Radius);
            return Bounds.MinMax(Vector3.Min(A, B) - around, Vector3.Max(A, B) + around);
        }
    }

    public Capsule Moved(Vector3 way) => new(A + way, B + way, Radius);

    /// <summary>How deep another capsule penetrates this one; null when they are apart.</summary>
    public Penetration? Stop(in Capsule other)
    {
        (Vector3 own, Vector3 theirs) = ClosestPoints(other);
        Vector3 way = theirs - own;
        float distance = way.Magnitude;
        float depth = Radius + other.Radius - distance;
        if (depth <= 0f)
            return null;
        Vector3 normal = distance > 1e-5f ? way / distance : Vector3.Up;
        return new(own + normal * Radius, normal, depth);
    }

    /// <summary>The distance to where a ray enters; null when it misses or begins inside.</summary>
    public float? Enter(Ray ray)
    {
        if (DistanceTo(ray.Origin) < Radius)
            return null;
        float first = MathF.Min(EnterBall(A, ray), MathF.Min(EnterBall(B, ray), EnterSide(ray)));
        return float.IsFinite(first) ? first : null;
    }

    public Vector3 NormalAt(Vector3 point) => (point - ClosestPoint(point)).Normalized;

    private float DistanceTo(Vector3 point) => Vector3.Distance(point, ClosestPoint(point));

    private Vector3 ClosestPoint(Vector3 point)
    {
        Vector3 line = B - A;
        float length = line.SqrMagnitude;
        return length < 1e-12f ? A : A + line * Mathf.Clamp01(Vector3.Dot(point - A, line) / length);
    }

    private float EnterBall(Vector3 center, Ray ray)
    {
        Vector3 way = ray.Origin - center;
        return FirstRoot(1f, Vector3.Dot(way, ray.Direction), way.SqrMagnitude - Radius * Radius);
    }

    private float EnterSide(Ray ray)
    {
        Vector3 line = B - A;
        float length = line.Magnitude;
        if (length < 1e-6f)
            return float.PositiveInfinity;
        Vector3 axis = line / length;
        Vector3 way = ray.Origin - A;
        Vector3 acrossWay = way - axis * Vector3.Dot(way, axis);
        Vector3 across = ray.Direction - axis * Vector3.Dot(ray.Direction, axis);
        float enter = FirstRoot(
            across.SqrMagnitude,
            Vector3.Dot(acrossWay, across),
            acrossWay.SqrMagnitude - Radius * Radius
        );
        float along = Vector3.Dot(way + ray.Direction * enter, axis);
        return along >= 0f && along <= length ? enter : float.PositiveInfinity;
    }

    /// <summary>The smaller solution of a·t² + 2b·t + c = 0; infinite when there is none from 0 on.</summary>
    private static float FirstRoot(float a, float b, float c)
    {
        float root = b * b - a * c;
        if (root < 0f || a < 1e-12f)
            return float.PositiveInfinity;
        float t = (-b - MathF.Sqrt(root)) / a;
        return t >= 0f ? t : float.PositiveInfinity;
    }

    private (Vector3 Own, Vector3 Theirs) ClosestPoints(in Capsule other)
    {
        Vector3 line = B - A;
        Vector3 otherLine = other.B - other.A;
        Vector3 between = A - other.A;
        float a = line.SqrMagnitude;
        float e = otherLine.SqrMagnitude;
        float b = Vector3.Dot(line, otherLine);
        float determinant = a * e - b * b;
        float s =
            determinant < 1e-9f
                ? 0f
                : Mathf.Clamp01((b * Vector3.Dot(otherLine, between) - e * Vector3.Dot(line, between)) / determinant);
        // The closest points may lie beyond the lines' ends: projecting once more onto each line corrects that.
        Vector3 theirs = other.ClosestPoint(A + line * s);
        Vector3 own = ClosestPoint(theirs);
        return (own, other.ClosestPoint(own));
    }
}
