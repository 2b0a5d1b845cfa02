/*
 * Hands its steps to TweenSteps in array order; an empty array plays nothing. Only the first
 * step's relative channels are shifted back beforehand, so those of later steps start from
 * wherever the object then is.
 */
using Engine;

/// <summary>Animates an object in several steps when it appears.</summary>
public class UITweenerSequence : TweenSteps
{
    public Tween[] tweens = [];

    protected override int StepCount => tweens.Length;

    protected override Tween StepAt(int index) => tweens[index];

    /// <summary>One step.</summary>
    [Data]
    public class Tween
    {
        public EaseMethod method = EaseMethod.EaseIn;
        public UITweenerEx.Position position = new();
        public UITweenerEx.Rotation rotation = new();
        public UITweenerEx.Scale scaling = new();
        public UITweenerEx.Alpha alpha = new();
        public UITweenerEx.CloseAction close = new();
        public UITweenerEx.WidgetSize size = new();
        public UITweenerEx.EventAction eventAction = new();

        /// <summary>
        /// TweenSteps ends the step after this many callbacks: with position and alpha enabled, at
        /// the second. A channel played but not counted here would let the step end early.
        /// </summary>
        internal int ChannelCount =>
            Count(position.enable)
            + Count(rotation.enable)
            + Count(scaling.enable)
            + Count(alpha.enable)
            + Count(size.enable)
            + Count(close.enable)
            + Count(eventAction.enable);

        private static int Count(bool enable) => enable ? 1 : 0;
    }
}
