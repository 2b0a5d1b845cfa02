using Engine;
using Korvane;
using KvPackSystem;

/// <summary>The screen of <see cref="LocalRewardAd"/>.</summary>
public class RewardFilm : Component
{
    private Action<RewardAdEvent>? listener;
    private float start;
    private bool isOver;

    public float seconds = 6f;
    public ProgressBar? progress;

    /// <summary>The text on the button that leaves the film.</summary>
    public Label? leaveText;

    public void Begin(Action<RewardAdEvent> listener)
    {
        this.listener = listener;
        start = World.Clock.RealTime;
        listener(RewardAdEvent.Shown);
    }

    /// <summary>Called when the player clicks the film.</summary>
    public void Touch() => listener?.Invoke(RewardAdEvent.Clicked);

    /// <summary>Closes the film. Before its end there is no reward.</summary>
    public void Leave()
    {
        if (!isOver)
            listener?.Invoke(RewardAdEvent.Skipped);
        listener?.Invoke(RewardAdEvent.Closed);
    }

    public void Close() => ResourceManager.Instance.Unload(SceneObject, force: true);

    /// <summary>Only the button closes a film, so the back key is disabled.</summary>
    protected override void OnEnabled() => GameManager.Instance?.enableEscapeKey = false;

    protected override void OnDisabled() => GameManager.Instance?.enableEscapeKey = true;

    protected override void OnFrame()
    {
        if (listener == null || isOver)
            return;
        progress!.Value = (World.Clock.RealTime - start) / seconds;
        if (World.Clock.RealTime < start + seconds)
            return;
        isOver = true;
        leaveText!.Key = "CLOSE";
        listener(RewardAdEvent.Completed);
        listener(RewardAdEvent.Rewarded);
    }
}
