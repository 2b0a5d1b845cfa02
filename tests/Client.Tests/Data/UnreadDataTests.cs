using System.Reflection;
using System.Reflection.Emit;
using Engine;

/// <summary>Whatever a file or table may set has an effect, or says that it has none.</summary>
public class UnreadDataTests
{
    /// <summary>What only takes over values reads nothing.</summary>
    private static readonly string[] copying = ["From", "Parse", "CopyFrom", "Clone", ".ctor"];

    private static readonly string[] readByScripts =
    [
        "ItemData.name",
        "LobbyBuilding.buildingNameLocalizeKey",
        "NpcData.name",
    ];

    private static readonly string[] game = ["Engine", "Lockstep", "Client", "Demos"];

    private readonly HashSet<(Module, int)> read = [];

    public UnreadDataTests()
    {
        foreach (MethodBase method in game.SelectMany(static name => Instructions.MethodsOf(Assembly.Load(name))))
            Note(method, [.. Instructions.Of(method)]);
    }

    private static (Module, int) KeyOf(MemberInfo member) => (member.Module, member.MetadataToken);

    private void Note(MethodBase method, (OpCode Code, MemberInfo? Member)[] instructions)
    {
        for (int i = 0; i < instructions.Length; i++)
        {
            if (instructions[i] is not (var code, { } member) || code == OpCodes.Stfld)
                continue;
            bool isCopied =
                method.DeclaringType == member.DeclaringType && copying.Contains(method.Name)
                || instructions.ElementAtOrDefault(i + 1) is (var next, { } target)
                    && next == OpCodes.Stfld
                    && KeyOf(target) == KeyOf(member);
            if (!isCopied)
                read.Add(KeyOf(member));
        }
    }

    private bool IsRead(MemberInfo member) =>
        member is PropertyInfo property
            ? read.Contains(KeyOf(property.GetMethod!))
                || property.DeclaringType!.GetField(
                    $"<{property.Name}>k__BackingField",
                    BindingFlags.Instance | BindingFlags.NonPublic
                )
                    is not { } storage // Its setter does something.
            : read.Contains(KeyOf(member));

    /// <summary>The data of components and assets, and of the records inside.</summary>
    private IEnumerable<MemberInfo> DataMembers()
    {
        var known = new HashSet<DataType>();
        var open = new Stack<DataType>(
            typeof(ClientStart)
                .Assembly.GetTypes()
                .Where(static type => type.IsSubclassOf(typeof(EngineObject)) && !type.ContainsGenericParameters)
                .Select(DataType.Of)
        );
        while (open.TryPop(out DataType? type))
        {
            if (!known.Add(type))
                continue;
            if (type.Element != null)
                open.Push(type.Element);
            if (type.Type.IsEnum || type.Type.Assembly != typeof(ClientStart).Assembly)
                continue;
            foreach (DataMember member in type.Members)
            {
                yield return member.Member;
                if (IsRead(member.Member))
                    open.Push(member.Type);
            }
        }
    }

    private static IEnumerable<MemberInfo> Columns() =>
        typeof(ClientStart)
            .Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(IDataRow)) || type.IsAssignableTo(typeof(IListItem)))
            .SelectMany(static type => type.GetFields(BindingFlags.Instance | BindingFlags.Public));

    [Fact]
    public void Has_a_reader_or_says_that_it_has_none()
    {
        IEnumerable<string> wrong =
            from member in DataMembers().Concat(Columns()).DistinctBy(KeyOf)
            where member.DeclaringType!.Assembly == typeof(ClientStart).Assembly
            let name = $"{member.DeclaringType!.Name}.{member.Name}"
            let isRead = IsRead(member) || readByScripts.Contains(name)
            where isRead == member.IsDefined(typeof(UnreadAttribute))
            select $"{name} {(isRead ? "is read" : "has no reader")}";
        Assert.Empty(wrong);
    }
}
