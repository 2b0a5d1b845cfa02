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

    /// <summary>
    /// Takes the nearest number of the simulation, as scene data does: 0.57 and 1 - 0.9 are a little less than they seem,
    /// so cutting off the rest would lose a ten-thousandth.
    /// </summary>
    private static LFloat ReadNumber(double number) =>
        LFloat.FromRaw((long)System.Math.Round(number * LFloat.Precision));
}
