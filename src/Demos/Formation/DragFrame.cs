using Engine;

/// <summary>Shows the selection rectangle while it is being dragged.</summary>
public class DragFrame : Component
{
    public FormationMouseSender? sender;

    /// <summary>Anchored at its centre, below the top object of a screen.</summary>
    public Widget? frame;

    protected override void OnLateFrame()
    {
        frame!.SceneObject.SetActive(sender!.isDragging);
        if (!sender.isDragging)
            return;
        float scale = World.Ui.Roots[0].PixelsPerUnit;
        var screen = new Vector2(World.Screen.Width, World.Screen.Height);
        var start = new Vector2(sender.mouseDragStart.x, screen.y - sender.mouseDragStart.y);
        Vector2 end = World.Input.MousePosition;
        Vector2 middle = ((start + end) * 0.5f - screen * 0.5f) / scale;
        frame.Transform.LocalPosition = new(middle.x, middle.y, 0f);
        frame.Width = (int)(MathF.Abs(end.x - start.x) / scale);
        frame.Height = (int)(MathF.Abs(end.y - start.y) / scale);
    }
}
