/*
 * Turns single values into 32-bit hashes that depend on nothing but the value. Small integers and
 * booleans give themselves, strings a polynomial over their characters, and fixed-point numbers
 * and vectors go through PrimerLUT by their raw components.
 */
using Lockstep.Math;

namespace Lockstep.Util;

/// <summary>Hashes that are the same on every client. None of them uses <c>idx</c>.</summary>
public static class HashCodeExtension
{
    public static int GetHash(this byte val, ref int idx) => val;

    public static int GetHash(this sbyte val, ref int idx) => val;

    public static int GetHash(this short val, ref int idx) => val;

    public static int GetHash(this ushort val, ref int idx) => val;

    public static int GetHash(this int val, ref int idx) => val;

    public static int GetHash(this uint val, ref int idx) => (int)val;

    /// <summary>
    /// Keeps the low 32 bits only: 4294967297 and 1 both give 1.
    /// </summary>
    public static int GetHash(this long val, ref int idx) => (int)val;

    public static int GetHash(this ulong val, ref int idx) => (int)val;

    public static int GetHash(this bool val, ref int idx) => val ? 1 : 0;

    // The hash codes that .NET gives strings differ between processes.
    public static int GetHash(this string? val, ref int idx) => (val ?? "").Aggregate(0, (hash, c) => hash * 31 + c);

    public static int GetHash(this LFloat val, ref int idx) => PrimerLUT.GetPrimer(val._val);

    /// <summary>
    /// The weight makes the order of the components count, so that swapping x and y as a rule gives
    /// another hash.
    /// </summary>
    public static int GetHash(this LVector2 val, ref int idx) =>
        PrimerLUT.GetPrimer(val._x) + PrimerLUT.GetPrimer(val._y) * 17;

    public static int GetHash(this LVector3 val, ref int idx) =>
        PrimerLUT.GetPrimer(val._x) + PrimerLUT.GetPrimer(val._y) * 31 + PrimerLUT.GetPrimer(val._z) * 37;
}
