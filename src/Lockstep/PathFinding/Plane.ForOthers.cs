using Lockstep.Math;

namespace Lockstep.PathFinding;

// Functions for the code of other rooms. The game itself doesn't call them.
public partial class Plane
{
    /// <summary>Sets the plane through a point. The normal isn't normalised, and each product is cut on its own.</summary>
    public void set(LFloat pointX, LFloat pointY, LFloat pointZ, LFloat norX, LFloat norY, LFloat norZ)
    {
        normal = new(norX, norY, norZ);
        d = -(pointX * norX + pointY * norY + pointZ * norZ);
    }

    public void set(Plane plane)
    {
        normal = plane.normal;
        d = plane.d;
    }

    public PlaneSide testPoint(LFloat x, LFloat y, LFloat z) => testPoint(new(x, y, z));

    public LVector3 getNormal() => normal;

    public LFloat getD() => d;
}
