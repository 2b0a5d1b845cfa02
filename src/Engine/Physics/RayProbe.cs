namespace Engine;

/// <summary>A quick test whether a ray meets a bounding box.</summary>
internal readonly struct RayProbe(Ray ray)
{
    // For an axis along which the ray doesn't move, this is infinite, and the comparisons still work.
    private readonly Vector3 inverse = new(1f / ray.Direction.x, 1f / ray.Direction.y, 1f / ray.Direction.z);

    public bool Meets(Bounds bounds, float length)
    {
        Vector3 way = bounds.center - ray.Origin;
        float enter = 0f;
        float leave = length;
        Narrow(way.x, bounds.extents.x, inverse.x, ref enter, ref leave);
        Narrow(way.y, bounds.extents.y, inverse.y, ref enter, ref leave);
        Narrow(way.z, bounds.extents.z, inverse.z, ref enter, ref leave);
        return enter <= leave;
    }

    private static void Narrow(float way, float extent, float inverse, ref float enter, ref float leave)
    {
        float a = (way - extent) * inverse;
        float b = (way + extent) * inverse;
        enter = MathF.Max(enter, MathF.Min(a, b));
        leave = MathF.Min(leave, MathF.Max(a, b));
    }
}
