using Engine;

/// <summary>The backdrop of a panel; a click on it closes the panel.</summary>
public class UICloseMask : Component
{
    public UIType uiType { get; private set; } = UIType.SecondaryUI;

    public int depth = -1;

    /// <summary>What is hidden; the backdrop's own object where none is given.</summary>
    public SceneObject? closeTarget;

    /// <summary>Another object whose click closes.</summary>
    public SceneObject? closeOnButton;
    public bool closeOnClick = true;
    public bool soundEnabled = true;
    public bool colorEnabled = true;

    /// <summary>For so many seconds the panel can't be closed.</summary>
    public float validationDelay;

    /// <summary>Takes the place of closing.</summary>
    [NotData]
    public Action? onClose { get; set; }

    public string uiName => UtilEx.RemoveClonePostfix((closeTarget.OrNone() ?? SceneObject).Name);

    public void Close() { }
}
