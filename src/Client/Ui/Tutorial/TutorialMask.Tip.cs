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
        public float bottom;
    }

    /// <summary>Kept free between the tip and the edges of the screen.</summary>
    public int tipSpacing = 50;
    public Offset offset = new();

    private Transform trTip = null!;
    private Label labTip = null!;
    private Transform? tipPos;
    private bool isTipHidden;

    private void SetupTip()
    {
        trTip = Part("Tip");
        labTip = trTip.GetComponent<Label>()!;
        if (trTip.Find("Box") is { SceneObject.ActiveSelf: false } box)
            box.GetComponent<ImageWidget>()?.SetSize(0, 0);
    }

    private void HideTip()
    {
        isTipHidden |= trTip.SceneObject.ActiveSelf;
        trTip.SceneObject.SetActive(false);
    }

    private void BringTipBack()
    {
        if (isTipHidden)
            trTip.SceneObject.SetActive(true);
        isTipHidden = false;
    }

    /// <param name="middle">The hole's, in the block's units.</param>
    private void UpdateTip(Vector2 middle, float height)
    {
        if (!trTip.SceneObject.ActiveInHierarchy)
            return;
        if (tipPos.IsAlive())
        {
            trTip.Position = tipPos.Position;
            return;
        }
        middle -= wiBlo.Area.Center;
        trTip.Position = trBlo.TransformPoint(new(FindX(middle.x), FindY(middle.y, Mathf.RoundToInt(height) / 2), 0f));
    }

    private float FindX(float x)
    {
        int half = labTip.Width / 2;
        int most = wiBlo.Width / 2 - tipSpacing;
        if (x > 0f)
            return x + half + offset.right >= most ? most - half - offset.right : x + offset.right;
        return x - half - offset.left <= -most ? half - most + offset.left : x - offset.right;
    }

    /// <summary>Above the widget as long as there is room.</summary>
    private float FindY(float y, int halfTarget)
    {
        int half = labTip.Height / 2;
        int most = wiBlo.Height / 2 - tipSpacing;
        float above = y + halfTarget;
        return above + half + offset.top >= most ? most - half - halfTarget - offset.top : above + offset.top;
    }
}
