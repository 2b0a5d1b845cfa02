/*
 * Checks the static Messenger, which passes broadcasts to the listeners registered under an event
 * name. The tests register callbacks that write to the heard list, broadcast, and then compare
 * that list, so both the order and the number of calls count. Listeners are shared by the whole
 * process, which is why each test starts from a cleanup. Misuse shows up in two ways: as an
 * exception when argument counts or types clash, or as a logged line when there is nothing to
 * remove.
 */
using Engine;

public class MessengerTests : WorldTest
{
    private const string Event = "OnBell";

    private readonly List<string> heard = [];

    /// <summary>
    /// xUnit makes a new instance for each test, so this drops listeners that an earlier test left
    /// behind. Events marked as permanent are not covered by it.
    /// </summary>
    public MessengerTests() => Messenger.Cleanup();

    [Fact]
    public void Reaches_all_listeners_in_the_order_of_their_registration()
    {
        Messenger.AddListener<int, string>(Event, (count, name) => heard.Add($"{count} {name}"));
        // Taking objects is enough to receive an int and a string: arguments are matched one by
        // one, not by the exact callback type.
        Messenger.AddListener<object, object>(Event, (count, name) => heard.Add($"{count} {name} again"));
        Messenger.Broadcast(Event, 3, "bells");
        Messenger.Broadcast("nobody listens", 3, "bells");

        Assert.Equal(["3 bells", "3 bells again"], heard);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Objects_arrive_as_what_they_are_or_derive_from()
    {
        EngineObject? got = null;
        Messenger.AddListener<EngineObject?>(Event, item => got = item);

        var bell = new SceneObject("Bell");
        Messenger.Broadcast(Event, bell);
        Assert.Same(bell, got);
        Messenger.Broadcast<SceneObject?>(Event, null);
        Assert.Null(got);
    }

    [Fact]
    public void A_listener_that_fails_ends_the_broadcast()
    {
        Messenger.AddListener<int>(Event, count => heard.Add($"{count}"));
        // This registration is accepted, because only the number of arguments is compared when
        // adding; the type clash appears at the broadcast.
        Messenger.AddListener<string>(Event, heard.Add);
        Messenger.AddListener<int>(Event, count => heard.Add("never"));

        // The first listener has already run when the second fails on the cast, and the third is
        // not reached, so heard holds just "5".
        Assert.Throws<InvalidCastException>(() => Messenger.Broadcast(Event, 5));
        Assert.Equal(["5"], heard);
        // A float is not converted to int, and null cannot be unboxed to int, so both calls
        // already fail at the first listener.
        Assert.Throws<InvalidCastException>(() => Messenger.Broadcast(Event, 5f));
        Assert.Throws<NullReferenceException>(() => Messenger.Broadcast<string?>(Event, null));
    }

    [Fact]
    public void All_that_use_an_event_agree_on_the_number_of_arguments()
    {
        Callback<int> one = _ => heard.Add("one");
        Callback<int, int> two = (_, _) => heard.Add("two");
        Messenger.AddListener(Event, one);

        Assert.Throws<Messenger.ListenerException>(() => Messenger.AddListener(Event, two));
        Assert.Throws<Messenger.ListenerException>(() => Messenger.AddListener(Event, () => { }));
        Assert.Throws<Messenger.ListenerException>(() => Messenger.RemoveListener(Event, two));
        var error = Assert.Throws<Messenger.BroadcastException>(() => Messenger.Broadcast(Event));
        Assert.Equal(
            "Broadcasting message \"OnBell\" but listeners have a different signature than the broadcaster.",
            error.Message
        );

        // The refused calls above have left the one listener in place and working.
        Messenger.Broadcast(Event, 1);
        Assert.Equal(["one"], heard);
    }

    [Fact]
    public void A_listener_that_has_ended_has_no_say_in_the_arguments()
    {
        var bell = new SceneObject("Bell");
        bell.AddComponent<Label>().Listen<int>(Event, _ => heard.Add("dead"));
        bell.Destroy();
        // After the owner is destroyed and the world has stepped, its one-argument listener no
        // longer fixes the signature. Two arguments can be broadcast, none can be used for a
        // removal, and a two-argument listener can be added.
        World.Step();
        Messenger.Broadcast(Event, "text", 2);
        Messenger.RemoveListener(Event, () => { });
        Messenger.AddListener<string, int>(Event, (text, count) => heard.Add($"{text} {count}"));
        Messenger.Broadcast(Event, "text", 2);
        Assert.Equal(["text 2"], heard);
    }

    [Fact]
    public void Removing_takes_the_latest_registration_on_that_event()
    {
        Callback<int> ring = _ => heard.Add("ring");
        Messenger.AddListener(Event, ring);
        Messenger.AddListener<int>(Event, _ => heard.Add("between"));
        Messenger.AddListener(Event, ring);
        Messenger.AddListener("elsewhere", ring);

        // The list is ring, between, ring. Removing the last ring leaves ring, between; removing
        // from the front would leave between, ring.
        Messenger.RemoveListener(Event, ring);
        Messenger.Broadcast(Event, 1);
        Assert.Equal(["ring", "between"], heard);

        heard.Clear();
        Messenger.RemoveListener(Event, ring);
        Messenger.Broadcast(Event, 1);
        Messenger.Broadcast("elsewhere", 1);
        Assert.Equal(["between", "ring"], heard);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Removing_what_was_never_added_is_logged()
    {
        // The two lambdas look alike but are different delegates, so the event is known while this
        // listener is not. The next removal names an event that is not known at all, which gives
        // the other message.
        Callback<int> stranger = _ => { };
        Messenger.AddListener<int>(Event, _ => { });
        Messenger.RemoveListener(Event, stranger);
        Messenger.RemoveListener("unknown", () => { });

        Assert.Equal(
            [
                "Listener not reigstered:OnBell",
                "Attempting to remove listener for type \"unknown\" but Messenger doesn't know about this event type.",
            ],
            Logged.Select(entry => entry.Text)
        );
    }

    [Fact]
    public void Changes_during_a_broadcast_count_from_the_next_one()
    {
        // The variable is assigned first so that the lambda can refer to itself when it removes
        // itself.
        Callback once = null!;
        once = () =>
        {
            Messenger.RemoveListener(Event, once);
            Messenger.AddListener(Event, () => heard.Add("late"));
            heard.Add("once");
        };
        Messenger.AddListener(Event, once);
        Messenger.AddListener(Event, () => heard.Add("always"));

        // The broadcast works on the listeners as they stood at its start: "always" is not skipped
        // although the entry before it is removed, and "late" has to wait for the next one.
        Messenger.Broadcast(Event);
        Assert.Equal(["once", "always"], heard);
        Messenger.Broadcast(Event);
        Assert.Equal(["once", "always", "always", "late"], heard);
    }

    [Fact]
    public void Permanent_events_outlast_a_cleanup()
    {
        Messenger.MarkAsPermanent(MessengerEvents.LOGOUT);
        Callback logout = () => heard.Add("logout");
        Messenger.AddListener(MessengerEvents.LOGOUT, logout);
        Messenger.AddListener(Event, () => heard.Add("bell"));
        Messenger.Cleanup();

        Messenger.Broadcast(Event);
        Messenger.Broadcast(MessengerEvents.LOGOUT);
        Assert.Equal(["logout"], heard);
        // A cleanup would not remove this listener, so it has to be taken off by hand to keep it
        // out of later tests.
        Messenger.RemoveListener(MessengerEvents.LOGOUT, logout);
    }
}
