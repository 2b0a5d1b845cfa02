using Engine;

/// <summary>
/// Drags a value from a list into a slot, or between two slots, which swap their values then. The drag starts after a
/// finger has rested on the object for a second.
/// </summary>
public class UICustomDragDropItem : DragDropItem
{
    /// <summary>Whether values can be dropped here.</summary>
    public bool isSlot;

    /// <summary>Called with the new value on each change.</summary>
    [NotData]
    public Action<object?>? onItemDataUpdated;

    public UICustomDragDropItem()
    {
        ClonesOnDrag = true;
        HoldDelay = 1f;
    }

    [NotData]
    public object? itemData { get; private set; }

    public void SetItemData(object? data)
    {
        itemData = data;
        Guard.Tell(onItemDataUpdated, data);
    }

    public void SetInteractable(bool val) => IsInteractable = val;

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        if (
            ClonesOnDrag
            && Original.OrNone() is UICustomDragDropItem origin
            && surface.OrNone()?.GetComponent<UICustomDragDropItem>() is { isSlot: true } target
        )
        {
            object? former = target.itemData;
            target.SetItemData(origin.itemData);
            if (origin.isSlot)
                origin.SetItemData(former);
        }
        base.OnDragDropRelease(surface);
    }
}
