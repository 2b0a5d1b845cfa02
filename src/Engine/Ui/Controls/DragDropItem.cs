namespace Engine;

/// <summary>
/// Can be dragged and dropped on another object. The hooks come in this order: OnPress, OnDragStart, StartDragging,
/// SetupClone, OnDragDropStart, then OnDrag and OnDragDropMove with every move, OnDragEnd, OnDragDropRelease, OnDragDropEnd.
/// With a clone, those from OnDragDropStart on are the clone's.
/// </summary>
public class DragDropItem : Component, IDragTaker
{
    private UiPointer? pointer;
    private float pressTime;
    private bool isPressed;
    private Transform? home;
    private int homeIndex;
    private Vector3 homePosition;
    private Panel? ownPanel;

    /// <summary>Drags a copy and leaves the item where it is. The copy ends with the drag.</summary>
    public bool ClonesOnDrag { get; set; }

    public bool IsInteractable { get; set; } = true;

    /// <summary>Seconds of holding before a drag begins; until then a scroll view may take it.</summary>
    public float HoldDelay { get; set; }

    /// <summary>True while the item is being dragged.</summary>
    public bool IsDragged => pointer != null;

    /// <summary>On a copy: the item that it was made of.</summary>
    [NotData]
    public DragDropItem? Original { get; private set; }

    bool IDragTaker.TakesDrag(UiPointer touch) => IsRunning && IsInteractable && WasHeldLongEnough;

    private bool WasHeldLongEnough => HoldDelay <= 0f || World.Clock.RealTime - pressTime >= HoldDelay;

    protected internal override void OnCreated() => SceneObject.GetOrAddComponent<TouchArea>();

    /// <summary>Destroys a dragged copy whose panel closes, since it won't get the event that ends the drag.</summary>
    protected internal override void OnDisabled()
    {
        if (Original != null && IsDragged)
            SceneObject.Destroy();
    }

    protected virtual void OnPress(bool pressed)
    {
        isPressed = pressed;
        pressTime = World.Clock.RealTime;
    }

    protected internal override void OnFrame()
    {
        UiPointer touch = World.Ui.CurrentPointer;
        if (HoldDelay <= 0f || !isPressed || IsDragged || !WasHeldLongEnough || touch.IsDragging)
            return;
        if (IsInteractable && touch.Pressed == SceneObject)
            World.Ui.BeginDrag(touch);
    }

    protected virtual void OnDragStart()
    {
        if (IsRunning && IsInteractable && WasHeldLongEnough && World.Ui.CurrentPointer.Surface == null)
            StartDragging();
    }

    /// <summary>Starts dragging the item or, with <see cref="ClonesOnDrag"/>, a copy of it.</summary>
    public virtual void StartDragging()
    {
        UiPointer touch = World.Ui.CurrentPointer;
        if (IsDragged)
            return;
        if (!ClonesOnDrag)
        {
            BeginWith(touch);
            return;
        }
        SceneObject clone = SceneObject.Copy(Transform.Parent);
        clone.Transform.Position = Transform.Position;
        clone.Transform.LocalScale = Transform.LocalScale;
        var item = clone.GetComponent<DragDropItem>()!;
        item.Original = this;
        SetupClone(clone);
        touch.Dragged = clone;
        item.BeginWith(touch);
    }

    protected virtual void SetupClone(SceneObject clone) { }

    protected virtual void OnDrag(Vector2 way)
    {
        if (pointer != null)
            OnDragDropMove(way);
    }

    protected virtual void OnDragEnd()
    {
        if (pointer is not { } touch)
            return;
        pointer = null;
        OnDragDropRelease(touch.Current);
    }

    /// <summary>Moves the item in front of everything and lets touches through to the objects below.</summary>
    protected virtual void OnDragDropStart()
    {
        home = Transform.Parent;
        homeIndex = Transform.SiblingIndex;
        homePosition = Transform.LocalPosition;
        if (SceneObject.GetComponent<TouchArea>() is { } area)
            area.Enabled = false;
        if (SceneObject.GetComponentInParent<UiRoot>() is { } root && root.Transform != Transform)
            Transform.SetParent(root.Transform);
        if (SceneObject.GetComponent<Panel>() == null)
            ownPanel = SceneObject.AddComponent<Panel>();
        if (ownPanel != null)
            ownPanel.Depth = int.MaxValue;
    }

    protected virtual void OnDragDropMove(Vector2 way) => FollowFinger();

    /// <summary>Dropped on an object or on none. A copy ends here; an item goes to a container or back.</summary>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
        if (Original != null)
        {
            OnDragDropEnd();
            SceneObject.Destroy();
            return;
        }
        if (SceneObject.GetComponent<TouchArea>() is { } area)
            area.Enabled = true;
        ownPanel?.Destroy();
        ownPanel = null;
        var container = surface.OrNone()?.GetComponent<DropContainer>();
        Transform? parent = container?.Target ?? home;
        Transform.SetParent(parent.OrNone());
        if (container == null)
        {
            Transform.SiblingIndex = homeIndex;
            Transform.LocalPosition = homePosition;
        }
        Rearrange(home);
        Rearrange(parent);
        OnDragDropEnd();
    }

    protected virtual void OnDragDropEnd() { }

    private void BeginWith(UiPointer touch)
    {
        pointer = touch;
        OnDragDropStart();
        FollowFinger();
    }

    private void FollowFinger()
    {
        if (pointer?.Camera?.Camera is not { } camera)
            return;
        Vector3 place = camera.WorldToScreen(Transform.Position);
        Transform.Position = camera.ScreenToWorld(new(pointer.Position.x, pointer.Position.y, place.z));
    }

    private static void Rearrange(Transform? parent) => parent.OrNone()?.GetComponent<ChildLayout>()?.RepositionLater();
}

/// <summary>Accepts dropped items, as children of its own object or of <see cref="Parent"/>.</summary>
public sealed class DropContainer : Component
{
    public SceneObject? Parent { get; set; }

    internal Transform Target => (Parent.OrNone() ?? SceneObject).Transform;

    protected internal override void OnCreated() => SceneObject.GetOrAddComponent<TouchArea>();
}
