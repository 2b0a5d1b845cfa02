using Engine;

/// <summary>Gives the next control of a list.</summary>
public delegate Transform CtrlGetter();

/// <summary>A list whose controls are copies of one template, used again and again.</summary>
public class UIDynamicContainer
{
    private readonly List<Transform> controls = [];
    private readonly Transform? template;

    public int count { get; private set; }

    public UIDynamicContainer(Transform? template)
    {
        this.template = template;
        template?.SceneObject.SetActive(false);
    }

    /// <summary>Fills the list anew: the action takes a control for each entry.</summary>
    public void Update(Action<CtrlGetter> action, bool alwaysReposition = false) { }

    public void Reposition() { }

    public void Clear()
    {
        for (int i = 0; i < count; i++)
            controls[i].SceneObject.SetActive(false);
        count = 0;
    }
}
