using Engine;
using KvPackSystem;

/// <summary>
/// A panel that lists the loaded packs. Its button shows the next figure, which keeps its pack loaded; the pack of the
/// previous one is unloaded after a few seconds.
/// </summary>
public sealed class PackDesk : Component
{
    private const float Interval = 0.25f;

    /// <summary>The names of the characters to show in turn.</summary>
    public string[] figures = [];
    public Label? files;
    public Button? next;

    /// <summary>The names of the panels' parent object, and of the figure's.</summary>
    public string home = "";
    public string stand = "";

    private SceneObject? figure;
    private int turn;

    protected override void OnCreated()
    {
        if (World.Find(home) is { } parent)
            Transform.AttachToParent(parent.Transform);
    }

    protected override void OnStart()
    {
        next!.Clicked = ShowNext;
        ShowNext();
        StartRepeating(ListFiles, Interval);
    }

    private void ShowNext() =>
        ResourceManager.Instance.LoadCharacter(
            figures[turn++ % figures.Length],
            (Resource resource) =>
            {
                ResourceManager.Instance.Unload(figure.OrNone(), force: true);
                figure = ResourceManager.Instance.CreateGameObject(resource);
                if (figure == null || World.Find(stand) is not { } place)
                    return;
                resource.Retain(figure);
                figure.Transform.AttachToParent(place.Transform);
            }
        );

    private void ListFiles() =>
        files!.Text = string.Join(
            '\n',
            World
                .FindFirst<ResourceLoader>()!
                .Records.Select(static file => (file.abName, State: StateOf(file)))
                .Order()
                .Select(file => $"{file.abName}  [B06A2C]{World.Localization.Get(file.State)}[-]")
        );

    private static string StateOf(ABFile file) =>
        !file.loadCompleted ? "PACKS_LOADING"
        : file.IsUnused() ? "PACKS_FREE"
        : "PACKS_HELD";
}
