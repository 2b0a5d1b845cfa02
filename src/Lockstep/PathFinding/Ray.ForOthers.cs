using Lockstep.Math;

namespace Lockstep.PathFinding;

// Functions for the code of other rooms. The game itself doesn't call them.
public partial class Ray
{
    /// <summary>A copy with a normalised direction.</summary>
    public Ray cpy() => new(origin, direction);

    public Ray set(LFloat x, LFloat y, LFloat z, LFloat dx, LFloat dy, LFloat dz) => set(new(x, y, z), new(dx, dy, dz));

    public Ray set(Ray ray) => set(ray.origin, ray.direction);

    /// <param name="point">Not used: the point is returned.</param>
    public LVector3 getEndPoint(LVector3 point, LFloat distance) => getEndPoint(distance);

    public string toString() => ToString();
}
