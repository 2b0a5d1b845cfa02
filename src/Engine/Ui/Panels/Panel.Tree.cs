namespace Engine;

// The panel's widgets and touch areas, in drawing order.
public sealed partial class Panel
{
    private static readonly Comparison<Entry> InDrawingOrder = static (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.TreeIndex.CompareTo(b.TreeIndex);

    private readonly List<Entry> entries = [];
    private readonly List<Widget> widgets = [];
    private readonly List<Widget> anchored = [];
    private readonly List<TouchArea> touchAreas = [];
    private readonly List<Transform> moved = [];
    private int seenTreeVersion = -1;
    private int seenPlace;
    private bool hasTreeChanged;
    private bool isContentStale = true;
    private Rect contentArea;

    private readonly record struct Entry(int Depth, int TreeIndex, Component Component);

    /// <summary>All running widgets in the order of drawing.</summary>
    public IReadOnlyList<Widget> Widgets => widgets;

    internal List<TouchArea> TouchAreas => touchAreas;

    /// <summary>The rectangle around all widgets, in the panel's own space.</summary>
    public Rect ContentArea
    {
        get
        {
            if (isContentStale || seenTreeVersion != Transform.TreeVersion)
            {
                World.Ui.Refresh();
                contentArea = FindContentArea();
                isContentStale = false;
            }
            return contentArea;
        }
    }

    internal void NoteTreeChange()
    {
        hasTreeChanged = true;
        NoteAreaChange();
    }

    /// <summary>Called when a widget's size or position has changed.</summary>
    internal void NoteAreaChange()
    {
        isContentStale = true;
        World.Ui.NoteAreaChange();
    }

    void IMoveWatcher.OnMoved(Transform transform)
    {
        if (transform == Transform)
        {
            World.Ui.NoteAreaChange();
            return;
        }
        NoteAreaChange();
        if (moved.Count == 0 || moved[^1] != transform)
            moved.Add(transform);
    }

    /// <summary>Collects the panel's widgets again if the hierarchy below has changed.</summary>
    internal void UpdateTree()
    {
        int place = 0;
        for (Transform? above = Transform.Parent; above != null; above = above.Parent)
            place = place * -1640531535 + above.InstanceId;
        if (!hasTreeChanged && seenTreeVersion == Transform.TreeVersion && seenPlace == place)
            return;
        seenPlace = place;
        hasTreeChanged = false;
        seenTreeVersion = Transform.TreeVersion;
        moved.Clear();

        foreach (Widget widget in widgets)
        {
            if (widget.Panel == this)
                widget.Panel = null;
        }
        entries.Clear();
        anchored.Clear();
        FindPlace();
        Collect(Transform, Above);
        entries.Sort(InDrawingOrder); // Entries have unique indices, so no two are equal.
        ForgetMissing();

        widgets.Clear();
        touchAreas.Clear();
        for (int i = 0; i < entries.Count; i++)
        {
            if (entries[i].Component is TouchArea area)
                touchAreas.Add(area);
            else
                widgets.Add((Widget)entries[i].Component);
        }
        haveCallsChanged = true;
        World.Ui.NoteAreaChange();
    }

    /// <summary>Updates anchored widgets; true if one changed.</summary>
    internal bool UpdateAnchors()
    {
        bool changed = false;
        foreach (Widget widget in anchored)
            changed |= widget.CheckAnchors();
        return changed;
    }

    private Rect FindContentArea()
    {
        if (widgets.Count == 0)
            return default;
        float left = float.MaxValue;
        float bottom = float.MaxValue;
        float right = float.MinValue;
        float top = float.MinValue;
        foreach (Widget widget in widgets)
        {
            Rect area = widget.AreaInPanel;
            left = MathF.Min(left, area.XMin);
            bottom = MathF.Min(bottom, area.YMin);
            right = MathF.Max(right, area.XMax);
            top = MathF.Max(top, area.YMax);
        }
        return Rect.MinMax(left, bottom, right, top);
    }

    private void FindPlace()
    {
        Transform? above = Transform.Parent;
        Parent = above?.SceneObject.GetComponentInParent<Panel>();
        Above = above?.SceneObject.GetComponentInParent<Widget>();
        if (Above != null && Parent != null && !Above.Transform.IsChildOf(Parent.Transform))
            Above = null;
        Root = SceneObject.GetComponentInParent<UiRoot>();
    }

    private void Collect(Transform transform, Widget? above)
    {
        int first = entries.Count;
        TouchArea? bareArea = null;
        IReadOnlyList<Component> components = transform.SceneObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsRunning || components[i].IsDestroyed)
                continue;
            if (components[i] is Widget widget)
            {
                Add(widget, above);
                above = widget;
            }
            else if (components[i] is TouchArea area)
            {
                bareArea = area;
            }
        }
        foreach (Transform child in transform)
        {
            if (!child.SceneObject.ActiveInHierarchy || child.SceneObject.GetComponent<Panel>() != null)
                continue;
            child.Watcher = this;
            Collect(child, above);
        }
        if (bareArea != null)
            Add(bareArea, first);
    }

    private void Add(Widget widget, Widget? above)
    {
        widget.Panel = this;
        widget.Above = above;
        widget.HasChanged = false; // All draw calls are rebuilt anyway.
        widget.Locate(Transform);
        entries.Add(new(widget.Depth, entries.Count, widget));
        widget.IsFollowed = widget.IsAnchored;
        if (widget.IsFollowed)
            anchored.Add(widget);
    }

    /// <summary>Adds a touch area at its widget's depth or, without one, in front of all below its object.</summary>
    private void Add(TouchArea area, int firstBelow)
    {
        area.Panel = this;
        Widget? widget = area.SceneObject.GetComponent<Widget>();
        int depth = widget?.Depth ?? 0;
        for (int i = firstBelow; widget == null && i < entries.Count; i++)
            depth = System.Math.Max(depth, entries[i].Depth);
        int treeIndex = widget == null ? entries.Count : firstBelow;
        entries.Add(new(depth, entries.Count, area));
        area.Depth = depth;
        area.TreeIndex = treeIndex;
    }

    private void ForgetMissing()
    {
        foreach (Widget widget in widgets)
        {
            if (widget.Panel == null)
                widget.DrawCall = null;
        }
    }

    /// <summary>Updates the positions of moved widgets and their descendants.</summary>
    private void UpdateMoved()
    {
        for (int i = 0; i < moved.Count; i++)
        {
            if (moved[i].Watcher != this)
                continue;
            if (moved[i].IsChildOf(Transform))
                LocateBelow(moved[i]);
            else
                moved[i].Watcher = null;
        }
        moved.Clear();
    }

    private void LocateBelow(Transform transform)
    {
        if (transform.SceneObject.GetComponent<Widget>() is { } widget && widget.Panel == this)
        {
            widget.Locate(Transform);
            widget.NoteChange();
        }
        foreach (Transform child in transform)
        {
            if (child.Watcher == this)
                LocateBelow(child);
        }
    }

    /// <summary>Marks the widgets below as changed, since a widget's alpha applies to its descendants too.</summary>
    internal void NoteFadeBelow(Transform transform)
    {
        foreach (Transform child in transform)
        {
            if (child.Watcher != this)
                continue;
            child.SceneObject.GetComponent<Widget>()?.NoteChange();
            NoteFadeBelow(child);
        }
    }
}
