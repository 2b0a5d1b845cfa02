using Engine;

/// <summary>
/// The header of a part that opens and closes. It only shows the state: a <see cref="TweenTrigger"/> on the same object
/// moves the part.
/// </summary>
public class UIAccordion : Component
{
    private bool panelShowed;

    /// <summary>Shows while the part is closed.</summary>
    public SceneObject? collapse;

    /// <summary>Shows while the part is open.</summary>
    public SceneObject? expand;

    /// <summary>The part, with the tween that opens and closes it.</summary>
    public SceneObject? panel;

    protected override void OnStart()
    {
        ShowState();
        if (panel.OrNone()?.GetComponent<Tweener>() is not { } tween)
            return;
        tween.SetListener(ended =>
        {
            panelShowed &= ended.Direction == TweenDirection.Forward;
            ShowState();
        });
    }

    private void OnClick()
    {
        panelShowed = !panelShowed;
        if (panelShowed)
            ShowState();
    }

    private void ShowState()
    {
        collapse.OrNone()?.SetActive(!panelShowed);
        expand.OrNone()?.SetActive(panelShowed);
    }
}
