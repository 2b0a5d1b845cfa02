using System.Reflection;

namespace Engine;

/// <summary>Lists which members of a class are data.</summary>
public static class DataMembers
{
    /// <summary>The fields and properties that files set, those of base classes first.</summary>
    public static IEnumerable<MemberInfo> Of(Type type) =>
        DataType.Of(type).Members.Select(static member => member.Member);
}
