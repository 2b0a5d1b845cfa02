/*
 * Checks the pool's stock, its order of reuse and its counts, with a class that has no content, so
 * that objects differ by identity alone.
 */
using KvPackSystem;

public class PackPoolTests : WorldTest
{
    private sealed class Record;

    [Fact]
    public void What_came_back_last_is_handed_out_first_and_only_once()
    {
        var numbers = new List<int>();
        var pool = new ObjectPool<Record>(null, null, (_, number) => numbers.Add(number), 200);
        Assert.Equal((200, 200, 0), (pool.countAll, pool.countInactive, pool.countActive));
        Record[] taken = [.. Enumerable.Range(0, 201).Select(_ => pool.Get())];
        // The stock is numbered 0 to 199, but the one made beyond it gets 201, so 200 is skipped.
        Assert.Equal([.. Enumerable.Range(0, 200), 201], numbers);

        pool.Release(taken[0]);
        pool.Release(taken[1]);
        // A second return is refused and logged; otherwise two takers could get the same object.
        pool.Release(taken[0]);
        Assert.Contains("already released", Assert.Single(Logged).Text);
        Assert.Equal([taken[1], taken[0]], new[] { pool.Get(), pool.Get() });
        Assert.DoesNotContain(pool.Get(), taken);
    }

    [Fact]
    public void Every_new_one_counts()
    {
        var pool = new ObjectPool<Record>(null, null, null, 1);
        pool.Get();
        pool.Get();
        Assert.Equal((2, 2), (pool.countAll, pool.countActive));
    }
}
