using Engine;

// The text beside the hole.
public partial class TutorialMask
{
    /// <summary>Room between the tip and what is around it, in units.</summary>
    [Data]
    public class Offset
    {
        public float left;
        public float right;
        public float top;

        [Unread]
        public float bottom;
    }

    /// <summary>The distance between the tip and the edges of the screen.</summary>
    public int tipSpacing = 50;
    public Offset offset = new();

    private Label tip = null!;
    private Transform? tipPos;
    private bool isTipHidden;

    private void HideTip()
    {
        isTipHidden |= tip.SceneObject.ActiveSelf;
        tip.SceneObject.SetActive(false);
    }

    private void BringTipBack()
    {
        if (isTipHidden)
            tip.SceneObject.SetActive(true);
        isTipHidden = false;
    }

    /// <param name="bright">The area of the hole, in the block's units.</param>
    private void UpdateTip(Rect bright)
    {
        if (!tip.SceneObject.ActiveInHierarchy)
            return;
        if (tipPos.IsAlive())
        {
            tip.Transform.Position = tipPos.Position;
            return;
        }
        Vector2 middle = bright.Center - block.Area.Center;
        var place = new Vector3(FindX(middle.x), FindY(middle.y, Mathf.RoundToInt(bright.height) / 2), 0f);
        tip.Transform.Position = block.Transform.TransformPoint(place);
    }

    private float FindX(float x)
    {
        int half = tip.Width / 2;
        int most = block.Width / 2 - tipSpacing;
        if (x > 0f)
            return x + half + offset.right >= most ? most - half - offset.right : x + offset.right;
        return x - half - offset.left <= -most ? half - most + offset.left : x - offset.right;
    }

    /// <summary>Above the widget as long as there is room.</summary>
    private float FindY(float y, int halfTarget)
    {
        int half = tip.Height / 2;
        int most = block.Height / 2 - tipSpacing;
        float above = y + halfTarget;
        return above + half + offset.top >= most ? most - half - halfTarget - offset.top : above + offset.top;
    }
}
