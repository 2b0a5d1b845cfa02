using Engine;

/// <summary>Writes a label's text letter by letter, and hides it some time later.</summary>
public class ShowTextLiterally : Component
{
    /// <summary>Another pause after each letter of a range.</summary>
    [Data]
    public class ShowInfo
    {
        public int charIndexBegin;

        /// <summary>The last letter that belongs to the range.</summary>
        public int charIndexEnd;

        /// <summary>Seconds until the next letter.</summary>
        public float duration;
    }

    // Seconds.
    public float delayTime;
    public float lifeTime = 2f;

    /// <summary>Seconds between two letters; 0 shows the whole text at once, and never hides it.</summary>
    public float showInterval = 0.1f;

    /// <summary>Whether to use the pauses of <see cref="advanedShowInfos"/>.</summary>
    public bool useAdvancedMode;
    public ShowInfo[] advanedShowInfos = [];

    private Label? label;
    private string originalKey = "";
    private string originalText = "";
    private float runningTime;
    private int curLength;
    private float nextShowTime;

    protected override void OnCreated()
    {
        label = GetComponent<Label>();
        (originalKey, originalText) = (label?.Key ?? "", label?.Text ?? "");
    }

    protected override void OnEnabled()
    {
        runningTime = 0f;
        curLength = 0;
        nextShowTime = delayTime;
        World.Localization.Changed += Translate;
        Translate();
    }

    protected override void OnDisabled() => World.Localization.Changed -= Translate;

    protected override void OnFrame()
    {
        if (!useAdvancedMode && showInterval <= 0f)
            return;
        runningTime += World.Clock.Delta;
        if (runningTime > delayTime + lifeTime)
        {
            SceneObject.SetActive(false);
            return;
        }
        nextShowTime -= World.Clock.Delta;
        // In the advanced mode one letter a frame at most; otherwise all that are due appear at once.
        do
        {
            if (nextShowTime > 0f || curLength >= originalText.Length)
                return;
            ShowNext();
        } while (!useAdvancedMode);
    }

    private void Translate()
    {
        if (originalKey != "")
            originalText = World.Localization.Get(originalKey);
        curLength = Math.Min(curLength, originalText.Length);
        label.OrNone()?.Text = showInterval > 0f ? originalText[..curLength] : originalText;
    }

    private void ShowNext()
    {
        nextShowTime += useAdvancedMode ? FindPause(curLength) : showInterval;
        curLength++;
        label.OrNone()?.Text = originalText[..curLength];
    }

    private float FindPause(int letter) =>
        Array.Find(advanedShowInfos, info => info.charIndexBegin <= letter && letter <= info.charIndexEnd)?.duration
        ?? 0f;
}
