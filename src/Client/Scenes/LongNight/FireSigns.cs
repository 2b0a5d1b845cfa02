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
        foreach ((EdgeArrow shown, SceneObject fire) in arrows.Zip(flames))
        {
            if (fire.ActiveSelf)
                shown.Hide();
            else
                shown.PointTo(RoomStatic.GetSelfPlayer(), fire.Transform.Position);
        }
    }
}
