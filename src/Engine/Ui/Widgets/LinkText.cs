/*
 * Gives one stretch of a link a touch rectangle, keeps its hover and press state, and reports
 * changes and clicks to the RichText that placed it. That owner reuses these objects, so Show may
 * run repeatedly with another link.
 */
namespace Engine;

/// <summary>A link in a rich text. Holds the link's target.</summary>
public sealed class LinkText : Component
{
    private RichText? owner;

    public string Text { get; private set; } = "";

    internal int Link { get; private set; }
    internal bool IsHovered { get; private set; }
    internal bool IsPressed { get; private set; }

    internal void Show(RichText newOwner, int link, string text, Rect area)
    {
        owner = newOwner;
        Link = link;
        Text = text;
        TouchArea touch = SceneObject.GetOrAddComponent<TouchArea>();
        // While this is true, a widget on the object would override Center and Size.
        touch.FitsWidget = false;
        touch.Center = area.Center;
        touch.Size = area.Size;
        SceneObject.SetActive(true);
    }

    private void OnHover(bool isOver)
    {
        IsHovered = isOver;
        owner?.OnLinkLookChanged();
    }

    private void OnPress(bool isPressed)
    {
        IsPressed = isPressed;
        owner?.OnLinkLookChanged();
    }

    private void OnClick() => owner?.Follow(this);

    protected internal override void OnDisabled()
    {
        // RichText.ColorOfLink tests these flags again, so a hidden link stops counting as
        // touched.
        IsHovered = false;
        IsPressed = false;
    }
}
