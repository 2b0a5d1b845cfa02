/*
 * Finds data that authors can set but nothing uses, by examining the compiled code of the game.
 * The constructor goes through the instructions of all methods in the game's assemblies and
 * collects in "read" each member they refer to, except for writes and mere copies. Data and
 * Columns then list what templates, assets and tables can fill in, and the test compares the two.
 * Data itself consults "read", so the set must be complete before it is enumerated. Names that Lua
 * scripts ask for count as reading too, but only for types open to scripts.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Text.RegularExpressions;
using Engine;

/// <summary>All data that files and tables can set must be read by code or scripts, or be marked as [Unread].</summary>
public partial class UnreadDataTests
{
    /// <summary>Methods that only copy values. Copying doesn't count as reading.</summary>
    private static readonly string[] copying = ["From", "Parse", "CopyFrom", "Clone", ".ctor"];

    /// <summary>
    /// Assemblies whose code counts as a reader. They are loaded by name, so a member used only by
    /// some other assembly is reported as having no reader.
    /// </summary>
    private static readonly string[] game = ["Engine", "Lockstep", "Client", "Demos"];

    /// <summary>The member names that scripts read, such as "price" in <c>item.price</c>.</summary>
    private static readonly HashSet<string> askedByScripts =
    [
        .. Directory
            .EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "scripts"), "*.lua", SearchOption.AllDirectories)
            .SelectMany(static script => Question.Matches(File.ReadAllText(script)))
            .Select(static question => question.Groups[1].Value),
    ];

    private readonly HashSet<(Module, int)> read = [];

    public UnreadDataTests()
    {
        foreach (MethodBase method in game.SelectMany(static name => Instructions.MethodsOf(Assembly.Load(name))))
            Note(method, [.. Instructions.Of(method)]);
    }

    /// <summary>A name after a dot, unless a value is assigned to it.</summary>
    [GeneratedRegex(@"\.(\w+)\b(?!\s*=[^=])")]
    private static partial Regex Question { get; }

    /// <summary>
    /// A metadata token is unique only within its module, hence the pair. It also makes members
    /// equal that reflection returned through different subclasses.
    /// </summary>
    private static (Module, int) KeyOf(MemberInfo member) => (member.Module, member.MetadataToken);

    private void Note(MethodBase method, (OpCode Code, MemberInfo? Member)[] instructions)
    {
        for (int i = 0; i < instructions.Length; i++)
        {
            // Instructions that refer to no member are skipped, and so is stfld, which stores a
            // value. Whatever remains, such as loading a field or calling a getter, is a possible
            // read.
            if (instructions[i] is not (var code, { } member) || code == OpCodes.Stfld)
                continue;
            // There are two kinds of copy: one made in a method of the member's own type whose
            // name is in "copying", and a load followed at once by a store to the same field, as
            // in a.price = b.price. After the last instruction ElementAtOrDefault gives a pair
            // without a member, which doesn't match.
            bool isCopied =
                method.DeclaringType == member.DeclaringType && copying.Contains(method.Name)
                || instructions.ElementAtOrDefault(i + 1) is (var next, { } target)
                    && next == OpCodes.Stfld
                    && KeyOf(target) == KeyOf(member);
            if (!isCopied)
                read.Add(KeyOf(member));
        }
    }

    /// <summary>
    /// Code reads a property by calling its getter, so the getter's key is looked up; the property
    /// must have one. A property without an automatic backing field counts as read in any case.
    /// </summary>
    private bool IsRead(MemberInfo member) =>
        member is PropertyInfo property
            ? read.Contains(KeyOf(property.GetMethod!))
                || property.DeclaringType!.GetField(
                    $"<{property.Name}>k__BackingField",
                    BindingFlags.Instance | BindingFlags.NonPublic
                )
                    is not { } storage // A setter with code of its own uses the value.
            : read.Contains(KeyOf(member));

    /// <summary>
    /// Scripts are matched by name alone: ".price" in any script covers the price of every type
    /// that scripts can use.
    /// </summary>
    private static bool MayScriptsRead(MemberInfo member) =>
        ScriptTypes.Contains(member.DeclaringType!) && askedByScripts.Contains(member.Name);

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
            // "known" keeps a type that contains itself from being visited forever. Enums and
            // types of other assemblies, such as int, have no data to list here.
            if (type.IsEnum || type.Assembly != client || !known.Add(type))
                continue;
            foreach (MemberInfo member in DataMembers.Of(type))
            {
                yield return member;
                // Records inside a member that nobody reads aren't opened. The outer member is
                // reported once, without a further line for each value in it.
                if (IsRead(member))
                    open.Push(RecordOf(member));
            }
        }
    }

    /// <summary>
    /// Looks through containers to what they hold: both Price[] and List&lt;Price&gt; give Price.
    /// Of a generic type only the first argument is taken.
    /// </summary>
    private static Type RecordOf(MemberInfo member)
    {
        Type type = (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;
        return type.GetElementType() ?? (type.IsGenericType ? type.GetGenericArguments()[0] : type);
    }

    /// <summary>
    /// Properties without a setter are left out, since a table can't fill them.
    /// </summary>
    private static IEnumerable<MemberInfo> Columns() =>
        typeof(ClientStart)
            .Assembly.GetTypes()
            .Where(static type => type.IsAssignableTo(typeof(IDataRow)) || type.IsAssignableTo(typeof(IListItem)))
            .SelectMany(static type => type.GetMembers(BindingFlags.Instance | BindingFlags.Public))
            .Where(static member => member is FieldInfo or PropertyInfo { CanWrite: true });

    [Fact]
    public void Has_a_reader_or_says_that_it_has_none()
    {
        // A member can turn up several times, through subclasses or as both data and column, hence
        // DistinctBy. The check works both ways: a marked member must have no reader in code, and
        // an unmarked one needs a reader in code or in a script. A mark with IsForOverrides counts
        // as no mark here.
        string[] wrong =
        [
            .. from member in Data().Concat(Columns()).DistinctBy(KeyOf)
            where member.DeclaringType!.Assembly == typeof(ClientStart).Assembly
            let name = $"{member.DeclaringType!.Name}.{member.Name}"
            let mark = member.GetCustomAttribute<UnreadAttribute>()
            let isMarked = mark is { IsForOverrides: false }
            where isMarked ? IsRead(member) : !IsRead(member) && !MayScriptsRead(member)
            select isMarked
                ? $"{name} is read: it isn't [Unread]"
                : $"{name} has no reader: let the code or a script read it, or mark it [Unread]",
        ];
        Assert.True(wrong.Length == 0, string.Join(Environment.NewLine, wrong));
    }
}
