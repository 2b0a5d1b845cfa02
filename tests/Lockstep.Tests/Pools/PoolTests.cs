/*
 * Checks the pool of managed objects and the pool of native memory blocks. Both are reached
 * through static members, so what one test leaves behind would be seen by the next; the
 * constructor and the closing NativeFactory.Clear prevent that. A wrong release is logged rather
 * than thrown, and the tests read it from Logged.
 */
using Korvane;
using Lockstep.Util;

public class PoolTests : WorldTest
{
    private class Card : IPooledObject
    {
        public int Entered { get; private set; }

        public void OnEnterPool() => Entered++;
    }

    public PoolTests() => ObjectPool<Card>.Clear();

    [Fact]
    public void Hands_out_the_last_one_released()
    {
        Card first = ObjectPool<Card>.Claim();
        Card second = ObjectPool<Card>.Claim();
        ObjectPool<Card>.Release(first);
        ObjectPool<Card>.Release(second);
        Assert.Same(second, ObjectPool<Card>.Claim());
        Assert.Same(first, ObjectPool<Card>.Claim());
        Assert.Equal(0, ObjectPool<Card>.size);
    }

    [Fact]
    public void Refuses_what_it_holds()
    {
        var card = new Card();
        ObjectPool<Card>.Release(card);
        ObjectPool<Card>.Release(new());
        // The refused release must not call OnEnterPool again, so Entered stays at 1 while the
        // size stays at 2.
        ObjectPool<Card>.Release(card);
        Assert.Equal((2, 1), (ObjectPool<Card>.size, card.Entered));
        Assert.Contains("released even though it is in the pool", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Warming_up_adds_only_what_is_missing()
    {
        // The number is a total to reach, not an amount to add: 5 and then 3 leave 5 objects, not
        // 8.
        ObjectPool<Card>.Warmup(5);
        ObjectPool<Card>.Warmup(3);
        Assert.Equal(5, ObjectPool<Card>.size);
    }

    [Fact]
    public void Native_blocks_come_back_zeroed_and_only_once()
    {
        NativePool pool = NativeFactory.GetPool(7, isAutoPtr: true);
        // Get only hands out blocks that were returned and gives 0 when there are none; ForceGet
        // makes a new one.
        Assert.Equal(0, pool.Get());
        nint block = pool.ForceGet();
        NativeHelper.Copy(block, NativeHelper.Resize(NativeHelper.AllocAndZero(4), 4, 7), 7);
        // The last byte is dirtied so that the zeros read after the next Get prove the block was
        // cleared.
        Marshal(block)[6] = 9;
        pool.Return(block);
        pool.Return(block);
        Assert.Single(Logged);

        Assert.Equal(7, NativeFactory.MemSize);
        Assert.Equal(block, pool.Get());
        Assert.Equal(new byte[7], Marshal(block));
        // If the second Return had stored the block too, two owners would now share the same
        // memory.
        Assert.Equal(0, pool.Get());
        NativeFactory.Clear();
    }

    /// <summary>
    /// The length must equal the size asked from GetPool, because a span over a raw pointer can't
    /// check it.
    /// </summary>
    private static unsafe Span<byte> Marshal(nint block) => new((void*)block, 7);
}
