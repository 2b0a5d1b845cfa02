using Engine;

/// <summary>Gives the next control of a list.</summary>
public delegate Transform CtrlGetter();

/// <summary>A list whose controls are copies of one template, used again and again.</summary>
public class UIDynamicContainer
{
    private readonly List<Transform> controls = [];
    private readonly Transform? template;
    private readonly Transform? root;
    private readonly CtrlGetter ctrlGetter;

    /// <summary>How many controls the last update used.</summary>
    public int count { get; private set; }

    /// <param name="template">Null for a list that stays empty.</param>
    public UIDynamicContainer(Transform? template)
    {
        this.template = template;
        root = template?.Parent;
        template?.SceneObject.SetActive(false);
        ctrlGetter = NextControl;
    }

    /// <summary>Refills the list: the action gets a control for each entry.</summary>
    public void Update(Action<CtrlGetter> action, bool alwaysReposition = false)
    {
        if (!root.IsAlive())
            return;
        int lastCount = count;
        count = 0;
        try
        {
            action(ctrlGetter);
        }
        finally // Or rows of the former list would stay for good.
        {
            for (int i = count; i < lastCount; i++)
                controls[i].SceneObject.SetActive(false);
            if (alwaysReposition || count != lastCount)
                Reposition();
        }
    }

    public Transform NextControl()
    {
        if (count == controls.Count)
            controls.Add(UIHelper.Clone(template!));
        Transform control = controls[count++];
        control.SceneObject.SetActive(true);
        return control;
    }

    public void Reposition()
    {
        if (root.IsAlive())
            UIUtils.LayoutOf(root.SceneObject)?.Reposition();
    }

    public void Clear()
    {
        for (int i = 0; i < count; i++)
            controls[i].SceneObject.SetActive(false);
        count = 0;
    }
}
