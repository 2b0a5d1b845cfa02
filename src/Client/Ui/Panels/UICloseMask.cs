using System.Diagnostics.CodeAnalysis;
using Engine;
using KvPackSystem;

/// <summary>
/// Adds a backdrop behind a panel: it blocks touches on what is below, and a click on it closes the panel. Scripts may
/// change all properties at any time.
/// </summary>
public partial class UICloseMask : Component
{
    /// <summary>Fully transparent widgets get no touches.</summary>
    private const float MinAlpha = 0.004f;

    private Sprite? backdrop;
    private bool started;
    private float shownAt;
    private bool closeByClick;

    public UIType uiType { get; private set; } = UIType.SecondaryUI;

    /// <summary>The depth of the backdrop among the panel's widgets.</summary>
    public int depth
    {
        get;
        set
        {
            field = value;
            backdrop.OrNone()?.Depth = value;
        }
    } = -1;

    /// <summary>The object that closing hides; by default the one with this component.</summary>
    [AllowNull]
    public SceneObject closeTarget
    {
        get => field.OrNone() ?? SceneObject;
        set;
    }

    /// <summary>Another object that closes the panel when it is clicked.</summary>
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

    /// <summary>Gives the backdrop the colour of its kind of panel, and darkens the characters behind it.</summary>
    public bool colorEnabled
    {
        get;
        set
        {
            field = value;
            backdrop.OrNone()?.Color = FindColor();
            // Later changes only affect the characters when the panel is next shown.
            if (IsRunning && !started)
                Darken(value);
        }
    } = true;

    /// <summary>Seconds after opening during which the panel can't be closed.</summary>
    public float validationDelay;

    /// <summary>Called in place of closing the panel.</summary>
    [NotData]
    public Action? onClose { get; set; }

    public string uiName => SceneObjects.RemoveClonePostfix(closeTarget.Name);

    private static UIGlobalSettings.UIOptions.CloseMaskOptions Looks => UIGlobalSettings.Looks.closeMask;

    /// <summary>Scripts close panels of the type <see cref="UIType.UI"/>; others are just hidden.</summary>
    public void Close()
    {
        // Real time, since a panel can be open while the game stands still.
        if (World.Clock.RealTime < shownAt + validationDelay)
            return;
        if (onClose != null)
            Guard.Tell(onClose);
        else if (uiType == UIType.UI)
            Guard.Tell(LuaFunctionHelper.CloseUI, uiName, static (close, name) => close(name));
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

    /// <summary>Scripts have had time to set <see cref="soundEnabled"/> by now.</summary>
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
        Cover(backdrop);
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

    /// <summary>
    /// Makes the backdrop twice as wide and high as the screen, even after the window's next change, so that it still
    /// covers the screen while its panel moves.
    /// </summary>
    private void Cover(Sprite backdrop)
    {
        if (SceneObject.GetComponentInParent<UiRoot>()?.GetComponent<Panel>() is not { } screen)
        {
            backdrop.SetSize(World.Screen.Width * 2, World.Screen.Height * 2);
            return;
        }
        backdrop.Anchors.Target = screen.SceneObject;
        backdrop.Anchors.Left.Relative = backdrop.Anchors.Bottom.Relative = -0.5f;
        backdrop.Anchors.Right.Relative = backdrop.Anchors.Top.Relative = 1.5f;
        backdrop.UpdateAnchors();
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
