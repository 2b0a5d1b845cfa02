/*
 * Checks that PluginManager makes the plugins named in the settings, that scripts and C# can call
 * them by name, and that their answers come back through callbacks. The constructor adds the
 * sample plugin's type to World before a test runs DoInit and then Init, because the class is
 * looked up by the configured name with "Plugin" added. PluginManager and AppData are static, so
 * Dispose takes the plugin and the settings back. The last test uses the same settings to choose
 * how crash reports start.
 */
using Engine;

/// <summary>Plugins are made by name and talk to scripts.</summary>
public sealed class PluginTests : ScriptTest
{
    public PluginTests() => World.Types.Add(typeof(KvPlugin.SamplePlugin));

    public override void Dispose()
    {
        PluginManager.UnregisterPlugin("Sample");
        AppData.DoInit("");
        base.Dispose();
    }

    [Fact]
    public void Scripts_call_what_a_plugin_declares_and_hear_what_it_tells()
    {
        AppData.DoInit("plugins: [Sample, Foo]");
        PluginManager.Init();
        Assert.Equal(
            ["Plugin class FooPlugin not found"],
            from entry in Logged
            where entry.Level == LogLevel.Warning
            select entry.Text
        );
        Run(
            """
            function call(name, plugin) return PluginManager.CallPluginFunction(plugin or 'Sample', name, { callback = hear }) end
            function hear(data) heard = data end
            answer = call('Greet')
            """
        );
        Assert.Equal(("hello", "greeted"), (Get<string>("answer"), Get<string>("heard")));
        // GetType and GetHashCode are public methods of every object, yet a call by name gives nil
        // for them just as for a name that doesn't exist.
        foreach (string foreign in new[] { "GetType", "InitFunctionMap", "GetHashCode", "Missing" })
            Assert.Null(Get<object>($"call('{foreign}')"));
        Assert.Null(Get<object>("call('Greet', 'Foo')"));
        // An empty plugin name addresses the plugins together; one handles the call, since no
        // class was found for Foo.
        Run("call('Greet', '')");
        Assert.Equal("CallPlugin(, Greet, ...) handled times: 1", Logged[^1].Text);
        // The callback runs inside the call to Greet, so an error in it must not cost the script
        // the return value.
        Run("answer = nil function hear() error('broken script') end answer = call('Greet')");
        Assert.Equal("hello", Get<string>("answer"));
        Assert.DoesNotContain(Messages, static text => text.Contains("greeted"));

        // A callback from C# receives the answer in place of the scripts.
        var heard = new List<object?>();
        Action<object?> hear = heard.Add;
        var data = new Dictionary<string, object?> { [PluginManager.CALLBACK_KEY] = hear };
        Assert.Equal("hello", PluginManager.CallPluginFunction("Sample", "Greet", data));
        // Null takes the callback away: the next call still reaches the plugin, but heard keeps
        // its single entry.
        PluginManager.RegisterPluginCallback("Sample", "Greet", (Action<object?>?)null);
        Assert.Equal(1, PluginManager.CallAllPlugin("Greet", null));
        Assert.Equal(["greeted"], heard);
    }

    [Fact]
    public void A_plugin_reads_what_it_is_given()
    {
        // The same data as a script table and as a dictionary; "nothing" is absent in the first
        // and null in the second, and both read as 0.
        object?[] sources =
        [
            Get<Lua.TableHandle>("{ count = 8, name = 'berry' }"),
            new Dictionary<string, object?>
            {
                ["count"] = 8,
                ["name"] = "berry",
                ["nothing"] = null,
            },
        ];
        foreach (object? source in sources)
        {
            Assert.Equal(8, KvPlugin.SamplePlugin.Read<int>(source, "count"));
            Assert.Equal("berry", KvPlugin.SamplePlugin.Read<string>(source, "name"));
            Assert.Equal(0, KvPlugin.SamplePlugin.Read<int>(source, "nothing"));
            Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Warning);
            // Text can't become an int, so the default comes back with one warning. The log is
            // cleared afterwards because the next source must start without warnings.
            Assert.Equal(0, KvPlugin.SamplePlugin.Read<int>(source, "name"));
            Assert.Single(Logged, static entry => entry.Level == LogLevel.Warning);
            Logged.Clear();
        }
    }

    [Theory]
    [InlineData("Zm", "zm-android N1 1.0.0")]
    [InlineData("Qh", null)]
    public void Errors_are_reported_where_the_channel_has_a_place_for_them(string channel, string? expected)
    {
        var reports = new Reports();
        World.CrashReports = reports;
        World.Types.Add(typeof(DefaultChannel).Assembly);
        AppData.DoInit($"channelID: N1\nbuildChannel: x_{channel}");
        new KvPlugin.CrashlogPlugin().Init(null);
        Assert.Equal(expected, reports.Started);
    }

    private sealed class Reports : CrashReports
    {
        public string? Started { get; private set; }

        public override void Start(string appID, string channel, string version) =>
            Started = $"{appID} {channel} {version}";
    }
}

namespace KvPlugin
{
    public sealed class SamplePlugin : BasePlugin
    {
        public static T? Read<T>(object? data, string key) => GetObjectData<T>(data, key);

        public string Greet()
        {
            // The callback comes before the return, so one call yields both "greeted" and "hello".
            OnCallback("Greet", "greeted");
            return "hello";
        }
    }
}
