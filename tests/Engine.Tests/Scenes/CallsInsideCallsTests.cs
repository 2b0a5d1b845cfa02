/*
 * Runs a small tree of recorders whose When actions change the scene in the middle of a callback,
 * then compares what each one recorded. The constructor builds a parent with two children and
 * leaves them inactive, so a test can place its actions before SetActive sets off the first
 * callback. The recorders write to one static list, from which CallsOf picks the entries of one
 * name. The large test crosses callbacks with the changes that Change knows, and the others look
 * at single cases.
 */
using System.Collections;
using Engine;

/// <summary>
/// Components that change the scene inside their callbacks. No component may miss a callback or get one twice.
/// </summary>
public class CallsInsideCallsTests : WorldTest
{
    private readonly SceneObject parent;
    private readonly Recorder top;
    private readonly Recorder first;
    private readonly Recorder second;

    public CallsInsideCallsTests()
    {
        // The list is static and outlives a test, so entries of an earlier one would be counted
        // here.
        Recorder.Calls.Clear();
        parent = new("parent");
        // This has to come before the recorders are added. On an active object they would be
        // created at once, before a test could set an action for "created".
        parent.SetActive(false);
        top = parent.AddComponent<Recorder>();
        first = Add("first");
        second = Add("second");
    }

    private Recorder Add(string name)
    {
        var child = new SceneObject(name);
        // The child joins the parent before it gets its recorder, so the recorder stays uncreated
        // as long as the parent is inactive. When Change calls this below an active parent, it is
        // created at once.
        child.Transform.SetParent(parent.Transform);
        return child.AddComponent<Recorder>();
    }

    /// <summary>
    /// The space after the name keeps a name from matching a longer one that begins with it. The
    /// cut removes both, so "first late" becomes "late".
    /// </summary>
    private static string[] CallsOf(string name) =>
        [.. Recorder.Calls.Where(call => call.StartsWith(name + " ")).Select(call => call[(name.Length + 1)..])];

    /// <summary>
    /// Seven callbacks times seven changes make 49 cases.
    /// </summary>
    public static TheoryData<string, string> Changes
    {
        get
        {
            var table = new TheoryData<string, string>();
            foreach (string call in new[] { "created", "enabled", "start", "frame", "late", "disabled", "destroyed" })
            {
                foreach (
                    string change in new[] { "leave", "adopt", "switch", "destroy", "destroy now", "unload", "add" }
                )
                    table.Add(call, change);
            }
            return table;
        }
    }

    [Theory]
    [MemberData(nameof(Changes))]
    public void The_others_get_every_call_once(string call, string change)
    {
        first.When[call] = () =>
        {
            // The change may raise the same callback again: switching off and on inside "enabled"
            // would come back here without end if the action were still set.
            first.When.Clear();
            Change(change);
        };
        parent.SetActive(true);
        World.Step(0.01f);
        World.Step(0.01f);
        parent.DestroyNow();
        World.Step(0.01f);

        // SetActive gives the first two, each step a frame and a late, with the start before the
        // first frame, and DestroyNow the last two. The steps are too short for a physics step, so
        // "fixed" is missing.
        string[] whole = ["created", "enabled", "start", "frame", "late", "frame", "late", "disabled", "destroyed"];
        // Unloading takes the second child away with the scene, so its list may break off early.
        // The general rules below still hold for it.
        if (change != "unload")
            Assert.Equal(whole, CallsOf("second"));
        foreach (string name in new[] { "parent", "first", "second", "new", "gone" })
        {
            string[] calls = CallsOf(name);
            Assert.All(["created", "start", "destroyed"], once => Assert.True(calls.Count(each => each == once) <= 1));
            // Switching off and on enables a component twice, so the two counts are compared with
            // each other and not with one. A name that recorded nothing passes as well.
            Assert.Equal(calls.Count(each => each == "enabled"), calls.Count(each => each == "disabled"));
            Assert.Equal(calls.Contains("created"), calls.Contains("destroyed"));
        }
        // What left the parent is not reached by DestroyNow on it. That is why the changes that
        // move the object away also destroy it.
        Assert.Empty(World.FindAll<Recorder>(includeInactive: true));
        Assert.Empty(Logged);
    }

    private void Change(string change)
    {
        SceneObject own = first.SceneObject;
        switch (change)
        {
            case "leave":
                own.Transform.SetParent(null);
                own.Destroy();
                break;
            case "adopt":
                own.KeepAcrossScenes();
                own.Destroy();
                break;
            case "switch":
                // Two flips bring back the state it had, whichever that was, and force both
                // transitions inside the callback.
                own.SetActive(!own.ActiveSelf);
                own.SetActive(!own.ActiveSelf);
                break;
            case "destroy":
                own.Destroy();
                break;
            case "destroy now":
                own.DestroyNow();
                break;
            case "unload":
                World.Unload(own.Scene);
                break;
            case "add":
                Add("new");
                // This one is added and destroyed within the same callback, while "new" lives on
                // until its parent goes.
                Add("gone").SceneObject.Destroy();
                break;
        }
    }

    [Fact]
    public void Those_that_a_parent_sends_away_while_it_is_created_are_created_too()
    {
        // The child leaves after the parent's activation has begun but before its own turn. It
        // must still get its two callbacks, as it is active in its new place too.
        top.When["created"] = () => first.Transform.SetParent(null);
        parent.SetActive(true);
        Assert.Equal(["created", "enabled"], CallsOf("first"));
    }

    [Fact]
    public void One_that_is_switched_on_during_a_pass_starts_before_it_runs()
    {
        parent.SetActive(true);
        second.Enabled = false;
        first.When["frame"] = () => second.Enabled = true;
        World.Step(0.01f);
        World.Step(0.01f);
        // The second was off when the frame pass came to it, so the first step gives it a start
        // and a late but no frame. The start still comes before anything else that runs.
        Assert.Equal(
            ["created", "enabled", "disabled", "enabled", "start", "late", "frame", "late"],
            CallsOf("second")
        );
    }

    [Fact]
    public void What_joins_something_destroyed_goes_with_it()
    {
        parent.SetActive(true);
        first.SceneObject.Destroy();
        var late = new SceneObject("late");
        // The object is already marked as destroyed but not yet removed, so it still accepts
        // components and children. They share its fate at once.
        Recorder added = first.SceneObject.AddComponent<Recorder>();
        late.AddComponent<Recorder>();
        late.Transform.SetParent(first.Transform);
        // Moving to the top level doesn't save it.
        first.Transform.SetParent(null);
        Assert.False(late.IsAlive() || added.IsAlive());

        World.Step(0.01f);
        Assert.Equal(["created", "enabled", "disabled", "destroyed"], CallsOf("late"));
        // Two recorders sit on this object. A single set of callbacks shows that the one added
        // after Destroy got none.
        Assert.Equal(["created", "enabled", "disabled", "destroyed"], CallsOf("first"));
        Assert.Equal([parent], World.ActiveScene.Roots);
    }

    [Fact]
    public void Children_may_leave_while_they_are_walked_through()
    {
        Add("third");
        // Each move shortens the list that the loop walks through. The walk must neither throw nor
        // skip the next child, and the same goes for the roots below.
        foreach (Transform child in parent.Transform)
            child.SetParent(null);
        Assert.Equal(0, parent.Transform.ChildCount);
        foreach (SceneObject root in World.ActiveScene.Roots)
            root.DestroyNow();
        Assert.Empty(World.ActiveScene.Roots);
    }

    [Fact]
    public void Routines_end_with_the_component_at_once()
    {
        int ticks = 0;
        IEnumerator Tick()
        {
            // Starting the routine runs it to the first yield and leaves ticks at 0. Being taken
            // up once more would make it 1.
            for (; ; ticks++)
                yield return null;
        }
        parent.SetActive(true);
        Routine routine = first.StartRoutine(Tick());
        first.Destroy();
        Assert.False(routine.IsRunning);
        World.Step();
        Assert.Equal(0, ticks);
    }

    [Fact]
    public void Failing_duties_and_conditions_harm_nobody()
    {
        static void Fail() => throw new InvalidOperationException("on purpose");
        parent.SetActive(true);
        World.AfterFrame += Fail;
        // In a plain event, the exception of the earlier handler would keep this one from running.
        World.AfterFrame += () => Recorder.Calls.Add("after");
        World.RunSimulation += Fail;
        first.StartRoutine(WaitForTrouble());
        World.Step(0.01f);
        Assert.Equal("after", Recorder.Calls[^1]);
        // One entry each comes from the end of the frame, the simulation and the condition of the
        // wait.
        Assert.Equal(3, Logged.Count(entry => entry.Text.Contains("on purpose")));

        static IEnumerator WaitForTrouble()
        {
            yield return Wait.Until(static () => throw new InvalidOperationException("on purpose"));
        }
    }
}
