/*
 * Checks how tweens start, wait, finish, turn back and are replaced, and the values of the easing
 * curves. Tests begin a tween on a widget, let time pass in small frames through Run or
 * World.Step, and read the widget's property or the calls to the finish callbacks.
 */
using Engine;

public class TweenTests : UiTest
{
    [Fact]
    public void A_tween_of_zero_length_finishes_once_on_the_next_frame()
    {
        Widget widget = Add<Widget>("Window", 0f, 0f, 100, 100);
        int finished = 0;
        PositionTween tween = PositionTween.Begin(widget.SceneObject, 0f, new(50f, 0f, 0f));
        // Set after Begin and still called, because even a tween of zero length waits for a frame.
        tween.Finished = _ => finished++;
        Assert.Equal(0, finished);

        World.Step();
        World.Step();
        World.Step();

        Assert.Equal(1, finished);
        Assert.Equal(50f, widget.Transform.LocalPosition.x);
    }

    [Fact]
    public void Two_tweens_of_one_kind_on_one_object_are_one_component()
    {
        Widget widget = Add<Widget>("Window", 0f, 0f, 100, 100);
        ScaleTween first = ScaleTween.Begin(widget.SceneObject, 1f, Vector3.One * 2f);
        Run(0.5f);
        Assert.Equal(1.5f, widget.Transform.LocalScale.x, 0.05f);

        ScaleTween second = ScaleTween.Begin(widget.SceneObject, 1f, Vector3.One);
        Assert.Same(first, second);
        // The restarted tween sets out from the present scale, 1.5, and not from 1, so nothing
        // jumps.
        Assert.Equal(1.5f, second.From.x, 0.05f);
        Run(1.1f);
        Assert.Equal(1f, widget.Transform.LocalScale.x);
    }

    [Fact]
    public void A_new_finish_callback_replaces_the_old_one_and_a_single_one_is_called_once()
    {
        Widget widget = Add<Widget>("Window", 0f, 0f, 100, 100);
        var called = new List<string>();
        AlphaTween tween = AlphaTween.Begin(widget.SceneObject, 0.1f, 0f);
        tween.Finished = _ => called.Add("old");
        tween.Finished = _ => called.Add("new");
        tween.FinishedOnce = _ => called.Add("never");
        tween.FinishedOnce = _ => called.Add("once");

        Run(0.2f);
        tween.PlayReverse();
        Run(0.2f);

        // The first finish calls both callbacks. FinishedOnce is then used up, so the way back
        // calls only "new".
        Assert.Equal(["new", "once", "new"], called);
        Assert.Equal(1f, widget.Alpha);
        Assert.Equal(TweenDirection.Reverse, tween.Direction);
        Assert.False(tween.Enabled);
    }

    [Fact]
    public void Delays_pass_first_and_scaled_tweens_wait_in_a_paused_game()
    {
        Widget widget = Add<Widget>("Window", 0f, 0f, 100, 100);
        WidthTween tween = WidthTween.Begin(widget.SceneObject, 1f, 200);
        tween.Delay = 0.5f;
        Run(0.45f);
        Assert.Equal(100, widget.Width);

        World.Clock.TimeScale = 0f;
        Run(0.6f);
        // 0.45 + 0.6 - 0.5 of delay leaves about 0.55 of the way from 100 to 200, near 155. The
        // paused clock doesn't matter until IgnoresTimeScale is false.
        Assert.InRange(widget.Width, 145, 165);
        tween.IgnoresTimeScale = false;
        int width = widget.Width;
        Run(0.5f);
        Assert.Equal(width, widget.Width);
    }

    [Theory]
    [InlineData(EaseMethod.Linear, 0.5f)]
    [InlineData(EaseMethod.EaseIn, 0.293f)]
    [InlineData(EaseMethod.EaseOut, 0.707f)]
    [InlineData(EaseMethod.EaseInOut, 0.5f)]
    [InlineData(EaseMethod.BounceIn, 0.234f)]
    [InlineData(EaseMethod.BounceOut, 0.766f)]
    public void Every_method_begins_and_ends_exactly(EaseMethod method, float half)
    {
        Assert.Equal(0f, Tweener.Ease(method, 0f), 1e-5f);
        Assert.Equal(half, Tweener.Ease(method, 0.5f), 1e-3f);
        Assert.Equal(1f, Tweener.Ease(method, 1f), 1e-5f);
    }

    private void Run(float seconds)
    {
        // The small margin stops rounding errors in the sum from adding a frame: 0.45 seconds are
        // nine steps.
        for (float time = 0f; time < seconds - 1e-4f; time += 0.05f)
            World.Step(0.05f);
    }
}
