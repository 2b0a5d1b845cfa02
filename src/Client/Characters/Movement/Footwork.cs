using Engine;

/// <summary>
/// Shows a figure running or standing, and sets the speed of its run clip, by how fast it really moves. Against a wall
/// it stands.
/// </summary>
/// <param name="clips">With one clip called "Run" and one called "Idle".</param>
/// <param name="clipPace">Units a second that the steps of the clip are made for.</param>
public sealed class Footwork(ClipPlayer clips, float clipPace)
{
    private const float Fade = 0.12f;

    // Relative to the clip's pace. A slower figure is being pushed, not running.
    private const float Least = 0.15f;

    // A faster figure was moved elsewhere, not running.
    private const float Most = 8f;

    // Smooths the speed, since simulated figures don't move in every frame.
    private const float SecondsToNotice = 0.06f;

    private readonly ClipState? run = clips["Run"];
    private Vector3 place = clips.Transform.Position;
    private float pace;

    /// <summary>The foot that is on the ground: 1 or 2; 0 while the figure stands.</summary>
    public int Step { get; private set; }

    /// <summary>Call it once a frame, when the figure has moved.</summary>
    /// <param name="seconds">Since the last frame.</param>
    /// <param name="isShown">False while the figure does something else.</param>
    public void Follow(float seconds, bool isShown = true)
    {
        Vector3 way = clips.Transform.Position - place;
        place = clips.Transform.Position;
        if (seconds <= 0f)
            return;
        way.y = 0f;
        float now = way.Magnitude / seconds / clipPace;
        pace = Mathf.Lerp(pace, now < Most ? now : 0f, seconds / SecondsToNotice);
        if (isShown)
            Show();
    }

    private void Show()
    {
        bool isRunning = pace > Least;
        string clip = isRunning ? "Run" : "Idle";
        if (!clips.IsPlaying(clip))
            clips.CrossFade(clip, Fade);
        run?.Speed = pace;
        Step = isRunning && run != null ? FootOf(run) : 0;
    }

    /// <summary>1 or 2: a foot comes down at the beginning of the clip, the other in its middle.</summary>
    internal static int FootOf(ClipState run) => run.Clip.IsAlive() ? 1 + (int)(run.Time / run.Clip.Length * 2f) : 0;
}
