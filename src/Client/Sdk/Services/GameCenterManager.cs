/*
 * Signs the player in to the device's game service and passes scores and achievements on to it.
 * Authenticate comes first: its answer arrives in HandleAuthenticated, which logs the user,
 * requests the achievements and their descriptions for the log alone, and then tells the caller.
 * The reporting and showing methods check Service.User at each call, so a score reported while it
 * is null is dropped, not queued.
 */
using Engine;

/// <summary>Scores and achievements in the device's own game service.</summary>
public class GameCenterManager : Component
{
    public delegate void AuthCallback(bool success, GameCenterUser? localUser);

    /// <summary>
    /// A single slot: a later Authenticate replaces it, and an answer goes to whatever it holds on
    /// arrival.
    /// </summary>
    private AuthCallback? authCallback;

    private GameCenter Service => World.GameCenter;

    public void Authenticate(AuthCallback? authCallback)
    {
        this.authCallback = authCallback;
        Service.Authenticate(HandleAuthenticated);
    }

    // Nothing is sent unless the player has signed in.

    public void ReportProgress(string achievementId, double progress)
    {
        if (Service.User != null)
            Service.ReportProgress(
                achievementId,
                progress,
                success => Log.Info($"*** 成就进度上传: success = {success}")
            );
    }

    public void ShowAchievements()
    {
        if (Service.User != null)
            Service.ShowAchievements();
    }

    public void ReportScore(string leaderboardId, long score)
    {
        if (Service.User != null)
            Service.ReportScore(leaderboardId, score, HandleScoreReported);
    }

    public void ShowLeaderboard()
    {
        if (Service.User != null)
            Service.ShowLeaderboard();
    }

    public void HandleScoreReported(bool success) => Log.Info($"*** 排名积分上传: success = {success}");

    private void HandleAuthenticated(bool success)
    {
        // May be null, which leaves blanks in the log and reaches the callback as null.
        GameCenterUser? user = Service.User;
        Log.Info($"*** HandleAuthenticated: success = {success}");
        Log.Info($"UserName:{user?.Name}\nUser ID:{user?.Id} \nIsUnderage: {user?.IsUnderage}");
        if (success)
        {
            Service.LoadAchievements(found => Write("*** HandleAchievementsLoaded", "*   achievement = ", found));
            Service.LoadAchievementDescriptions(found =>
                Write("*** HandleAchievementDescriptionsLoaded", "*   achievementDescription = ", found)
            );
        }
        // The lambda is static and captures nothing, so the result and the user travel as its
        // argument.
        Guard.Tell(authCallback, (success, user), static (tell, what) => tell(what.success, what.user));
    }

    private static void Write(string title, string entry, string[] found)
    {
        Log.Info(title);
        foreach (string text in found)
            Log.Info(entry + text);
    }
}
