using KvPackSystem;

/// <summary>Stands in for a film of the publisher's: a poster for some seconds, which the player may leave before its end.</summary>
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

    /// <summary>Whoever asks again, such as by a double click, gets no second film over the first.</summary>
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
