/*
 * Tests helpers that run callback steps one after another or side by side, a latch that counts
 * down, and a gate for jobs in routines. Async hands a step its element and a done callback, to
 * which null means success and anything else an error. The final callback comes once, with null or
 * the first error, and usually ends up in results. Some tests keep the done callbacks and call
 * them later, to act as work that takes time.
 */
using System.Collections;
using Engine;

public class AsyncTests : WorldTest
{
    private readonly List<object?> results = [];

    [Fact]
    public void Without_a_way_to_start_them_steps_are_over_at_once()
    {
        int ends = 0;
        Async.Waterfall((int[])[1, 2], null, _ => ends++);
        Async.Parallel((int[])[1, 2], null, _ => ends++);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_waterfall_takes_one_step_after_another()
    {
        var open = new List<(int Element, Action<object?> Done)>();
        Async.Waterfall([1, 2, 3], (element, done) => open.Add((element, done)), results.Add);
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(i + 1, Assert.Single(open).Element);
            Assert.Empty(results);
            Action<object?> done = open[0].Done;
            // done starts the next step at once, which adds to open, so clearing the list
            // afterwards would lose that step.
            open.Clear();
            done(null);
        }
        Assert.Equal([null], results);
    }

    [Fact]
    public void A_waterfall_ends_at_the_first_error()
    {
        var begun = new List<string>();
        Async.Function Step(string name, object? result) =>
            done =>
            {
                begun.Add(name);
                done(result);
            };
        Async.Waterfall([Step("a", null), Step("b", "E"), Step("c", null)], results.Add);
        Assert.Equal(["a", "b"], begun);
        Assert.Equal(["E"], results);
    }

    [Fact]
    public void A_step_that_ends_twice_counts_once()
    {
        // Both steps call done twice. If the second call counted, it could start a step again or
        // end the row twice; instead it's logged, once for each step.
        Async.Waterfall(
            [1, 2],
            (_, done) =>
            {
                done(null);
                done(null);
            },
            results.Add
        );
        Assert.Equal([null], results);
        Assert.Equal(["Duplicated call!", "Duplicated call!"], Logged.Select(entry => entry.Text));
    }

    [Fact]
    public void Nothing_to_do_is_done_at_once()
    {
        Async.Waterfall<int>([], (_, _) => Assert.Fail(), results.Add);
        Async.Parallel<int>([], (_, _) => Assert.Fail(), results.Add);
        Assert.Equal([null, null], results);
    }

    [Fact]
    public void Parallel_steps_keep_to_their_limit()
    {
        var open = new Queue<Action<object?>>();
        int begun = 0;
        // No limit is given here, so the default of 10 applies.
        Async.Parallel(
            Enumerable.Range(0, 25).ToArray(),
            (_, done) =>
            {
                begun++;
                open.Enqueue(done);
            },
            results.Add
        );
        for (int ended = 0; ended < 25; ended++)
        {
            // A step that ends makes room for a new one while elements are left. After 15 ends the
            // last of the 25 has begun and 10 are open; after 16 only 9 are.
            Assert.Equal(Math.Min(10, 25 - ended), open.Count);
            Assert.Empty(results);
            open.Dequeue()(null);
        }
        Assert.Equal(25, begun);
        Assert.Equal([null], results);
    }

    [Fact]
    public void After_an_error_no_parallel_step_begins()
    {
        var open = new List<Action<object?>>();
        Async.Parallel(Enumerable.Range(0, 9).ToArray(), (_, done) => open.Add(done), results.Add, maxParallel: 5);
        // Five of the nine steps have begun. After this error neither a success nor another error
        // starts a step, and "F" isn't reported.
        open[2]("E");
        open[0](null);
        open[1]("F");
        Assert.Equal(5, open.Count);

        int begun = 0;
        // This error comes while the first steps are still being started, so that must stop too,
        // although the limit isn't reached.
        Async.Parallel(
            [1, 2, 3],
            (_, done) =>
            {
                begun++;
                done("at once");
            },
            results.Add
        );
        Assert.Equal(1, begun);
        Assert.Equal(["E", "at once"], results);
    }

    [Fact]
    public void Long_rows_of_immediate_steps_fit_on_the_stack()
    {
        // If each step were called from within the one before, the stack would overflow, which
        // ends the whole test process instead of failing one test.
        const int Many = 200_000;
        int[] elements = [.. Enumerable.Range(0, Many)];
        var begun = new List<int>();
        void Step(int element, Action<object?> done)
        {
            begun.Add(element);
            done(null);
        }
        Async.Waterfall(elements, Step, results.Add);
        Assert.Equal(elements, begun);
        Async.Parallel(elements, Step, results.Add);
        Assert.Equal(2 * Many, begun.Count);
        Assert.Equal([null, null], results);
    }

    [Fact]
    public void A_latch_opens_once()
    {
        int opened = 0;
        var latch = CountDownLatch.CreateCountDownLatch(3, () => opened++);
        int[] after =
        [
            .. Enumerable
                .Range(0, 4)
                .Select(_ =>
                {
                    latch.Done();
                    return opened;
                }),
        ];
        // The third call opens the latch, and the fourth changes nothing.
        Assert.Equal([0, 0, 1, 1], after);
    }

    [Fact]
    public void A_routine_starts_jobs_in_batches()
    {
        // At most 4 jobs run at a time and 10 in total, so the routine pauses after 4 and 8.
        var gate = new WaitForJobExecute(4, 10);
        int begun = 0;
        IEnumerator StartAll()
        {
            while (begun < 10)
            {
                begun++;
                gate.Start();
                yield return gate;
            }
        }
        new SceneObject("Loader").AddComponent<Camera>().StartRoutine(StartAll());

        foreach (int expected in (int[])[4, 8, 10])
        {
            for (int i = 0; i < 10; i++)
                World.Step();
            Assert.Equal(expected, begun);
            // Done lowers ExecutingJobCount, so the loop needs the number from before. Compared
            // with the live count it would stop after 2 of 4 jobs.
            int running = gate.ExecutingJobCount;
            for (int i = 0; i < running; i++)
                gate.Done();
        }
        Assert.Equal(0, gate.TotalJobCount);
    }
}
