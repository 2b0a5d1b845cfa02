/// <summary>
/// Interpolates a value to its goal in a fixed time, and in few steps, to change shader values rarely. A new goal
/// restarts the time.
/// </summary>
public class Easing<T>(T start, Func<T, T, float, T> mix)
    where T : IEquatable<T>
{
    private const int Steps = 40;

    protected T source = start;
    protected T goal = start;
    protected T lastGoal = start;
    protected T current = start;

    public float startTime;

    /// <summary>The time from the start to the last step.</summary>
    public float curTime;

    /// <summary>The value of the last step.</summary>
    public T Current => current;

    /// <summary>Sets the goal; false if it was already reached.</summary>
    public bool Follow(T wanted, float now)
    {
        goal = wanted;
        if (!goal.Equals(lastGoal))
            (source, lastGoal, startTime, curTime) = (current, goal, now, 0f);
        return !source.Equals(goal);
    }

    /// <summary>Takes the next step if it is due.</summary>
    public bool Step(float now, float duration)
    {
        float elapsed = now - startTime;
        if (elapsed >= duration)
        {
            (source, curTime) = (goal, 0f); // The last step is close enough to the goal.
            return false;
        }
        if (elapsed - curTime < duration / Steps)
            return false;
        curTime = elapsed;
        current = mix(source, goal, elapsed / duration);
        return true;
    }

    /// <summary>Sets the value at once.</summary>
    public void Jump(T value) => source = goal = lastGoal = current = value;
}
