using Engine;

/// <summary>
/// Pages, the children of a table, that move on by one each time the object's tween is played: by a button's
/// <see cref="TweenTrigger"/> or by a script.
/// </summary>
public class UIAnimatedSlides : Component
{
    private int curIndex = -1;
    private Vector3 original;
    private bool waitingLastClick;

    /// <summary>The direction in which the pages move.</summary>
    public Direction dir;

    /// <summary>Whether the first page follows the last one.</summary>
    public bool loop = true;

    /// <summary>Called with the object when the player moves on from the last page.</summary>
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

    /// <summary>The position of the pages after moving on by one.</summary>
    public Vector3 GetNewPosition(Widget next, Vector3 cur) =>
        dir switch
        {
            Direction.Left => cur + new Vector3(-next.Width, 0f, 0f),
            Direction.Right => cur + new Vector3(next.Width, 0f, 0f),
            Direction.Top => cur + new Vector3(0f, next.Height, 0f),
            Direction.Bottom => cur + new Vector3(0f, -next.Height, 0f),
            _ => cur,
        };

    /// <summary>Prepares the tween to move to the next page. On the last page it doesn't move.</summary>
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
        Guard.Tell(onFinished, SceneObject, static (tell, slides) => tell(slides));
    }
}
