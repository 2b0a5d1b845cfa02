// Marks on classes and fields for authoring tools. The game itself looks at none of them.

namespace Vantrel
{
    /// <summary>Tools don't offer the class as a state.</summary>
    public sealed class ExcludeFromStatesList : Attribute;

    /// <summary>Tools don't offer the class as a sub-trigger.</summary>
    public sealed class ExcludeFromSubTriggersList : Attribute;

    /// <summary>Tools don't offer the class as a trigger.</summary>
    public sealed class ExcludeFromTriggersList : Attribute;
}

/// <summary>Tools that copy components take it along.</summary>
public sealed class CopyComponentAttribute : Attribute;

/// <summary>Tools that copy components leave it out.</summary>
public sealed class IgnoreCopyComponentAttribute : Attribute;
