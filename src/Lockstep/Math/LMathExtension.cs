/*
 * Carries values over the border between the fixed-point simulation and the engine's floats, and
 * adds small helpers for vectors on the ground plane. Floats coming in become LFloat and are cut
 * to ten-thousandths; values going out pass through ToFloat. Because the cut loses digits, a trip
 * from the engine into the simulation and back need not return the same number. On the ground
 * plane, the y of a flat vector is the z of a spatial one. No state is kept.
 */
using Engine;
using Lockstep.Collision2D;
using Lockstep.UnsafeCollision2D;

namespace Lockstep.Math;

/// <summary>
/// Converts between the numbers of the simulation and those of the engine: authored and scene data one way, displayed
/// positions and rotations the other. Methods ending in XZ use the ground plane.
/// </summary>
public static class LMathExtension
{
    /// <summary>
    /// Digits past the fourth are dropped toward zero: 1.23456 becomes 1.2345, and -1.23456 becomes
    /// -1.2345.
    /// </summary>
    public static LFloat ToLFloat(this float v) => LMath.ToLFloat(v);

    /// <summary>
    /// Takes a whole number, not a raw value: 3 becomes 3.0.
    /// </summary>
    public static LFloat ToLFloat(this int v) => LMath.ToLFloat(v);

    public static LFloat ToLFloat(this long v) => LMath.ToLFloat(v);

    public static LFloat Abs(this LFloat v) => LMath.Abs(v);

    // Whole-number vectors of the simulation.
    public static LVector2 ToLVector2(this LVector2Int v) => new(v.x, v.y);

    public static LVector3 ToLVector3(this LVector3Int v) => new(v.x, v.y, v.z);

    public static LVector2Int ToLVector2Int(this LVector2 v) => new(v.x.ToInt(), v.y.ToInt());

    public static LVector3Int ToLVector3Int(this LVector3 v) => new(v.x.ToInt(), v.y.ToInt(), v.z.ToInt());

    public static LVector2Int Floor(this LVector2 v) => new(v.x.Floor(), v.y.Floor());

    public static LVector3Int Floor(this LVector3 v) => new(v.x.Floor(), v.y.Floor(), v.z.Floor());

    // Directions on the ground plane.
    public static LVector2 RightVec(this LVector2 v) => new(v.y, -v.x);

    /// <summary>
    /// Swaps the components and flips one sign, which is a quarter turn without rounding: (0, 1)
    /// becomes (-1, 0).
    /// </summary>
    public static LVector2 LeftVec(this LVector2 v) => new(-v.y, v.x);

    public static LVector2 BackVec(this LVector2 v) => -v;

    /// <summary>The direction that a vector faces, in degrees.</summary>
    public static LFloat ToDeg(this LVector2 v) => CTransform2D.ToDeg(v);

    // Between the plane and space.
    public static LVector3 ToLVector3(this LVector2 v) => new(v.x, 0, v.y);

    /// <summary>
    /// Lays v.y along z although the name lacks the XZ ending; y is the height in whole units.
    /// </summary>
    public static LVector3 ToLVector3(this LVector2 v, int y) => new(v.x, y, v.y);

    public static LVector3 ToLVector3XZ(this LVector2 v, LFloat y) => new(v.x, y, v.y);

    public static LVector2 ToLVector2XZ(this LVector3 v) => new(v.x, v.z);

    // From the engine.
    public static LVector2 ToLVector2(this Vector2Int v) => new(v.x, v.y);

    public static LVector3 ToLVector3(this Vector3Int v) => new(v.x, v.y, v.z);

    public static LVector2Int ToLVector2Int(this Vector2Int v) => new(v.x, v.y);

    public static LVector3Int ToLVector3Int(this Vector3Int v) => new(v.x, v.y, v.z);

    public static LVector2 ToLVector2(this Vector2 v) => new(v.x, v.y);

    public static LVector3 ToLVector3(this Vector3 v) => new(v.x, v.y, v.z);

    public static LVector2 ToLVector2XZ(this Vector3 v) => new(v.x, v.z);

    /// <summary>
    /// Each component is cut separately and the length is not restored, so the result can be
    /// slightly shorter than one.
    /// </summary>
    public static LQuaternion ToLQuaternion(this Quaternion q) => new(q.x, q.y, q.z, q.w);

    // To the engine.
    public static Vector2Int ToVector2Int(this LVector2Int v) => new(v.x, v.y);

    public static Vector3Int ToVector3Int(this LVector3Int v) => new(v.x, v.y, v.z);

    public static Vector2 ToVector2(this LVector2 v) => new(v.x.ToFloat(), v.y.ToFloat());

    /// <summary>
    /// Keeps v.y as the height and sets z to 0, whereas ToLVector3 lays the same vector on the
    /// ground.
    /// </summary>
    public static Vector3 ToVector3(this LVector2 v) => new(v.x.ToFloat(), v.y.ToFloat(), 0f);

    public static Vector3 ToVector3XZ(this LVector2 v) => new(v.x.ToFloat(), 0f, v.y.ToFloat());

    public static Vector3 ToVector3XZ(this LVector2 v, LFloat y) => new(v.x.ToFloat(), y.ToFloat(), v.y.ToFloat());

    public static Vector3 ToVector3(this LVector3 v) => new(v.x.ToFloat(), v.y.ToFloat(), v.z.ToFloat());

    public static Quaternion ToQuaternion(this LQuaternion q) =>
        new(q.x.ToFloat(), q.y.ToFloat(), q.z.ToFloat(), q.w.ToFloat());

    public static Rect ToRect(this LRect r) => new(r.position.ToVector2(), r.size.ToVector2());
}
