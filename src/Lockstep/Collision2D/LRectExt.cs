using Engine;

namespace Lockstep.Collision2D;

/// <summary>Converts between the scene and the ground plane; for other rooms, not used by the game.</summary>
public static class LRectExt
{
    public static Vector2 ToVector2XZ(this Vector3 v) => new(v.x, v.z);

    /// <param name="y">The height.</param>
    public static Vector3 ToVector3(this Vector2 v, int y) => new(v.x, y, v.y);
}
