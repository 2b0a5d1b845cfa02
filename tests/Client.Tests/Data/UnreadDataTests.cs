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
    private IEnumerable<MemberInfo> Data()
    {
        Assembly client = typeof(ClientStart).Assembly;
        var known = new HashSet<Type>();
        var open = new Stack<Type>(
            client.GetTypes().Where(static type => type.IsSubclassOf(typeof(EngineObject)) && !type.IsGenericType)
        );
        while (open.TryPop(out Type? type))
        {
            if (type.IsEnum || type.Assembly != client || !known.Add(type))
                continue;
            foreach (MemberInfo member in DataMembers.Of(type))
            {
                yield return member;
                if (IsRead(member))
                    open.Push(RecordOf(member));
            }
        }
    }

    private static Type RecordOf(MemberInfo member)
    {
        Type type = (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;
        return type.GetElementType() ?? (type.IsGenericType ? type.GetGenericArguments()[0] : type);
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
            from member in Data().Concat(Columns()).DistinctBy(KeyOf)
            where member.DeclaringType!.Assembly == typeof(ClientStart).Assembly
            let name = $"{member.DeclaringType!.Name}.{member.Name}"
            let isRead = IsRead(member) || readByScripts.Contains(name)
            where isRead == member.IsDefined(typeof(UnreadAttribute))
            select $"{name} {(isRead ? "is read" : "has no reader")}";
        Assert.Empty(wrong);
    }
}
