namespace Engine;

/// <summary>
/// A queue of work for the main thread, which any thread can add to. Work that is posted while the queue is processed
/// waits for the next time. Continuations of an <c>await</c> on the main thread run here too.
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

    /// <summary>Posts work; the task completes when the work is done.</summary>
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

    /// <summary>Runs the queued work. After an exception the remaining work waits for the next call.</summary>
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

/// <summary>Resumes code after an <c>await</c> on the main thread.</summary>
internal sealed class MainThreadContext(PostedWork posted) : SynchronizationContext
{
    public override void Post(SendOrPostCallback callback, object? state) => posted.Post(() => callback(state));
}
