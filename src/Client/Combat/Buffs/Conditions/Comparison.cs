namespace StatusEffectNameSpace;

/// <summary>
/// Compares values as a CompareType says. Each kind of condition has an enumeration of that name, all with the same
/// members.
/// </summary>
internal static class Comparison
{
    /// <summary>False for an unknown type.</summary>
    public static bool Holds<T>(T left, int compareType, T right)
        where T : IComparable<T>
    {
        int order = left.CompareTo(right);
        return compareType switch
        {
            0 => order == 0,
            1 => order < 0,
            2 => order <= 0,
            3 => order > 0,
            4 => order >= 0,
            _ => false,
        };
    }
}
