using Engine;

// What lessons do with other panels.
public partial class UITutorial
{
    public SceneObject? FindUIObject(
        string root,
        string path,
        bool ignoreInactive = false,
        bool logErrorOnMiss = true
    ) => UIUtils.FindUIObject(root, path, ignoreInactive, logErrorOnMiss);

    /// <summary>Shows an object, at the position of another one if there is one.</summary>
    /// <param name="reposition">Whether to lay out the list that contains it.</param>
    /// <param name="disableWithPos">Whether to hide it together with the other object.</param>
    public void EnableUI(string pathRoot, string path, string posRoot, string pos, bool reposition, bool disableWithPos)
    {
        if (FindUIObject(pathRoot, path) is not { } item)
            return;
        item.SetActive(true);
        UIUtils.ReplayTween(item);
        if (FindUIObject(posRoot, pos, ignoreInactive: true) is { } place)
        {
            var follower = item.GetOrAddComponent<Follower>();
            follower.disableWithTarget = disableWithPos;
            follower.ResetTarget(place.Transform);
        }
        if (reposition && !UIUtils.Reposition(item, immediately: true))
            RepositionParent(item);
    }

    /// <param name="reposition">Whether to lay out the list that contained it.</param>
    public void DisableUI(string root, string path, bool reposition)
    {
        if (FindUIObject(root, path) is not { } item)
            return;
        item.SetActive(false);
        if (reposition)
            RepositionParent(item);
    }

    /// <summary>Scrolls a list so that one of its items shows.</summary>
    public void FocusItemOfScrollView(string root, string path)
    {
        if (
            FindUIObject(root, path) is not { Transform.Parent: { } list } item
            || item.GetComponentInParent<ScrollView>() is not { } view
        )
            return;
        var table = list.GetComponent<Table>();
        List<Transform> items = table?.GetChildren() ?? ShownIn(list);
        int index = items.IndexOf(item.Transform);
        if (index < 0)
            return;
        int columns = table is { Columns: > 0 } ? table.Columns : items.Count;
        int rows = (items.Count + columns - 1) / columns;
        view.SetDragAmount(Share(index % columns, columns), Share(index / columns, rows));
    }

    /// <summary>Scrolls a list to a place, from (0, 0) at its beginning to (1, 1) at its end.</summary>
    public void SetScrollViewDrag(string root, string path, float dragX, float dragY) =>
        FindUIObject(root, path)?.GetComponent<ScrollView>()?.SetDragAmount(dragX, dragY);

    private static float Share(int index, int count) => count > 1 ? index / (count - 1f) : 0f;

    private static List<Transform> ShownIn(Transform list)
    {
        var shown = new List<Transform>();
        foreach (Transform child in list)
        {
            if (child.SceneObject.ActiveSelf)
                shown.Add(child);
        }
        return shown;
    }

    private static void RepositionParent(SceneObject item)
    {
        if (item.Transform.Parent is { } parent)
            UIUtils.Reposition(parent.SceneObject, immediately: true);
    }
}
