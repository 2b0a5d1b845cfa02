namespace Engine;

public enum ChildOrder
{
    /// <summary>In the order of the tree.</summary>
    Tree,
    Name,

    /// <summary>By x position, from left to right.</summary>
    Horizontal,

    /// <summary>By y position, from top to bottom.</summary>
    Vertical,
}

/// <summary>Arranges the children of its object, when it starts and on request.</summary>
public abstract class ChildLayout : Component
{
    private bool isPending;

    public ChildOrder Order { get; set; }

    /// <summary>Reserves space for inactive children.</summary>
    public bool CountsInactive { get; set; }

    /// <summary>The point of the whole layout that is at the object's position.</summary>
    public Pivot Pivot { get; set; } = Pivot.TopLeft;

    /// <summary>Called after each layout.</summary>
    public Action? Finished { get; set; }

    /// <summary>The children that get a place, in their order.</summary>
    public List<Transform> GetChildren()
    {
        var children = new List<Transform>();
        foreach (Transform child in Transform)
        {
            if (CountsInactive || child.SceneObject.ActiveSelf)
                children.Add(child);
        }
        return Order switch
        {
            ChildOrder.Name => [.. children.OrderBy(child => child.SceneObject.Name, StringComparer.Ordinal)],
            ChildOrder.Horizontal => [.. children.OrderBy(child => child.LocalPosition.x)],
            ChildOrder.Vertical => [.. children.OrderByDescending(child => child.LocalPosition.y)],
            _ => children,
        };
    }

    /// <summary>Arranges the children at once.</summary>
    public void Reposition()
    {
        isPending = false;
        Place(GetChildren());
        Guard.Tell(Finished);
    }

    /// <summary>Lays out once at the end of this frame, however often it is asked to.</summary>
    public void RepositionLater() => isPending = true;

    protected abstract void Place(List<Transform> children);

    protected internal override void OnStart() => isPending = true;

    protected internal override void OnLateFrame()
    {
        if (isPending)
            Reposition();
    }

    /// <summary>From the object's position to the upper left corner of a layout of that size.</summary>
    protected Vector2 OffsetOf(Vector2 size)
    {
        Vector2 offset = Widget.OffsetOf(Pivot);
        return new(-offset.x * size.x, (1f - offset.y) * size.y);
    }

    protected static void Move(Transform child, float x, float y) =>
        child.LocalPosition = new(MathF.Round(x), MathF.Round(y), child.LocalPosition.z);
}
