namespace Engine;

/// <summary>
/// Work for the main thread, from any thread, in the order of posting. What is posted while the queue is being drained
/// waits for the next drain. Awaited operations resume here too.
/// </summary>
public sealed class PostedWork
{
    private readonly Lock gate = new();
    private readonly List<Action> waiting = [];
    private readonly List<Action> running = [];

    public void Post(Action work)
    {
        lock (gate)
            waiting.Add(work);
    }

    /// <summary>Posts work for a thread that waits until it is done.</summary>
    public Task PostAndWait(Action work)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try
            {
                work();
            }
            finally
            {
                done.SetResult();
            }
        });
        return done.Task;
    }

    /// <summary>An exception ends the drain; the next one begins with what was left.</summary>
    internal void Drain()
    {
        lock (gate)
        {
            running.AddRange(waiting);
            waiting.Clear();
        }
        int done = 0;
        try
        {
            while (done < running.Count)
                running[done++]();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Posted work");
        }
        running.RemoveRange(0, done);
    }
}

/// <summary>Brings what follows an <c>await</c> on the main thread back to it.</summary>
internal sealed class MainThreadContext(PostedWork posted) : SynchronizationContext
{
    public override void Post(SendOrPostCallback callback, object? state) => posted.Post(() => callback(state));
}
