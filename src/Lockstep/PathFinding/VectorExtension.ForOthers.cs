using Lockstep.Math;

namespace Lockstep.PathFinding;

// For the code of other rooms, which may write vector arithmetic as calls. None changes its arguments.
public static partial class VectorExtension
{
    /// <summary>The vector of these components, whatever <paramref name="v"/> is.</summary>
    public static LVector3 set(this LVector3 v, LFloat x, LFloat y, LFloat z) => new(x, y, z);

    /// <summary>The vector <paramref name="w"/>, whatever <paramref name="v"/> is.</summary>
    public static LVector3 set(this LVector3 v, LVector3 w) => w;

    public static LVector3 Add(this LVector3 v, LVector3 w) => v + w;

    public static LVector3 sub(this LVector3 v, LVector3 w) => v - w;

    /// <summary>Keeps only 32 bits of each component, as the operator does.</summary>
    public static LVector3 scl(this LVector3 v, LFloat s) => v * s;

    public static LFloat dot(this LVector3 v, LVector3 w) => LVector3.Dot(v, w);

    public static LFloat dot(this LVector3 v, LFloat x, LFloat y, LFloat z) => LVector3.Dot(v, new(x, y, z));

    public static LVector3 cross(this LVector3 v, LFloat x, LFloat y, LFloat z) => v.cross(new(x, y, z));

    /// <summary>The vector with length one; zero stays zero.</summary>
    public static LVector3 nor(this LVector3 v) => v.normalized;

    public static LFloat len(this LVector3 v) => v.magnitude;

    public static T get<T>(this IList<T> list, int index) => list[index];

    public static TValue get<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) => dictionary[key];
}
