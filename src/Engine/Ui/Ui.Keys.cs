namespace Engine;

// Keyboard focus and key handling.
public sealed partial class Ui
{
    private const float TooltipDelay = 0.6f;

    private SceneObject? tooltipOwner;
    private SceneObject? selectionMark;

    /// <summary>The object that keys go to: the one clicked last, or reached with the Tab key.</summary>
    public SceneObject? Selected { get; private set; }

    /// <summary>True while a text field has the keyboard, so that keys mean letters only.</summary>
    public bool IsTyping { get; private set; }

    /// <summary>The text field also uses the back key in this frame, to undo the changes.</summary>
    public bool TakesBackKey { get; private set; }

    /// <summary>Moves the keyboard focus; null for none. The old and the new object are notified.</summary>
    public void Select(SceneObject? target) => Select(target, byKeys: false);

    private void Select(SceneObject? target, bool byKeys)
    {
        SceneObject? before = Selected;
        Selected = target;
        if (before != target)
        {
            Tell(before, "OnSelect", False);
            Tell(target, "OnSelect", True);
        }
        selectionMark.OrNone()?.Destroy();
        selectionMark = byKeys ? MarkSelected() : null;
    }

    /// <summary>Shows a frame around the selected object while the player navigates by keyboard.</summary>
    private SceneObject? MarkSelected()
    {
        if (Selected.OrNone()?.GetComponentInParent<Panel>() is not { } panel)
            return null;
        if (FindUiCamera(panel.SceneObject.Layer)?.SelectionMark.OrNone() is not { } template)
            return null;
        SceneObject mark = AddChild(panel.SceneObject, template);
        if (mark.GetComponent<Widget>() is { } frame)
            frame.Anchors.Target = Selected;
        return mark;
    }

    private void HandleKeys()
    {
        ShowTooltip();
        IsTyping = TakesBackKey = false;
        if (Selected is not { } target)
        {
            foreach (KeyEvent stroke in world.Input.KeyEvents)
            {
                if (stroke is { Key: Key.Tab, IsDown: true })
                    SelectNext(null, stroke.Modifiers);
            }
            return;
        }
        if (!IsListening(target))
        {
            Select(null);
            return;
        }
        InputField? field = Behind(target)!.GetComponent<InputField>();
        IsTyping = field is { IsRunning: true };
        TakesBackKey = IsTyping && field!.IsEdited;
        foreach (KeyEvent stroke in world.Input.KeyEvents)
        {
            if (stroke is { Key: > Key.Mouse2, IsDown: true })
                Press(target, stroke);
        }
    }

    private void Press(SceneObject target, KeyEvent stroke)
    {
        Tell(target, "OnKey", stroke.Key);
        if (stroke.Key == Key.Tab)
            SelectNext(target, stroke.Modifiers);
        else if (stroke.Key == Key.Enter && !IsTyping)
            PressByKey(target);
    }

    /// <summary>Sends the events of a touch when the player presses Enter.</summary>
    private void PressByKey(SceneObject target)
    {
        if (target.GetComponent<IControl>() == null || !IsWithinReach(target))
            return;
        Tell(target, "OnPress", True);
        Tell(target, "OnPress", False);
        Click(target, byKeys: true);
    }

    /// <summary>Selects the next reachable control or, with Shift, the previous one; wraps around.</summary>
    private void SelectNext(SceneObject? from, KeyModifiers modifiers)
    {
        SceneObject[] controls = [.. Panels.SelectMany(ControlsOf).Where(IsWithinReach)];
        if (controls.Length == 0)
            return;
        int next = modifiers.HasFlag(KeyModifiers.Shift)
            ? System.Math.Max(Array.IndexOf(controls, from), 0) + controls.Length - 1
            : Array.IndexOf(controls, from) + 1;
        SceneObject control = controls[next % controls.Length];
        Select(control, byKeys: true);
        if (control.GetComponent<Widget>() is { } widget)
            control.GetComponentInParent<ScrollView>()?.Reveal(widget);
    }

    private static IEnumerable<SceneObject> ControlsOf(Panel panel) =>
        panel
            .TouchAreas.OrderBy(area => area.TreeIndex)
            .Select(area => area.SceneObject)
            .Where(item => item.GetComponent<IControl>() is Component { IsRunning: true });

    /// <summary>
    /// Whether a control could be touched, possibly after scrolling. False if it is behind another panel or off the
    /// screen.
    /// </summary>
    private bool IsWithinReach(SceneObject control)
    {
        if (FindUiCamera(control.Layer)?.Camera is not { } camera || control.GetComponent<TouchArea>() is not { } area)
            return false;
        Vector3 pixel = camera.WorldToScreen(control.Transform.TransformPoint(area.Center));
        SceneObject? touched = FindTouched(new(pixel.x, pixel.y), out _);
        if (touched == control)
            return true;
        return control.GetComponentInParent<ScrollView>() != null
            && (touched?.GetComponent<TouchArea>()?.Panel is not { } panel || InDrawingOrder(panel, area.Panel!) <= 0);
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
