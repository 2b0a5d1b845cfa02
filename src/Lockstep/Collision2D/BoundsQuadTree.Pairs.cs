using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

// Finds pairs for other rooms, which say what may meet and who hears of it. CollisionSystem looks for its own.
public partial class BoundsQuadTree
{
    public delegate bool FuncCheckCanCollide(ColliderProxy a, ColliderProxy b);

    public delegate void FuncOnCollide(ColliderProxy a, ColliderProxy b);

    /// <summary>Whether a collider of a tree may meet the one that is looked for: all may, unless somebody sets this.</summary>
    public static FuncCheckCanCollide FuncCanCollide = static (_, _) => true;

    /// <summary>Hears of the collider that was looked for and of each that it may meet.</summary>
    public static FuncOnCollide funcOnCollide = static (_, _) => { };

    /// <summary>Tells <see cref="funcOnCollide"/> of all others whose bounds overlap an area.</summary>
    public void CheckCollision(ColliderProxy obj, LRect checkBounds)
    {
        foreach (ColliderProxy other in Overlapping(checkBounds))
        {
            if (other != obj && FuncCanCollide(other, obj))
                funcOnCollide(obj, other);
        }
    }
}
