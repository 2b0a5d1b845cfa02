/*
 * Presents its own fields as a single step for TweenSteps to play. StepAt passes on the channel
 * objects themselves, so changes to them count until the step is played.
 */
using Engine;

/// <summary>Animates an object when it appears. All enabled channels play at once.</summary>
public partial class UITweenerEx : TweenSteps
{
    public EaseMethod method = EaseMethod.EaseIn;
    public Position position = new();
    public Rotation rotation = new();
    public Scale scaling = new();
    public Alpha alpha = new();
    public WidgetSize widgetSize = new();
    public CloseAction closeAction = new();
    public EventAction eventAction = new();

    /// <summary>
    /// Without an enabled channel there is no step, so TweenSteps neither plays anything nor blocks
    /// input.
    /// </summary>
    protected override int StepCount => StepAt(0).ChannelCount > 0 ? 1 : 0;

    protected override UITweenerSequence.Tween StepAt(int index) =>
        new()
        {
            method = method,
            position = position,
            rotation = rotation,
            scaling = scaling,
            alpha = alpha,
            size = widgetSize,
            close = closeAction,
            eventAction = eventAction,
        };

    protected override void Stop(Tweener tween)
    {
        base.Stop(tween);
        tween.Enabled = false;
    }
}
