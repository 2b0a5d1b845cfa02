namespace Engine;

// The keyboard, and what it is meant for.
public sealed partial class Ui
{
    private const float TooltipDelay = 0.6f;

    private static readonly Key[] Keys = Enum.GetValues<Key>();

    private SceneObject? tooltipOwner;

    /// <summary>The object that keys go to: the one clicked last, or reached with the Tab key.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>The selected object shall show that it is: the player goes by keys.</summary>
    public bool ShowsSelection { get; private set; }

    /// <summary>
    /// Keys belong to a text field in this frame. Whoever turns keys into actions, the back key included, asks this first.
    /// </summary>
    public bool IsTyping { get; private set; }

    /// <summary>Tells the old and the new object; null selects nothing.</summary>
    public void Select(SceneObject? target) => Select(target, byKeys: false);

    private void Select(SceneObject? target, bool byKeys)
    {
        ShowsSelection = byKeys;
        if (target == Selected && !byKeys)
            return;
        SceneObject? before = Selected;
        Selected = target;
        if (before != target)
            Tell(before, "OnSelect", False);
        Tell(target, "OnSelect", True);
    }

    private void HandleKeys()
    {
        ShowTooltip();
        IsTyping = false;
        if (Selected is not { } target)
            return;
        if (!IsListening(target))
        {
            Select(null);
            return;
        }
        IsTyping = target.GetComponent<InputField>() is { IsRunning: true };
        foreach (Key key in Keys)
        {
            if (key > Key.Mouse2 && world.Input.IsPressed(key))
                Press(target, key);
        }
    }

    private void Press(SceneObject target, Key key)
    {
        Tell(target, "OnKey", key);
        if (key == Key.Tab)
            SelectNext(target, world.Input.IsHeld(Key.LeftShift) || world.Input.IsHeld(Key.RightShift) ? -1 : 1);
        else if (key == Key.Enter && !IsTyping)
            PressByKey(target);
    }

    /// <summary>Enter does what a finger would.</summary>
    private void PressByKey(SceneObject target)
    {
        if (target.GetComponent<IControl>() == null)
            return;
        Tell(target, "OnPress", True);
        Tell(target, "OnPress", False);
        Click(target);
        ShowsSelection = true;
    }

    /// <summary>Goes through the panel's controls in the order of its tree, and round at its end.</summary>
    private void SelectNext(SceneObject from, int step)
    {
        if (from.GetComponentInParent<Panel>() is not { } panel)
            return;
        SceneObject[] controls =
        [
            .. panel
                .TouchAreas.OrderBy(area => area.TreeIndex)
                .Select(area => area.SceneObject)
                .Where(item => item.GetComponent<IControl>() is Component { IsRunning: true }),
        ];
        int index = Array.IndexOf(controls, from);
        if (controls.Length > 0)
            Select(controls[(index + step + controls.Length) % controls.Length], byKeys: true);
    }

    private void ShowTooltip()
    {
        if (hovered == null || tooltipOwner != null || pointers.Count > 0)
            return;
        if (world.Clock.RealTime - hoverTime < TooltipDelay)
            return;
        tooltipOwner = hovered;
        Tell(tooltipOwner, "OnTooltip", True);
    }

    private void HideTooltip()
    {
        Tell(tooltipOwner, "OnTooltip", False);
        tooltipOwner = null;
        hoverTime = world.Clock.RealTime;
    }
}
