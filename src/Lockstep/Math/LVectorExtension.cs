using Engine;

namespace Lockstep.Math;

/// <summary>Converts whole arrays between the simulation's vectors and the engine's.</summary>
public static class LVectorExtension
{
    public static Vector3[] ToVecArray(this LVector3[] lVecs) => Array.ConvertAll(lVecs, v => v.ToVector3());

    public static LVector3[] ToLVecArray(this Vector3[] lVecs) => Array.ConvertAll(lVecs, v => v.ToLVector3());
}
