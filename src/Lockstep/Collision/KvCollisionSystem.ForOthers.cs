using Lockstep.Math;

namespace Lockstep.Collision;

// Functions for the code of other rooms. The game itself doesn't call them.
public partial class KvCollisionSystem
{
    /// <param name="maxDistance">Not used: the ray has no end.</param>
    /// <inheritdoc cref="Raycast(LVector3, LVector3, out LVector3, out LFloat, out int, int)"/>
    public bool Raycast(
        LVector3 o,
        LVector3 d,
        out LVector3 p,
        out LFloat t,
        out int id,
        LFloat maxDistance,
        int layerID
    ) => Raycast(o, d, out p, out t, out id, layerID);

    /// <summary>Registers the contact of two bodies that touch, and notifies them if this step hasn't yet.</summary>
    public void CheckCollision(KvColliderProxy a, KvColliderProxy b)
    {
        if (Utils.TestSphereSphere(a.boundSphere, b.boundSphere))
            CheckContact(a, b);
    }
}
