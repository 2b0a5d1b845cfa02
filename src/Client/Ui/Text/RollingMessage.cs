using Engine;

/// <summary>A message of one line. A text that is too long scrolls past once; then it fades out.</summary>
public class RollingMessage : Component
{
    public enum State
    {
        BeforeRolling,
        Rolling,
        AfterRolling,
        Closing,
        Finished,
    }

    /// <summary>The picture that fades at the end of the message.</summary>
    public Sprite? alphaSprite;
    public Label? text;
    public Widget? bg;

    /// <summary>The distance between the text and the edges of the background.</summary>
    public float minPadding = 50f;

    // Seconds.
    public float rollingDelay = 1f;
    public float closeDelay = 2f;
    public float closeTime = 1f;

    /// <summary>Units a second.</summary>
    public float rollingSpeed = 100f;

    private float remainTime;
    private float rollingTime;
    private Transform? textTr;
    private Transform? bgTr;
    private Action? onFinished;

    public State state { get; private set; }

    /// <param name="onFinished">Called once, at the end.</param>
    public void Play(string msg, Action? onFinished)
    {
        this.onFinished = onFinished;
        state = State.BeforeRolling;
        remainTime = rollingDelay;
        InitText(msg);
    }

    /// <summary>Shows the beginning of a text. False if a widget is missing.</summary>
    public bool InitText(string msg)
    {
        EnsureCreated();
        rollingTime = 0f;
        if (!textTr.IsAlive() || !bgTr.IsAlive())
        {
            textTr.OrNone()?.LocalPosition = Vector3.Zero;
            return false;
        }
        SetAlpha(1f);
        text!.Text = msg;
        text.UpdateAnchors();
        float half = text.Width / 2f;
        float left = FindEdge(bg!.Width / -2f) + minPadding;
        float right = FindEdge(bg.Width / 2f) - minPadding;
        bool fits = text.Width <= right - left;
        textTr.LocalPosition = fits ? Vector3.Zero : new(left + half, 0f, 0f);
        if (!fits)
            rollingTime = (left + text.Width - right) / rollingSpeed;
        return true;
    }

    /// <summary>Converts an x coordinate of the background to the space of the text's position.</summary>
    private float FindEdge(float place)
    {
        Vector3 edge = bgTr!.TransformPoint(new(place, 0f, 0f));
        return textTr!.Parent?.InverseTransformPoint(edge).x ?? edge.x;
    }

    public void SetAlpha(float alpha) => alphaSprite.OrNone()?.Alpha = alpha;

    public void OnFinished()
    {
        Action? finished = onFinished;
        onFinished = null;
        Guard.Tell(finished);
    }

    protected override void OnCreated()
    {
        textTr = text.OrNone()?.Transform;
        bgTr = bg.OrNone()?.Transform;
        if (textTr == null)
            Log.Warning($"Text is not set for RollingMessage of {SceneObject.Name}");
        if (bgTr == null)
            Log.Warning($"Bg is not set for RollingMessage of {SceneObject.Name}");
    }

    protected override void OnFrame()
    {
        if (state == State.Finished)
            return;
        float seconds = World.Clock.Delta;
        remainTime -= seconds;
        if (remainTime <= 0f)
            BeginNext();
        if (state == State.Rolling)
            textTr.OrNone()?.LocalPosition += new Vector3(-rollingSpeed * seconds, 0f, 0f);
        else if (state == State.Closing && closeTime > 0f)
            SetAlpha(remainTime / closeTime);
    }

    private void BeginNext()
    {
        state++;
        remainTime = state switch
        {
            State.Rolling => rollingTime,
            State.AfterRolling => closeDelay,
            State.Closing => closeTime,
            _ => 0f,
        };
        if (state != State.Finished)
            return;
        SetAlpha(0f); // The last frame may have been too long for the fade to reach 0.
        OnFinished();
    }
}
