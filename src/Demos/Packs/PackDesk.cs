using Engine;
using KvPackSystem;

/// <summary>
/// A panel that lists the files of the packs which are loaded now. Its button brings the next figure; that holds its file, and
/// the file of the one before goes after a few seconds.
/// </summary>
public sealed class PackDesk : Component
{
    private const float Interval = 0.25f;

    /// <summary>The characters that take turns.</summary>
    public string[] figures = [];
    public Label? files;
    public Button? next;

    /// <summary>The name of the object that panels hang on, and of the one that carries the figure.</summary>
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
