namespace Engine;

/// <summary>The device's lists of scores and achievements. On a device without them nobody signs in.</summary>
public class GameCenter
{
    /// <summary>Null until somebody has signed in.</summary>
    public virtual GameCenterUser? User => null;

    public virtual void Authenticate(Action<bool> answer) => answer(false);

    public virtual void LoadAchievements(Action<string[]> answer) => answer([]);

    public virtual void LoadAchievementDescriptions(Action<string[]> answer) => answer([]);

    /// <param name="achievement">Its name in the list.</param>
    /// <param name="progress">In percent.</param>
    /// <param name="answer">Hears whether it was taken.</param>
    public virtual void ReportProgress(string achievement, double progress, Action<bool> answer) => answer(false);

    public virtual void ReportScore(string leaderboard, long score, Action<bool> answer) => answer(false);

    public virtual void ShowAchievements() { }

    public virtual void ShowLeaderboard() { }
}

public sealed record GameCenterUser(string Name, string Id, bool IsUnderage);
