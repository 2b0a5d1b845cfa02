namespace Engine;

/// <summary>The device's leaderboards and achievements. On a device without them no user is ever signed in.</summary>
public class GameCenter
{
    /// <summary>The signed-in user; null while there is none.</summary>
    public virtual GameCenterUser? User => null;

    public virtual void Authenticate(Action<bool> answer) => answer(false);

    public virtual void LoadAchievements(Action<string[]> answer) => answer([]);

    public virtual void LoadAchievementDescriptions(Action<string[]> answer) => answer([]);

    /// <param name="achievement">The achievement's id.</param>
    /// <param name="progress">In percent.</param>
    /// <param name="answer">Called with whether the service accepted the report.</param>
    public virtual void ReportProgress(string achievement, double progress, Action<bool> answer) => answer(false);

    public virtual void ReportScore(string leaderboard, long score, Action<bool> answer) => answer(false);

    public virtual void ShowAchievements() { }

    public virtual void ShowLeaderboard() { }
}

/// <summary>Who is signed in to the device's leaderboards.</summary>
public sealed record GameCenterUser(string Name, string Id, bool IsUnderage);
