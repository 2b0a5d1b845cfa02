using KvPackSystem;

/// <summary>Replaces a film with a poster for some seconds, which the player may leave before its end.</summary>
public class LocalRewardAd : IRewardAd
{
    private const string Film = "RewardFilm";

    private RewardFilm? film;
    private bool isShown;
    private bool isDisposed;

    public Action? Loaded { get; set; }

    public Action? Cached { get; set; }

    public PublisherFailure? LoadFailed { get; set; }

    public Action<RewardAdEvent, bool>? Happened { get; set; }

    public void Load(RewardAdRequest request) =>
        LocalPublisher.Later(() =>
        {
            Loaded?.Invoke();
            Cached?.Invoke();
        });

    /// <summary>Only the first call counts, so that a double click doesn't show a second film.</summary>
    public void Show()
    {
        if (isShown)
            return;
        isShown = true;
        ResourceManager.Instance.LoadUI(Film, made => Begin(made?.GetComponent<RewardFilm>()));
    }

    public void Dispose()
    {
        isDisposed = true;
        film?.Close();
        film = null;
    }

    private void Begin(RewardFilm? loaded)
    {
        film = loaded;
        if (isDisposed)
            Dispose();
        else if (loaded != null)
            loaded.Begin(Tell);
        else
        {
            Tell(RewardAdEvent.Failed);
            Tell(RewardAdEvent.Closed);
        }
    }

    private void Tell(RewardAdEvent what) => Happened?.Invoke(what, true);
}
