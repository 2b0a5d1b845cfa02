using Engine;

/// <summary>Arrows at the edge of the screen to the watch fires that don't burn yet.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class FireSigns : Component
{
    private EdgeArrow[] arrows = [];

    /// <summary>The template of all arrows.</summary>
    public SceneObject? arrow;

    /// <summary>They are active once their fire burns.</summary>
    public SceneObject[] flames = [];

    protected override void OnStart()
    {
        arrow!.SetActive(false);
        arrows = [.. flames.Select(_ => new EdgeArrow(UIHelper.Clone(arrow.Transform).SceneObject))];
    }

    protected override void OnLateFrame()
    {
        for (int i = 0; i < flames.Length; i++)
        {
            if (flames[i].ActiveSelf)
                arrows[i].Hide();
            else
                arrows[i].PointTo(RoomStatic.GetSelfPlayer(), flames[i].Transform.Position);
        }
    }
}
