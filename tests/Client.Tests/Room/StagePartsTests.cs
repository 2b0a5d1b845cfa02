/*
 * Writes the list of stage components from the code itself and compares it with the stored page.
 * Reflection finds the types and their public fields, CodeSummaries supplies the texts, and a
 * fresh instance of each component shows the default values. AddShared, AddKinds and AddRows all
 * append to the same StringBuilder, so the order of the calls is the order of the page.
 * WrittenPage.Check comes last; it replaces an outdated page and fails, so that the next run
 * passes.
 */
using System.Reflection;
using System.Text;
using Engine;
using EventHandler;
using Lockstep.Math;

/// <summary>Keeps docs/stage-parts.md, the list of the components for stages, in line with the code.</summary>
public class StagePartsTests : WorldTest
{
    private const string Introduction = """
        # What a stage is made of

        Components for the objects of a scene; [content.md](content.md) tells how scenes are written, and `content/scene/trials/Trials.scene.json`
        uses most of them. A value without a default here begins at 0, false or empty, and a choice with its first word. This list
        comes from the summaries in the code: change it there, then run the test `StageParts`, which writes it anew.

        """;

    private readonly CodeSummaries summaries = new(Sources.PathOf("src/Client/Room"));
    private readonly StringBuilder text = new(Introduction);

    [Fact]
    public void The_list_says_what_the_code_says()
    {
        AddShared("Behaviours", typeof(RoomBehavior), typeof(RoomBehaviorRepeatable));
        // RoomBehaviorRepeatable is named as shared because its fields were listed just above.
        // Without that, the rows of its subclasses would repeat them if it is abstract.
        AddKinds(typeof(RoomBehavior), typeof(RoomBehaviorRepeatable));
        AddShared("Conditions of behaviours", typeof(RoomBehaviorCondition));
        AddKinds(typeof(RoomBehaviorCondition));
        AddShared("Places", typeof(InteractiveObject));
        // These types have no common family to search for, so they are named one by one and keep
        // this order.
        AddRows([
            typeof(RoomPlayerPlacer),
            typeof(RoomCommandHandler),
            typeof(Gate),
            typeof(TransferPlatform),
            typeof(CloakGrass),
            typeof(EventTrigger),
            typeof(SurviveMode),
            typeof(RoomCamera),
            typeof(RoomWinCamera),
            typeof(MoveLine),
        ]);
        AddShared(
            "Events of the picture",
            typeof(EventHandlerManager),
            typeof(EventHandlerHandler),
            typeof(EventHandlerHandlerEx)
        );
        AddShared("Conditions of events", typeof(BaseCondition));
        AddKinds(typeof(BaseCondition));
        AddShared("Actions of events", typeof(BaseAction));
        AddKinds(typeof(BaseAction));

        WrittenPage.Check("docs/stage-parts.md", text.ToString());
    }

    /// <summary>Adds a section about base classes, with their fields.</summary>
    private void AddShared(string title, params Type[] types)
    {
        text.Append($"\n## {title}\n\n");
        foreach (Type type in types)
        {
            text.Append($"`{type.Name}`: {summaries.Of(type)}\n\n");
            // With the direct base class as the limit, only the fields that the type declares
            // itself are listed. RoomBehaviorRepeatable therefore doesn't repeat those of
            // RoomBehavior.
            string[] data = [.. DataOf(type, type.BaseType!).Select(field => $"- {Describe(field, type)}\n")];
            // The list needs an empty line after it, but a type without fields must not leave a
            // second one.
            text.AppendJoin("", data).Append(data.Length > 0 ? "\n" : "");
        }
    }

    /// <summary>
    /// Reflection promises no order of types, so they are sorted by name, and ordinally, so that
    /// the language of the machine doesn't change the page.
    /// </summary>
    private void AddKinds(Type family, params Type[] shared) =>
        AddRows(
            [
                .. family
                    .Assembly.GetTypes()
                    .Where(type => IsKind(type, family))
                    .OrderBy(static type => type.Name, StringComparer.Ordinal),
            ],
            [family, .. shared]
        );

    private void AddRows(Type[] types, params Type[] shared)
    {
        text.Append("| component | | its data |\n| --- | --- | --- |\n");
        foreach (Type type in types)
        {
            // Climbs over abstract classes that the page doesn't describe, so that their fields
            // appear in this row. It stops at a shared class, at Component or at a class that
            // isn't abstract. For example, with A : B : RoomBehavior and an abstract B, the row of
            // A shows the fields of B and A, but not those of RoomBehavior.
            Type basis = type.BaseType!;
            while (basis.IsAbstract && basis != typeof(Component) && !shared.Contains(basis))
                basis = basis.BaseType!;
            string data = string.Join("<br>", DataOf(type, basis).Select(field => Describe(field, type)));
            text.Append($"| `{type.Name}` | {summaries.Of(type)} | {data} |\n");
        }
    }

    /// <summary>
    /// Collects the fields from below basis down to type, those of the base classes first.
    /// DeclaredOnly keeps inherited fields from being listed again at each level. Delegates and
    /// fields marked with UnreadAttribute are left out. basis must be type itself or one of its
    /// ancestors, or the recursion runs past object into null.
    /// </summary>
    private static IEnumerable<FieldInfo> DataOf(Type type, Type basis) =>
        type == basis
            ? []
            : DataOf(type.BaseType!, basis)
                .Concat(
                    type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
                        .Where(static field =>
                            !field.FieldType.IsAssignableTo(typeof(Delegate))
                            && !field.IsDefined(typeof(UnreadAttribute))
                        )
                );

    /// <summary>
    /// IsSubclassOf is false for the family itself, so a base class never becomes a row of its own
    /// table.
    /// </summary>
    private static bool IsKind(Type type, Type family) => type.IsSubclassOf(family) && !type.IsAbstract;

    private string Describe(FieldInfo field, Type type)
    {
        string values = field.FieldType.IsEnum ? $" ({string.Join(", ", Enum.GetNames(field.FieldType))})" : "";
        string summary = summaries.Of(field);
        // A default value can only be read from an instance, and an abstract class has none. Its
        // first concrete subclass stands in; First throws if there is no such subclass.
        Type kind = type.IsAbstract ? type.Assembly.GetTypes().First(each => IsKind(each, type)) : type;
        // An enum shows its names instead of a default, since the introduction says that a choice
        // begins with its first word. Other fields are read from a new instance, so the type needs
        // a constructor without parameters.
        string start = field.FieldType.IsEnum ? "" : Begin(field.GetValue(Activator.CreateInstance(kind)));
        return $"`{field.Name}`{start}{values}{(summary == "" ? "" : ": " + summary)}";
    }

    /// <summary>A field's default value, unless it is 0, false or empty.</summary>
    private static string Begin(object? value) =>
        value switch
        {
            true => " = true",
            float and not 0f or int and not 0 => $" = {value}",
            LFloat number when number != LFloat.zero => $" = {number.ToFloat()}",
            string { Length: > 0 } word => $" = \"{word}\"",
            _ => "",
        };
}
