using Engine;

/// <summary>Moves with a scroll view's content, but at another speed, as if it were nearer or farther.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class UIFollowScrollView : Component
{
    public ScrollView? scrollview;

    /// <summary>The share of the content's movement; 1 moves along with it.</summary>
    public float strength;

    private Vector3 start;

    protected override void OnCreated() => start = Transform.LocalPosition;

    protected override void OnLateFrame()
    {
        if (scrollview.IsAlive())
            Transform.LocalPosition = start + strength * scrollview.Transform.LocalPosition;
    }
}
