namespace Engine;

/// <summary>Plays an object's tweens at an event of its own object, such as a click on a button.</summary>
public sealed class TweenTrigger : Component
{
    /// <summary>The object whose tweens play; null for this object.</summary>
    public SceneObject? Target { get; set; }

    public WidgetMoment Moment { get; set; }
    public TweenDirection Direction { get; set; } = TweenDirection.Forward;

    /// <summary>Plays from the beginning each time; otherwise from where the tweens are.</summary>
    public bool Restarts { get; set; }

    /// <summary>Plays the tweens of the objects below as well.</summary>
    public bool IncludesChildren { get; set; }

    /// <summary>Activates the target before playing.</summary>
    public bool ActivatesTarget { get; set; }

    public void Play()
    {
        SceneObject target = Target.OrNone() ?? SceneObject;
        if (ActivatesTarget)
            target.SetActive(true);
        Tweener[] tweens = IncludesChildren
            ? target.GetComponentsInChildren<Tweener>()
            : target.GetComponents<Tweener>();
        foreach (Tweener tween in tweens)
        {
            tween.Play(Direction);
            if (Restarts)
                tween.ResetToBeginning();
        }
    }

    protected internal override void OnEnabled() => PlayAt(WidgetMoment.Enable);

    protected internal override void OnDisabled() => PlayAt(WidgetMoment.Disable);

    private void OnClick() => PlayAt(WidgetMoment.Click);

    private void OnPress(bool isPressed) => PlayAt(isPressed ? WidgetMoment.Press : WidgetMoment.Release);

    private void OnHover(bool isOver) => PlayAt(isOver ? WidgetMoment.HoverBegin : WidgetMoment.HoverEnd);

    private void PlayAt(WidgetMoment moment)
    {
        if (moment == Moment && Enabled)
            Play();
    }
}
