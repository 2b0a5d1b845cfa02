using Engine;

/// <summary>The icon of a skill, which can be dragged into a slot unless it is locked.</summary>
public class UISkillItem : Component
{
    private bool isLocked;

    public int skillID;

    /// <summary>Covers the icon while it is locked; by default its sibling "Lock".</summary>
    public Transform? lockObject;

    [NotData]
    public bool locked
    {
        get => isLocked;
        set
        {
            if (value == isLocked)
                return;
            isLocked = value;
            UpdateStatus();
        }
    }

    public void SetSprite(string spriteName) => GetComponent<Sprite>()?.SpriteName = spriteName;

    protected override void OnCreated()
    {
        lockObject = lockObject.OrNone() ?? Transform.Parent?.Find("Lock");
        UpdateStatus();
    }

    private void UpdateStatus()
    {
        GetComponent<UISkillDragDropItem>()?.Enabled = !isLocked;
        lockObject.OrNone()?.SceneObject.SetActive(isLocked);
    }
}
