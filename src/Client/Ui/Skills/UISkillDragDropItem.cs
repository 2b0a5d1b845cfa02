using Engine;

/// <summary>Lets a copy of a skill's icon be dragged into a slot.</summary>
public class UISkillDragDropItem : DragDropItem
{
    public UISkillDragDropItem() => ClonesOnDrag = true;

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        if (
            ClonesOnDrag
            && GetComponent<UISkillItem>() is { } item
            && surface.OrNone()?.GetComponent<UISkillSlotItem>() is { } slot
        )
            slot.SetSkillItem(item);
        base.OnDragDropRelease(surface);
    }
}
