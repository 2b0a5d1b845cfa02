using Engine;

/// <summary>
/// Carries anything from a list into slots, or from slot to slot, where the two change places. A finger has to rest on it
/// for a moment first.
/// </summary>
public class UICustomDragDropItem : DragDropItem
{
    /// <summary>Whether the object takes what others bring.</summary>
    public bool isSlot;

    /// <summary>Called with the new value whenever there is one.</summary>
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
