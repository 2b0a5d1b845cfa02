namespace Engine;

/// <summary>
/// Work for the main thread, from any thread, in the order of posting. What is posted while the queue is being drained
/// waits for the next drain. Awaited operations resume here too.
/// </summary>
public sealed class PostedWork
{
    private readonly Lock gate = new();
    private List<Action> waiting = [];
    private List<Action> running = [];

    public void Post(Action work)
    {
        lock (gate)
            waiting.Add(work);
    }

    internal void Drain()
    {
        lock (gate)
            (waiting, running) = (running, waiting);
        foreach (Action work in running)
        {
            try
            {
                work();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "Posted work");
            }
        }
        running.Clear();
    }
}

/// <summary>Brings what follows an <c>await</c> on the main thread back to it.</summary>
internal sealed class MainThreadContext(PostedWork posted) : SynchronizationContext
{
    public override void Post(SendOrPostCallback callback, object? state) => posted.Post(() => callback(state));
}
