using Lockstep.UnsafeCollision2D;

namespace Lockstep.Collision2D;

// A search for pairs with a filter and a callback, for other rooms. CollisionSystem has a search of its own.
public partial class BoundsQuadTree
{
    public delegate bool FuncCheckCanCollide(ColliderProxy a, ColliderProxy b);

    public delegate void FuncOnCollide(ColliderProxy a, ColliderProxy b);

    /// <summary>
    /// Whether a collider in the tree can touch the one passed to <see cref="CheckCollision"/>. By default all can.
    /// </summary>
    public static FuncCheckCanCollide FuncCanCollide = static (_, _) => true;

    /// <summary>Called with the collider passed to <see cref="CheckCollision"/> and each one that was found.</summary>
    public static FuncOnCollide funcOnCollide = static (_, _) => { };

    /// <summary>Calls <see cref="funcOnCollide"/> for all other colliders whose bounds overlap an area.</summary>
    public void CheckCollision(ColliderProxy obj, LRect checkBounds) => rootNode.CheckCollision(obj, checkBounds);
}
