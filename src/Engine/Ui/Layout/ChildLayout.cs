namespace Engine;

public enum ChildOrder
{
    /// <summary>In the order of the tree.</summary>
    Tree,
    Name,

    /// <summary>By where the children are, left to right.</summary>
    Horizontal,

    /// <summary>By where the children are, top to bottom.</summary>
    Vertical,
}

/// <summary>Places the children of its object one after the other. It does so when it starts and whenever asked.</summary>
public abstract class ChildLayout : Component
{
    private bool isPending;

    public ChildOrder Order { get; set; }

    /// <summary>Keeps a place free for children that are switched off.</summary>
    public bool CountsInactive { get; set; }

    /// <summary>The point of the whole that stands at the object's place.</summary>
    public Pivot Pivot { get; set; } = Pivot.TopLeft;

    /// <summary>The one function that is called after each laying out.</summary>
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

    /// <summary>Lays out during this call.</summary>
    public void Reposition()
    {
        isPending = false;
        Place(GetChildren());
        Finished?.Invoke();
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

    /// <summary>How far a block of that size has to move from having its upper left corner at the object's place.</summary>
    protected Vector2 OffsetOf(Vector2 size)
    {
        Vector2 offset = Widget.OffsetOf(Pivot);
        return new(-offset.x * size.x, (1f - offset.y) * size.y);
    }

    protected static void Move(Transform child, float x, float y) =>
        child.LocalPosition = new(MathF.Round(x), MathF.Round(y), child.LocalPosition.z);
}
