using Engine;

/// <summary>Moves with what a scroll view shows, but by another measure, as if it were further away or nearer.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowScrollView : Component
{
    public ScrollView? scrollview;

    /// <summary>How much of the content's movement the widget takes part in; 1 moves along with it.</summary>
    public float strength;

    private Vector3 ori;

    protected override void OnCreated() => ori = Transform.LocalPosition;

    protected override void OnLateFrame()
    {
        if (scrollview.IsAlive())
            Transform.LocalPosition = ori + strength * scrollview.Transform.LocalPosition;
    }
}
