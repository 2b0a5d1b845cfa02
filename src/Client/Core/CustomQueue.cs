/// <summary>A first-in, first-out queue. Over its limit, if it has one, it drops the oldest value.</summary>
public class CustomQueue(int count)
{
    private readonly Queue<object?> queue = new();

    public CustomQueue()
        : this(0) { }

    public int Count => queue.Count;

    public void Enqueue(object? value)
    {
        queue.Enqueue(value);
        if (count > 0 && queue.Count > count)
            queue.Dequeue();
    }

    public object? Dequeue() => queue.Dequeue();
}

/// <summary>Thread-safe access to a <see cref="CustomQueue"/>.</summary>
public static class QueueHelper
{
    public static CustomQueue Create(int count) => new(count);

    /// <summary>Always returns 0. Null values aren't added.</summary>
    public static int Enqueue(CustomQueue? queue, object? value)
    {
        if (queue == null || value == null)
            return 0;
        lock (queue)
            queue.Enqueue(value);
        return 0;
    }

    /// <summary>Null when the queue is empty or null.</summary>
    public static object? Dequeue(CustomQueue? queue)
    {
        if (queue == null)
            return null;
        lock (queue)
            return queue.Count > 0 ? queue.Dequeue() : null;
    }
}
