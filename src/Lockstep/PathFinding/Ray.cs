/*
 * Keeps an origin and a direction, and computes points along them.
 */
using Lockstep.Math;

namespace Lockstep.PathFinding;

public partial class Ray
{
    public LVector3 origin;
    public LVector3 direction;

    public Ray() { }

    /// <summary>Normalises the direction, unlike <see cref="set(LVector3, LVector3)"/>.</summary>
    public Ray(LVector3 origin, LVector3 direction) => set(origin, direction.normalized);

    public Ray set(LVector3 origin, LVector3 direction)
    {
        this.origin = origin;
        this.direction = direction;
        return this;
    }

    /// <summary>
    /// Counts in lengths of the direction: with direction (0, 0, 2), distance 3 ends 6 from the
    /// origin.
    /// </summary>
    public LVector3 getEndPoint(LFloat distance) => direction * distance + origin;

    public override string ToString() => $"ray [{origin}:{direction}]";
}
