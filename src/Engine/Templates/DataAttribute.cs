namespace Engine;

/// <summary>
/// Marks a private field as data, or a plain class as a record whose values are stored within its owner. Data is what
/// templates set, copies take over and pools restore.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property, Inherited = false)]
public sealed class DataAttribute : Attribute;

/// <summary>Excludes a public field or property that is computed from others or temporary.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotDataAttribute : Attribute;

/// <summary>Marks data that files may set but no code reads. Developers' builds log where it is set.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UnreadAttribute : Attribute
{
    /// <summary>Code reads it, but only for overrides that nothing has yet.</summary>
    public bool IsForOverrides { get; init; }
}

/// <summary>
/// Marks a struct that stores a fixed-point number as an integer. A plain number in a file is multiplied by this factor
/// before it is stored.
/// </summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class FixedPointAttribute(int one) : Attribute
{
    public int One { get; } = one;
}
