/// <summary>A short film that rewards who watches it. Its events come on any thread.</summary>
public interface IRewardAd : IDisposable
{
    /// <summary>Called when the advertisement can be shown.</summary>
    Action? Loaded { get; set; }

    /// <summary>Called when all of the advertisement is on the device.</summary>
    Action? Cached { get; set; }

    PublisherFailure? LoadFailed { get; set; }

    /// <summary>Told what happens while the film is shown. The flag is true unless a reward is refused.</summary>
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

/// <param name="CodeID">Names the film's place in the game.</param>
/// <param name="Orientation">1 for an upright picture, 2 for a wide one.</param>
/// <param name="UserID">Who gets the reward.</param>
/// <param name="RewardName">What the reward is.</param>
/// <param name="RewardAmount">How much of it.</param>
/// <param name="Extra">Whatever the game's server wants to know of it.</param>
public sealed record RewardAdRequest(
    string CodeID,
    int Orientation,
    string UserID,
    string RewardName,
    int RewardAmount,
    string Extra
);
