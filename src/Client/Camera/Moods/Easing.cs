/// <summary>
/// A value that goes to its goal in a fixed time and in few steps, so that shaders are told seldom. A new goal on the way
/// begins the time anew.
/// </summary>
internal sealed class Easing<T>(T start, Func<T, T, float, T> mix, Action<T> write)
    where T : IEquatable<T>
{
    private const int Steps = 40;

    private T source = start;
    private T goal = start;
    private float startTime;
    private float lastStep;

    /// <summary>The value on its way, as the last step left it.</summary>
    public T Current { get; private set; } = start;

    /// <summary>Takes a step from the present value towards a goal.</summary>
    /// <returns>False when there is too little time for the way.</returns>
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
            source = goal; // The last step stays: nobody sees the difference.
        }
        else if (elapsed - lastStep >= duration / Steps)
        {
            lastStep = elapsed;
            Current = mix(source, goal, elapsed / duration);
            write(Current);
        }
        return true;
    }

    /// <summary>Is there at once, without writing anything.</summary>
    public void Jump(T value) => source = goal = Current = value;
}
