using System.Collections;

/// <summary>
/// Lets a coroutine start jobs in batches: yielded after each start, it pauses the coroutine once the batch is full,
/// until all jobs of the batch are done. Not used by the game.
/// </summary>
public class WaitForJobExecute(int max, int total) : IEnumerator
{
    private int doneJobCount;

    public WaitForJobExecute()
        : this(1) { }

    public WaitForJobExecute(int max)
        : this(max, max) { }

    public int ExecutingJobCount { get; set; }
    public int MaxExecutingJobCount { get; set; } = max;

    /// <summary>Jobs of the batches that aren't over yet.</summary>
    public int TotalJobCount { get; set; } = total;

    object IEnumerator.Current => 0;

    public void Start() => ExecutingJobCount++;

    public void Done()
    {
        doneJobCount++;
        if (doneJobCount % MaxExecutingJobCount != 0)
            return;
        ExecutingJobCount = 0;
        TotalJobCount -= doneJobCount;
        if (TotalJobCount > 0 && TotalJobCount < MaxExecutingJobCount)
            MaxExecutingJobCount = TotalJobCount;
        doneJobCount = 0;
    }

    bool IEnumerator.MoveNext() => ExecutingJobCount == MaxExecutingJobCount;

    void IEnumerator.Reset() { }
}
