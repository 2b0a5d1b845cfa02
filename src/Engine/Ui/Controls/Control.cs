namespace Engine;

/// <summary>
/// The base of controls for touch, mouse and keyboard. It shows its state (hovered, pressed, disabled) on a widget.
/// While it is disabled its object gets no input events.
/// </summary>
public abstract class Control : Component, IControl
{
    private bool isHovered;
    private bool isPressed;

    /// <summary>Shows the state; null for the widget on the same object.</summary>
    public Widget? StateWidget { get; set; }

    // Multiplied with the widget's own colour.
    public Color HoverColor { get; set; } = new(1.08f, 1.08f, 1.08f);
    public Color PressedColor { get; set; } = new(0.82f, 0.82f, 0.82f);
    public Color DisabledColor { get; set; } = new(0.55f, 0.55f, 0.6f, 0.7f);

    // Shown in place of the widget's own sprite; empty for the same one.
    public string HoverSprite { get; set; } = "";
    public string PressedSprite { get; set; } = "";
    public string DisabledSprite { get; set; } = "";

    public bool IsPressed => isPressed;

    protected internal override void OnCreated()
    {
        SceneObject.GetOrAddComponent<TouchArea>();
        ShowState();
    }

    protected internal override void OnEnabled()
    {
        isHovered = false;
        isPressed = false;
        ShowState();
    }

    protected internal override void OnDisabled() => ShowState();

    protected virtual void OnHover(bool isOver)
    {
        isHovered = isOver;
        ShowState();
    }

    protected virtual void OnPress(bool pressed)
    {
        isPressed = pressed;
        ShowState();
    }

    private void ShowState()
    {
        Widget? widget = StateWidget.OrNone() ?? SceneObject.GetComponent<Widget>();
        if (widget == null)
            return;
        (Color color, string sprite) =
            !Enabled ? (DisabledColor, DisabledSprite)
            : isPressed ? (PressedColor, PressedSprite)
            : isHovered ? (HoverColor, HoverSprite)
            : (Color.White, "");
        widget.Tint = color;
        if (widget is Sprite picture)
            picture.StateSprite = sprite;
    }
}
