/*
 * Plays a list of texts on a timer and then deactivates its own scene object. Begin stores the
 * list and shows the first text at once; OnFrame then drives Advance, which moves on whenever the
 * interval has run out. ShowText writes into the plain or the rich label, and ShowRoots activates
 * the matching root only while the speaker is on screen and near.
 */
using Engine;

/// <summary>A speech bubble. Shows its texts one after another, if the local player is near enough.</summary>
public class Dialogue3DHandler : Component
{
    private const float UsualInterval = 2f;
    private const float MinInterval = 0.001f;

    private readonly List<string> texts = [];
    private bool isRichText;
    private bool isRunning;
    private bool isOnScreen = true;
    private float timeLeft;
    private int textIndex;
    private Label? plainText;
    private RichText? richText;

    /// <summary>How long each text is shown, in seconds.</summary>
    public float textInverval = UsualInterval;

    /// <summary>The maximum distance between the speaker and the local player.</summary>
    public float visibleDiatance = 15f;

    public SceneObject? plainTextRoot;
    public SceneObject? richTextRoot;

    /// <summary>The speaker's position.</summary>
    [NotData]
    public Transform? owner { get; set; }

    /// <param name="interval">Seconds for each text; 0 for the default.</param>
    public void Begin(List<string> texts, bool isRichText, Transform? owner, float interval)
    {
        if (texts.Count == 0)
            return;
        Lists.Refill(this.texts, texts);
        this.isRichText = isRichText;
        // A missing or destroyed speaker doesn't replace the one already set.
        this.owner = owner.OrNone() ?? this.owner;
        textInverval = interval <= MinInterval ? UsualInterval : interval;
        timeLeft = 0f;
        textIndex = 0;
        isRunning = true;
        SceneObject.SetActive(true);
        // With timeLeft at 0, this shows the first text without waiting for a frame. Two texts at
        // 2 seconds each appear at 0 and 2, and the bubble closes at 4.
        Advance(0f);
    }

    public void ShowText(string text)
    {
        // The labels are looked up in OnCreated, so that must have run before they are written to.
        EnsureCreated();
        ShowRoots();
        if (!isRichText)
        {
            plainText?.Key = text;
            return;
        }
        richText?.Html = text;
        richText?.UpdateLayout();
    }

    /// <summary>
    /// Without a living speaker or a local player, the bubble counts as near. Squares are compared,
    /// so 15 metres means at most 225.
    /// </summary>
    public bool IsInVisibleDistance() =>
        !owner.IsAlive()
        || RoomStatic.GetSelfPlayer() is not { } self
        || (self.Transform.Position - owner.Position).SqrMagnitude <= visibleDiatance * visibleDiatance;

    /// <summary>Called when the speaker enters or leaves the screen.</summary>
    public void UpdateVisibleStatus(bool visible)
    {
        isOnScreen = visible;
        ShowRoots();
    }

    protected override void OnCreated()
    {
        plainText = SceneObject.GetComponentInChildren<Label>(includeInactive: true);
        richText = SceneObject.GetComponentInChildren<RichText>(includeInactive: true);
    }

    protected override void OnFrame()
    {
        if (isRunning)
            Advance(World.Clock.Delta);
    }

    /// <summary>
    /// Runs when a text starts or the screen status changes, not every frame, so the distance is
    /// judged at those moments.
    /// </summary>
    private void ShowRoots()
    {
        bool canBeRead = isOnScreen && IsInVisibleDistance();
        plainTextRoot.OrNone()?.SetActive(!isRichText && canBeRead);
        richTextRoot.OrNone()?.SetActive(isRichText && canBeRead);
    }

    private void Advance(float seconds)
    {
        timeLeft -= seconds;
        if (timeLeft > 0f)
            return;
        timeLeft = textInverval;
        if (textIndex < texts.Count)
        {
            ShowText(texts[textIndex++]);
            return;
        }
        isRunning = false;
        SceneObject.SetActive(false);
    }
}
