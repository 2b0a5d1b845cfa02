/// <summary>Stands in for a film of the publisher's.</summary>
public class LocalRewardAd : IRewardAd
{
    private const int FilmMilliseconds = 5000;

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

    public void Show()
    {
        Happened?.Invoke(RewardAdEvent.Shown, true);
        TimeInfoManager.StartTimer(FilmMilliseconds, 0, End);
    }

    public void Dispose() => isDisposed = true;

    private void End()
    {
        if (isDisposed)
            return;
        Happened?.Invoke(RewardAdEvent.Completed, true);
        Happened?.Invoke(RewardAdEvent.Rewarded, true);
        Happened?.Invoke(RewardAdEvent.Closed, true);
    }
}
