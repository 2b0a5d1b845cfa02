/// <summary>A short film that rewards the player for watching it. Its events come on any thread.</summary>
public interface IRewardAd : IDisposable
{
    /// <summary>Called when the advertisement can be shown.</summary>
    Action? Loaded { get; set; }

    /// <summary>Called when the whole film has been downloaded.</summary>
    Action? Cached { get; set; }

    PublisherFailure? LoadFailed { get; set; }

    /// <summary>Called for each event while the film is shown. The flag is false if a reward is refused.</summary>
    Action<RewardAdEvent, bool>? Happened { get; set; }

    void Load(RewardAdRequest request);

    void Show();
}

/// <summary>What happens to an advertisement. Scripts get the numbers.</summary>
public enum RewardAdEvent
{
    Shown = 3,
    Clicked = 4,
    Closed = 5,
    Completed = 6,
    Failed = 7,
    Rewarded = 8,
    Skipped = 9,
}

/// <param name="CodeID">The id of the film's place in the game.</param>
/// <param name="Orientation">1 for portrait, 2 for landscape.</param>
/// <param name="UserID">Who gets the reward.</param>
/// <param name="RewardName">The kind of reward.</param>
/// <param name="RewardAmount">The amount of the reward.</param>
/// <param name="Extra">Further data for the game's server.</param>
public sealed record RewardAdRequest(
    string CodeID,
    int Orientation,
    string UserID,
    string RewardName,
    int RewardAmount,
    string Extra
);
