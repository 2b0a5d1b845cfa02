/*
 * Creates a name tag in the HUD for an object, lets it follow an anchor, and changes its texts
 * until it is removed. A tag must be added before its texts can be set, since the static setters
 * only look up existing ones. The table is static and so shared by all instances of the component.
 */
using Engine;

/// <summary>Name tags of objects, stored by the objects' names. Their texts may be localisation keys.</summary>
public class HudFloatingText : Component
{
    /// <summary>
    /// A label is null if the prefab has no such descendant; the setters then change nothing.
    /// </summary>
    private readonly record struct Tag(SceneObject Instance, Label? CharacterName, Label? GuildInfo);

    /// <summary>
    /// Objects with the same name share an entry, and renaming an object cuts it off from its tag.
    /// </summary>
    private static readonly Dictionary<string, Tag> floatingTexts = [];

    public SceneObject? floatingTextPrefab;

    /// <summary>
    /// Subscribes once for the whole class. Clearing only forgets the tags, without destroying
    /// them.
    /// </summary>
    static HudFloatingText() => World.Changed += floatingTexts.Clear;

    public static void SetFloatingName(SceneObject? source, string text)
    {
        if (Find(source) is { } tag)
            tag.CharacterName?.Key = text;
        else
            Log.Info($"not found instance:{source}");
    }

    public static void SetFloatingTextGuildInfo(SceneObject? source, string text) =>
        Find(source)?.GuildInfo?.Key = text;

    public void OnAddFloatingText(SceneObject source, Transform? anchor)
    {
        // An object keeps its first living tag. If that was destroyed, Find returns null and the
        // entry is overwritten below.
        if (
            !floatingTextPrefab.IsAlive()
            || !anchor.IsAlive()
            || World.Ui.HudRoot is not { } root
            || Find(source) != null
        )
            return;
        SceneObject tag = World.Ui.AddChild(root, floatingTextPrefab);
        tag.AddComponent<UIFollowTarget>().target = anchor;
        floatingTexts[source.Name] = new(
            tag,
            tag.FindDescendant("CharacterName")?.GetComponent<Label>(),
            tag.FindDescendant("GuildInfo")?.GetComponent<Label>()
        );
    }

    public void OnRemoveFloatingText(SceneObject source)
    {
        // Removing the entry as well lets the same name get a new tag later; an unknown name is
        // ignored.
        if (floatingTexts.Remove(source.Name, out Tag tag))
            tag.Instance.Destroy();
    }

    protected override void OnStart()
    {
        if (World.Ui.HudRoot == null)
            Destroy();
    }

    /// <summary>Ignores tags that were destroyed with their scene.</summary>
    private static Tag? Find(SceneObject? source) =>
        source.IsAlive() && floatingTexts.TryGetValue(source.Name, out Tag tag) && tag.Instance.IsAlive() ? tag : null;
}
