/*
 * Exercises the event bus from both sides: Lua scripts use MessengerLuaHelper, C# code uses
 * Messenger, and both share the same events. The constructor prepares the script state in which a
 * test then runs its snippets, with note as the usual listener; it writes what it hears into the
 * Lua table heard, read back through Heard. Complaints holds the warnings and errors that the bus
 * logs instead of raising. One test works differently and inspects the compiled client code for
 * event arguments that scripts could not read.
 */
using System.Reflection;
using System.Text;
using Engine;
using KvPackSystem;
using Lua;

/// <summary>The event bus, used by scripts.</summary>
public class EventBridgeTests : ScriptTest
{
    /// <summary>
    /// note joins its arguments with spaces and adds one entry per call. Called without arguments
    /// it still adds an entry, one without text, so such tests count the entries instead of reading
    /// Heard. table.concat accepts only strings and numbers, so objects have to be passed by name.
    /// </summary>
    public EventBridgeTests() =>
        Run(
            "bus = MessengerLuaHelper heard = {} function note(...) heard[#heard + 1] = table.concat({ ... }, ' ') end"
        );

    private string Heard => Get<string>("table.concat(heard, ', ')")!;

    /// <summary>
    /// Evaluated anew at each use, so it also contains what was logged since the last look. Info
    /// entries do not count as complaints.
    /// </summary>
    private IEnumerable<LogEntry> Complaints => Logged.Where(static entry => entry.Level != LogLevel.Info);

    [Fact]
    public void Scripts_and_client_hear_each_other()
    {
        string? fromScript = null;
        // Kept in a variable because RemoveListener must be given the same delegate that was
        // added.
        Callback<string, int> listener = (text, number) => fromScript = text + number;
        Messenger.AddListener("Bridge.Two", listener);
        Run(
            "me = { name = 'me' } bus.AddListener('Bridge.Two', 2, function(self, a, b) note(self.name, a, b) end, me)"
        );
        // One argument does not fit listeners with two. pcall keeps an error from ending the test,
        // and Heard shows afterwards that the script's listener did not get the lone 'x'.
        Run("pcall(bus.Broadcast, 'Bridge.Two', 'x')");
        Messenger.Broadcast("Bridge.Two", "client", 3);
        Assert.Equal(("me client 3", "client3"), (Heard, fromScript));
        Run("bus.RemoveListenersByReceiver(me)");
        Messenger.RemoveListener("Bridge.Two", listener);
        Assert.Empty(Complaints);
    }

    [Fact]
    public void Scripts_can_read_what_events_bring()
    {
        // Looks through the instructions of each method in the client's assembly for calls to a
        // generic Broadcast and collects type arguments that scripts cannot read. The message
        // names the type and the calling method, which leads straight to the place to change.
        IEnumerable<string> unreadable =
            from method in Instructions.MethodsOf(typeof(Messenger).Assembly)
            from called in Instructions.Of(method).Select(static step => step.Member).OfType<MethodInfo>()
            where called.Name == nameof(Messenger.Broadcast) && called.IsGenericMethod
            from type in called.GetGenericArguments()
            where !IsReadable(type)
            select $"{type.Name} of {method.DeclaringType!.Name}.{method.Name}";
        Assert.Empty(unreadable);
    }

    /// <summary>
    /// A generic parameter passes because it only occurs where a generic method hands on its own
    /// argument; the concrete type shows up at that method's callers. Enums are not primitive and
    /// therefore have to be among ScriptTypes.
    /// </summary>
    private static bool IsReadable(Type type) =>
        type.IsGenericParameter
        || type.IsPrimitive
        || type == typeof(string)
        || type == typeof(object)
        || type == typeof(TableHandle)
        || ScriptTypes.Contains(type);

    [Fact]
    public void A_listener_for_once_has_ended_when_its_function_runs()
    {
        // The function raises its own event again. Were it still registered at that moment, it
        // would hear 2, 3 and so on without end; the later 5 must not reach it either.
        Run("bus.AddListenerOnce('Bridge.Once', 1, function(a) note(a) bus.Broadcast('Bridge.Once', a + 1) end)");
        Run("bus.Broadcast('Bridge.Once', 1) bus.Broadcast('Bridge.Once', 5)");
        Assert.Equal("1", Heard);
    }

    /// <summary>Leaving a battle raises events about all who were there, for the HUD.</summary>
    [Fact]
    public void Scripts_hear_nothing_about_the_destroyed()
    {
        SceneObject who = new("Somebody");
        Run("bus.AddListener('Bridge.Who', 2, function(item, text) note(item.Name, text) end)");
        Run("bus.AddListenerOnce('Bridge.Who', 2, function(item) note('once', item.Name) end)");
        who.Destroy();
        // An event about a destroyed object is skipped for both listeners and does not use up the
        // one for once, which therefore still hears of Other, but no longer of Third.
        Messenger.Broadcast("Bridge.Who", who, "left");
        Assert.Equal("", Heard);
        Messenger.Broadcast("Bridge.Who", new SceneObject("Other"), "came");
        Messenger.Broadcast("Bridge.Who", new SceneObject("Third"), "came");
        Assert.Equal("Other came, once Other, Third came", Heard);
        Assert.Empty(Complaints);
    }

    [Fact]
    public void A_function_listens_to_an_event_once_and_can_be_taken_out()
    {
        // The second call passes a receiver, yet it is a duplicate: the function alone decides. It
        // is logged, not raised, and the first registration stays, so the broadcast is heard once.
        Run("bus.AddListener('Bridge.One', 0, note) bus.AddListener('Bridge.One', 0, note, {})");
        Assert.StartsWith("Duplicated listener for event: Bridge.One", Assert.Single(Complaints).Text);
        Run("bus.Broadcast('Bridge.One') bus.RemoveListener('Bridge.One', note) bus.Broadcast('Bridge.One')");
        Assert.Equal("", Heard);
        Assert.Equal(1, Get<int>("#heard"));
        Run("bus.RemoveListener('Bridge.One', note)");
        Assert.StartsWith("Removing listener not registered!", Complaints.Last().Text);
    }

    [Theory]
    [InlineData("bus.AddListener('Bridge.One', 0, me.onCall)")]
    [InlineData("bus.AddListenerOnce('Bridge.One', 0, me.onCall)")]
    public void A_mistyped_function_is_refused_at_once(string call) =>
        Assert.EndsWith(
            "(function expected, got nil)",
            Get<string>($"select(2, pcall(function() me = {{}} {call} end))")
        );

    [Theory]
    [InlineData("'OnMonsterDied', 3", "There is no event OnMonsterDied: is it OnMonsterDead?")]
    [InlineData("'OnMonsterDead', 4", "An event has 3 arguments at most: OnMonsterDead has no listener with 4")]
    public void Authors_hear_of_listeners_that_would_never_be_called(string arguments, string warning)
    {
        // The first row is one word away from a known event and gets a suggestion; the second has
        // the right name but asks for more arguments than the event brings.
        RunFile($"MessengerLuaHelper.AddListener({arguments}, note)");
        Assert.StartsWith(warning, Assert.Single(Complaints).Text);
    }

    /// <summary>Here "OnPlayerHit" and "OnStageStart1", although there are "OnPlayerInit" and "OnStageStart".</summary>
    [Fact]
    public void Scripts_may_have_events_of_their_own()
    {
        // Unlike OnMonsterDied above, these events are raised by the script itself, through a
        // local alias and with a name put together at run time. Neither may cause a warning.
        RunFile(
            """
            local tell = bus.Broadcast
            bus.AddListener('OnPlayerHit', 0, function() note('hit') end)
            for i = 1, 2 do bus.AddListener('OnStageStart' .. i, 0, function() note('start', i) end) end
            tell('OnPlayerHit')
            tell('OnStageStart' .. 2)
            """
        );
        Assert.Equal("hit, start 2", Heard);
        Assert.Empty(Complaints);
    }

    /// <summary>Runs a script of the packs.</summary>
    private void RunFile(string text)
    {
        // The script has to be among the assets before DoFile looks for it. It is stored as "Own"
        // and asked for as "Own.lua".
        LuaFileInfo file = new() { fileName = "Own", content = Encoding.UTF8.GetBytes(text) };
        World.Assets.Add("lua64", new LuaHolder { fileInfos = [file] });
        Scripts.DoFile("Own.lua");
    }

    [Fact]
    public void A_receiver_leaves_all_its_events_at_once()
    {
        // The same function may listen to several events. Naming the receiver is enough to end
        // them all; the broadcasts afterwards reach nobody.
        Run(
            """
            me = {}
            for _, event in ipairs { 'Bridge.A', 'Bridge.B', 'Bridge.C' } do bus.AddListener(event, 0, note, me) end
            bus.RemoveListenersByReceiver(me)
            for _, event in ipairs { 'Bridge.A', 'Bridge.B', 'Bridge.C' } do bus.Broadcast(event) end
            """
        );
        Assert.Equal(0, Get<int>("#heard"));
        Assert.Empty(Complaints);
    }

    [Fact]
    public void What_the_bus_refuses_can_be_tried_again()
    {
        // print fixes the event at one argument, so note with two is refused with an error. Once
        // print is gone the event accepts the new count, and the single "1 2" shows that the
        // refused attempt left no registration behind.
        Run("bus.AddListener('Bridge.Count', 1, print)");
        Assert.Contains("inconsistent signature", ErrorOf("bus.AddListener('Bridge.Count', 2, note)"));
        Run("bus.RemoveListener('Bridge.Count', print) bus.AddListener('Bridge.Count', 2, note)");
        Run("bus.Broadcast('Bridge.Count', 1, 2) bus.RemoveListener('Bridge.Count', note)");
        Assert.Equal("1 2", Heard);
    }
}
