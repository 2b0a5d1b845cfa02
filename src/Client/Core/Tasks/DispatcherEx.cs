using Engine;

/// <summary>
/// Hands work to the main thread, where all game logic runs. What is posted runs in its order at two places of every
/// frame; see <see cref="PostedWork"/>.
/// </summary>
public class DispatcherEx : Component
{
    /// <summary>From any thread. When the game has ended, nothing is left to run the work.</summary>
    public static void RunOnMainThread(Action action)
    {
        if (World.Exists)
            World.Current.Posted.Post(action);
    }

    /// <summary>As <see cref="RunOnMainThread"/>, for a thread that waits until the work is done.</summary>
    public static Task AwaitOnMainThread(Action action)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        RunOnMainThread(() =>
        {
            try
            {
                action();
            }
            finally
            {
                done.SetResult();
            }
        });
        return done.Task;
    }
}
