using Engine;

/// <summary>
/// Pages whose tween moves on by one each time it is played, by a button's <see cref="TweenTrigger"/> or a script. The
/// pages are the children of a table.
/// </summary>
public class UIAnimatedSlides : Component
{
    private int curIndex = -1;
    private Vector3 original;
    private bool waitingLastClick;

    /// <summary>Which way the pages go.</summary>
    public Direction dir;

    /// <summary>After the last page comes the first one.</summary>
    public bool loop = true;

    /// <summary>Called with the object when somebody goes on from the last page.</summary>
    [NotData]
    public OnFinished? onFinished;

    public delegate void OnFinished(SceneObject slides);

    public enum Direction
    {
        Left,
        Right,
        Top,
        Bottom,
    }

    public PositionTween? tweener => GetComponent<PositionTween>();
    public Table? table => GetComponent<Table>();

    /// <summary>Where the pages stand after one of them has gone by.</summary>
    public Vector3 GetNewPosition(Widget next, Vector3 cur) =>
        dir switch
        {
            Direction.Left => cur + new Vector3(-next.Width, 0f, 0f),
            Direction.Right => cur + new Vector3(next.Width, 0f, 0f),
            Direction.Top => cur + new Vector3(0f, next.Height, 0f),
            Direction.Bottom => cur + new Vector3(0f, -next.Height, 0f),
            _ => cur,
        };

    /// <summary>Lets the tween's next play lead to the next page. From the last one it leads nowhere.</summary>
    public void AdjustToNext()
    {
        if (tweener is not { } tween || table is not { } pages)
            return;
        List<Transform> children = pages.GetChildren();
        curIndex++;
        waitingLastClick = curIndex >= children.Count - 1;
        Vector3 now = tween.Value;
        tween.From = now;
        tween.To =
            !waitingLastClick && children[curIndex].SceneObject.GetComponent<Widget>() is { } page
                ? GetNewPosition(page, now)
                : now;
        tween.Enabled = false;
        tween.ResetToBeginning();
    }

    protected override void OnStart()
    {
        if (tweener is not { } tween)
            return;
        original = tween.Value;
        AdjustToNext();
        tween.SetListener(_ => OnTweenFinished());
    }

    private void OnTweenFinished()
    {
        if (!waitingLastClick)
        {
            AdjustToNext();
            return;
        }
        if (loop)
        {
            curIndex = -1;
            tweener!.Value = original;
            AdjustToNext();
        }
        onFinished?.Invoke(SceneObject);
    }
}
