using System.Diagnostics.CodeAnalysis;
using Engine;
using KvPackSystem;

/// <summary>
/// Lays a backdrop behind a panel, which keeps touches from what is below; a click on it closes the panel. Scripts may change
/// everything about it at any time.
/// </summary>
public partial class UICloseMask : Component
{
    /// <summary>Touches go through what is quite clear.</summary>
    private const float MinAlpha = 0.004f;

    private Sprite? backdrop;
    private bool started;
    private float shownAt;
    private bool closeByClick;

    public UIType uiType { get; private set; } = UIType.SecondaryUI;

    /// <summary>The backdrop's, among the panel's widgets.</summary>
    public int depth
    {
        get;
        set
        {
            field = value;
            backdrop.OrNone()?.Depth = value;
        }
    } = -1;

    /// <summary>What is hidden; the backdrop's own object where none is given.</summary>
    [AllowNull]
    public SceneObject closeTarget
    {
        get => field.OrNone() ?? SceneObject;
        set;
    }

    /// <summary>Another object whose click closes.</summary>
    public SceneObject? closeOnButton
    {
        get;
        set
        {
            if (backdrop != null)
                ListenTo(field, value);
            field = value;
        }
    }
    public bool closeOnClick = true;
    public bool soundEnabled = true;

    /// <summary>Gives the backdrop the colour of its kind, and makes the characters behind the panel dark.</summary>
    public bool colorEnabled
    {
        get;
        set
        {
            field = value;
            backdrop.OrNone()?.Color = FindColor();
            // Later changes count from the next showing on.
            if (IsRunning && !started)
                Darken(value);
        }
    } = true;

    /// <summary>For so many seconds the panel can't be closed.</summary>
    public float validationDelay;

    /// <summary>Takes the place of closing.</summary>
    [NotData]
    public Action? onClose { get; set; }

    public string uiName => SceneObjects.RemoveClonePostfix(closeTarget.Name);

    private static UIGlobalSettings.UIOptions.CloseMaskOptions Looks => UIGlobalSettings.Looks.closeMask;

    /// <summary>Closes the panel in its way: the scripts close panels of their own, all others are just hidden.</summary>
    public void Close()
    {
        // Real time, since a panel can be open while the game stands still.
        if (World.Clock.RealTime < shownAt + validationDelay)
            return;
        if (onClose != null)
            onClose();
        else if (uiType == UIType.UI)
            LuaFunctionHelper.CloseUI?.Invoke(uiName);
        else
            closeTarget.SetActive(false);
    }

    protected override void OnCreated()
    {
        uiType = GetComponent<UiRoot>() != null ? UIType.UI : UIType.SecondaryUI;
        MakeBackdrop();
        ListenTo(null, closeOnButton);
    }

    protected override void OnEnabled()
    {
        shownAt = World.Clock.RealTime;
        closeByClick = false;
        Darken(colorEnabled);
        if (started)
            PlayOpening();
    }

    /// <summary>By now the scripts have said whether it shall sound.</summary>
    protected override void OnStart()
    {
        started = true;
        PlayOpening();
    }

    protected override void OnDisabled()
    {
        Darken(false);
        if (closeByClick)
            PlayClosing();
    }

    protected override void OnDestroyed() => closeOnButton = null;

    private void MakeBackdrop()
    {
        SceneObject item = World.Ui.AddChild(SceneObject, Looks.name);
        backdrop = item.AddComponent<Sprite>();
        backdrop.Depth = depth;
        backdrop.Color = FindColor();
        backdrop.SetSize(World.Screen.Width * 2, World.Screen.Height * 2);
        if (World.Ui.FindUiCamera(item.Layer) is { Kind: UiEventKind.World })
            item.AddComponent<BoxCollider>().Size = new(backdrop.Width, backdrop.Height, 1f);
        else
            item.AddComponent<TouchArea>();
        EventListener.Of(item).OnClick = _ =>
        {
            if (closeOnClick)
                CloseByClick();
        };
        ResourceManager.Instance.LoadAtlas(Looks.atlas, ShowPicture)?.Retain(backdrop);
    }

    private void ShowPicture(SceneObject? atlas)
    {
        if (!backdrop.IsAlive() || atlas.OrNone()?.GetComponent<Atlas>() is not { } pictures)
            return;
        backdrop.Atlas = pictures;
        backdrop.SpriteName = Looks.sprite;
    }

    private Color FindColor()
    {
        Color color =
            !colorEnabled ? Looks.defaultColor
            : uiType == UIType.UI ? Looks.colorForUI
            : Looks.colorForSecondaryUI;
        return color.WithAlpha(MathF.Max(color.a, MinAlpha));
    }

    private void ListenTo(SceneObject? before, SceneObject? now)
    {
        before.OrNone()?.GetComponent<EventListener>()?.OnClick -= OnButtonClicked;
        if (now.IsAlive())
            EventListener.Of(now).OnClick += OnButtonClicked;
    }

    private void OnButtonClicked(SceneObject button) => CloseByClick();

    private void CloseByClick()
    {
        closeByClick = true;
        Close();
    }
}
