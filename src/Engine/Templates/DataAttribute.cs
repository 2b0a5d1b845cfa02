namespace Engine;

/// <summary>
/// Makes data of what isn't data by itself: a private field, or a plain class whose values stand inside their owner's.
/// Data is what templates set, what copies take over and what pools restore.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field | AttributeTargets.Property, Inherited = false)]
public sealed class DataAttribute : Attribute;

/// <summary>Takes a public field or property out of the data: a view of other members, or state of the moment.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotDataAttribute : Attribute;

/// <summary>Data that files and tables may set, and that nothing reads. Developers' builds say where it is set.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class UnreadAttribute : Attribute;

/// <summary>
/// For a struct that holds fixed-point numbers as whole ones: a plain number in a file is multiplied by this before it
/// goes into a field.
/// </summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class FixedPointAttribute(int one) : Attribute
{
    public int One { get; } = one;
}
