using Engine;

/// <summary>A slot for one skill.</summary>
public class UISkillSlotItem : Component
{
    /// <summary>Called when an icon is put in, to update the slot's look. A dropped icon is then destroyed.</summary>
    [NotData]
    public OnSetItemDelegate? onSetItem;

    public delegate void OnSetItemDelegate(UISkillItem item);

    /// <summary>The skill in the slot; 0 for none.</summary>
    public int skillID { get; private set; }

    /// <param name="item">Null empties the slot.</param>
    public void SetSkillItem(UISkillItem? item)
    {
        skillID = item.OrNone()?.skillID ?? 0;
        if (item.IsAlive())
        {
            Guard.Tell(onSetItem, item, static (tell, item) => tell(item));
            return;
        }
        foreach (Sprite sprite in SceneObject.GetComponentsInChildren<Sprite>(includeInactive: true))
            sprite.SpriteName = "";
    }

    /// <param name="skill">The object with the icon, on itself or below it.</param>
    public void SetSkillItemObject(Transform? skill) =>
        SetSkillItem(skill.OrNone()?.SceneObject.GetComponentInChildren<UISkillItem>());

    protected override void OnCreated() => SceneObject.GetOrAddComponent<TouchArea>();
}
