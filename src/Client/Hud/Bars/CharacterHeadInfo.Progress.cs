using Engine;

public partial class CharacterHeadInfo
{
    /// <summary>One bar.</summary>
    public class Progress(SceneObject go)
    {
        private ProgressBar? slider = go.GetComponent<ProgressBar>();
        private UIAnimatedSlider? anmSlider = go.GetComponent<UIAnimatedSlider>();
        private Label? label = go.Transform.Find("Label")?.GetComponent<Label>();
        private (int Current, int Maximum)? written;

        public SceneObject go { get; } = go;

        /// <summary>Where the bar stops when it opens.</summary>
        public float targetValue { get; set; } = 1f;

        /// <summary>Only a bar with a shadow fills itself up.</summary>
        internal bool CanOpen => anmSlider != null;

        internal float Value
        {
            get => anmSlider?.value ?? slider?.Value ?? 0f;
            set
            {
                if (anmSlider != null)
                    anmSlider.value = value;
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

        /// <summary>Lets go of what it shows: from then on nothing changes there.</summary>
        public void Clear() => (slider, anmSlider, label) = (null, null, null);

        internal void HideShadow() => anmSlider?.shandow.OrNone()?.Value = 0f;

        /// <summary>There may be nothing to have a share of.</summary>
        internal static float ShareOf(double current, double maximum) =>
            maximum > 0.0 ? (float)(current / maximum) : 0f;
    }
}
