/*
 * Stores a capsule as a centre, a half-axis and a radius, and derives both ends from them, so
 * moving or turning it changes one field. The half-axis is kept as a vector and as its length,
 * which the setters hold in step.
 */
using Lockstep.Math;

namespace Lockstep.Collision;

/// <summary>All points within a radius of a line segment.</summary>
public class Capsule : BaseShape
{
    private LFloat _hLen;
    private LVector3 _hDir;

    public LVector3 c;
    public LFloat r;

    public Capsule() { }

    public Capsule(LVector3 c, LVector3 hDir, LFloat r)
    {
        this.c = c;
        this.hDir = hDir;
        this.r = r;
    }

    public override EColType ColType => EColType.Capsule;

    /// <summary>One end of the capsule's middle line.</summary>
    public LVector3 a => c + _hDir;

    /// <summary>The other end of the capsule's middle line.</summary>
    public LVector3 b => c - _hDir;

    /// <summary>Half the length of the line.</summary>
    public LFloat hLen
    {
        get => _hLen;
        // Rescales the present direction, so hDir must be set first.
        set
        {
            _hLen = value;
            _hDir = _hDir.normalized * value;
        }
    }

    /// <summary>From the middle to the end <see cref="a"/>.</summary>
    public LVector3 hDir
    {
        get => _hDir;
        set
        {
            _hDir = value;
            _hLen = value.magnitude;
        }
    }

    /// <summary>
    /// The tips of the round ends lie farthest out: half length 2 and radius 1 give 3.
    /// </summary>
    public LFloat GetBoundsSphereRadius() => _hLen + r;

    public LVector3 GetBoundSphereCenter() => c;

    public override BoundSphere GetBoundSphere() => new(c, GetBoundsSphereRadius());

    public override void UpdatePosition(LVector3 targetPos) => c = targetPos;

    /// <summary>
    /// Takes the length from _hLen, not the old vector, so rounding doesn't build up over many
    /// turns. The vector up must have length 1, or hDir and hLen disagree; forward doesn't matter,
    /// as a capsule is round about its line.
    /// </summary>
    public override void UpdateRotation(LVector3 forward, LVector3 up) => _hDir = up * _hLen;

    public override bool TestWithShape(BaseShape shape) => shape.TestWith(this);

    public override bool TestWith(Sphere sphere) => Utils.TestSphereCapsule(sphere, this);

    public override bool TestWith(AABB aabb) => Utils.TestAABBCapsule(aabb, this, out _, out _);

    public override bool TestWith(Capsule capsule) => Utils.TestCapsuleCapsule(this, capsule);

    public override bool TestWith(OBB obb) => Utils.TestOBBCapsule(obb, this);

    public override bool TestWith(Plane plane) => Utils.TestCapsulePlane(this, plane);

    public override bool TestWith(Ray ray, out LFloat tmin) =>
        Utils.IntersectRayCapsule(ray.o, ray.d, a, b, r, out tmin);
}
