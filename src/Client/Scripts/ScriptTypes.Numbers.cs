using Engine;
using Lockstep.Math;

public static partial class ScriptTypes
{
    private static Type[] Numbers =>
        [
            typeof(LFloat),
            typeof(LVector3),
            typeof(LQuaternion),
            typeof(Vector2),
            typeof(Matrix4x4),
            typeof(Vector3),
            typeof(Color),
            typeof(ulong),
            typeof(Space),
        ];
}
