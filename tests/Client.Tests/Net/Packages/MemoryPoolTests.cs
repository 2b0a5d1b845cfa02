/*
 * Checks which buffers the shared MemoryPool hands out again and when. Buffers return either
 * singly through Free or together through CollectFrame, which closes the latest BeginFrame. The
 * pool is a single instance, so frames must be closed in pairs and the debug switch reset.
 */
using Korlink.Common;

public class MemoryPoolTests : WorldTest
{
    private static readonly MemoryPool pool = MemoryPool.Instance;

    [Fact]
    public void A_buffer_comes_back_for_what_fits_into_it()
    {
        Bytes large = pool.Alloc(100);
        pool.Free(large);
        Bytes small = pool.Alloc(30);
        Assert.NotSame(large, small);
        // The buffer made for 100 also has room for 120, but wasn't given out for 30.
        Assert.Same(large, pool.Alloc(120));
        Assert.Equal(120, large.Length);
        pool.Free(large);
        pool.Free(large);
        // Had the second Free stored the buffer again, both calls would return the same one.
        Assert.NotSame(pool.Alloc(100), pool.Alloc(100));
        Assert.Empty(Logged);
    }

    [Fact]
    public void Who_looks_for_a_misuse_hears_how_the_pool_serves()
    {
        MemoryPool.debug = true;
        pool.BeginFrame();
        pool.Alloc(5000);
        for (int i = 0; i < 10; i++)
        {
            pool.BeginFrame();
            pool.CollectFrame();
        }
        // Closes the outer frame, in which the 5000 were allocated; the ten pairs before it were
        // nested.
        pool.CollectFrame();
        MemoryPool.debug = false;
        Assert.Contains("5000 from ", Logged[^1].Text);
    }

    [Fact]
    public void A_frame_takes_back_what_was_allocated_in_it()
    {
        pool.BeginFrame();
        Bytes outer = pool.Alloc(500);
        pool.BeginFrame();
        Bytes inner = pool.Alloc(500);
        Bytes kept = pool.Alloc(500);
        // Takes the buffer out of its frame, so it stays valid after both collections.
        pool.LeakFromFrame(kept);
        pool.CollectFrame();
        Assert.Same(inner, pool.Alloc(500));
        pool.CollectFrame();

        Assert.Equal(500, kept.Span.Length);
        Assert.Empty(Logged);
        // The outer frame has taken this buffer back: its span can still be read, but that is
        // logged.
        Assert.Equal(500, outer.Span.Length);
        Assert.Contains("invalid state", Assert.Single(Logged).Text);
    }
}
