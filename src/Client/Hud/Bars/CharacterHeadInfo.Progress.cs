using Engine;

public partial class CharacterHeadInfo
{
    /// <summary>A progress bar with an optional label.</summary>
    public class Progress(SceneObject go)
    {
        private ProgressBar? slider = go.GetComponent<ProgressBar>();
        private UIAnimatedSlider? animatedSlider = go.GetComponent<UIAnimatedSlider>();
        private Label? label = go.Transform.Find("Label")?.GetComponent<Label>();
        private (int Current, int Maximum)? written;

        public SceneObject go { get; } = go;

        /// <summary>The value at which the opening animation ends.</summary>
        public float targetValue { get; set; } = 1f;

        /// <summary>Only bars with a shadow have the opening animation.</summary>
        internal bool CanOpen => animatedSlider != null;

        internal float Value
        {
            get => animatedSlider?.value ?? slider?.Value ?? 0f;
            set
            {
                if (animatedSlider != null)
                    animatedSlider.value = value;
                else
                    slider?.Value = value;
            }
        }

        public void Update(double current, double maximum)
        {
            Value = ShareOf(current, maximum);
            var texts = (MathHelper.CeilToInt(current), MathHelper.CeilToInt(maximum));
            if (label == null || texts == written)
                return;
            written = texts;
            label.Text = $"{texts.Item1} / {texts.Item2}";
        }

        /// <summary>Drops the widgets, so that later updates have no effect.</summary>
        public void Clear() => (slider, animatedSlider, label) = (null, null, null);

        internal void HideShadow() => animatedSlider?.shandow.OrNone()?.Value = 0f;

        /// <summary>Returns 0 if the maximum is 0.</summary>
        internal static float ShareOf(double current, double maximum) =>
            maximum > 0.0 ? (float)(current / maximum) : 0f;
    }
}
