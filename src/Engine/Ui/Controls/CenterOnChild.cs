namespace Engine;

/// <summary>Placed on the parent of a scroll view's items: the view stops with one of them centred.</summary>
[FrameOrder(FrameOrder.Default + 2)] // After the layout, and after the scroll view has gone where it was asked to.
public sealed class CenterOnChild : Component
{
    private ScrollView? view;
    private bool isPlaced;

    /// <summary>The child that is centred, or moving to the centre.</summary>
    public SceneObject? CenteredObject { get; private set; }

    /// <summary>Called when a child has reached the centre.</summary>
    public Action? Finished { get; set; }

    private ScrollView? View => view.OrNone() ?? (view = SceneObject.GetComponentInParent<ScrollView>());

    /// <summary>Moves the child that is nearest to the centre there.</summary>
    public void Recenter()
    {
        if (View is not { } scroll)
            return;
        Vector2 middle = Middle(scroll);
        Transform? nearest = null;
        foreach (Transform child in Transform)
        {
            if (child.SceneObject.ActiveInHierarchy && (nearest == null || Distance(child) < Distance(nearest)))
                nearest = child;
        }
        if (nearest != null)
            CenterOn(nearest);

        float Distance(Transform child) => (PlaceOf(scroll, child) - middle).SqrMagnitude;
    }

    /// <summary>Scrolls until this child is in the centre.</summary>
    public void CenterOn(Transform child)
    {
        if (View is not { } scroll)
            return;
        CenteredObject = child.SceneObject;
        Vector2 way = Middle(scroll) - PlaceOf(scroll, child);
        if (scroll.Movement == ScrollMovement.Horizontal)
            way.y = 0f;
        if (scroll.Movement == ScrollMovement.Vertical)
            way.x = 0f;
        scroll.SpringTo((Vector2)scroll.Transform.LocalPosition + way, () => Finished?.Invoke());
    }

    protected internal override void OnStart()
    {
        if (View is { } scroll)
            scroll.Released += Recenter;
    }

    protected internal override void OnLateFrame()
    {
        if (isPlaced)
            return;
        isPlaced = true;
        if (CenteredObject.IsAlive()) // It was chosen before the list was first shown.
            CenterOn(CenteredObject.Transform);
        else
            Recenter();
    }

    protected internal override void OnDestroyed()
    {
        if (view.IsAlive())
            view.Released -= Recenter;
    }

    private static Vector2 Middle(ScrollView scroll) => scroll.Panel.Area.Center;

    private static Vector2 PlaceOf(ScrollView scroll, Transform child) =>
        scroll.Transform.InverseTransformPoint(child.Position);
}
