/// <summary>
/// Interpolates a value to its goal in a fixed time. It writes only a few steps, to change shader values rarely. A new
/// goal restarts the time.
/// </summary>
internal sealed class Easing<T>(T start, Func<T, T, float, T> mix, Action<T> write)
    where T : IEquatable<T>
{
    private const int Steps = 40;

    private T source = start;
    private T goal = start;
    private float startTime;
    private float lastStep;

    /// <summary>The value that was written last.</summary>
    public T Current { get; private set; } = start;

    /// <summary>Sets the goal and writes the next step if it is due.</summary>
    /// <returns>False if the duration is too short.</returns>
    public bool Follow(T wanted, float now, float duration)
    {
        const float shortest = 0.1f;
        if (!wanted.Equals(goal))
            (source, goal, startTime, lastStep) = (Current, wanted, now, 0f);
        if (source.Equals(goal))
            return true;
        if (duration < shortest)
            return false;
        float elapsed = now - startTime;
        if (elapsed >= duration)
        {
            source = goal; // Current keeps the last step, which is close enough to the goal.
        }
        else if (elapsed - lastStep >= duration / Steps)
        {
            lastStep = elapsed;
            Current = mix(source, goal, elapsed / duration);
            write(Current);
        }
        return true;
    }

    /// <summary>Sets the value at once, without writing it.</summary>
    public void Jump(T value) => source = goal = Current = value;
}
