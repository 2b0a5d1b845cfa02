/*
 * Runs Lua scripts against the network classes and checks order, error texts and refused messages.
 * Each script test adds a LuaManager and calls InitStart before DoString. Scripts only start
 * things: their callbacks run later, while Until updates server and world, so results are read
 * from Lua or from the log afterwards. Field tables must be set before Connect, which hands them
 * to the client.
 */
using KvPackSystem;

/// <summary>The network as scripts use it, from the address to the last message.</summary>
public class ScriptedConnectionTests : NetTest
{
    [Fact]
    public void A_script_connects_asks_and_listens()
    {
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        scripts.InitStart();
        Server.Requests["test.greet"] = (session, message) =>
        {
            // Pushed before the answer is returned, so the script hears the greeting first.
            session.Push("onNews", new() { ["text"] = $"hello {message["name"]}" });
            return new() { ["count"] = 1 };
        };

        // The global heard outlives this script, so that Heard can read it later. The callback of
        // NewClient uses client, which is assigned only when NewClient returns, so it must not be
        // called before that. In the answer, ms >= 0 adds 0, as 0 counts as true in Lua; a
        // negative time would turn the 1 into 101.
        scripts.DoString(
            $$"""
            heard = {}
            local net, client = KorlinkClientManager.Instance
            local function ask()
                net:RegisterNetEvent(client, "onNews", function(news) heard[#heard + 1] = news.text end)
                local message = JsonObject()
                message.name = "Lua"
                net:Request(client, "test.greet", message, function(answer, ms)
                    heard[#heard + 1] = answer.count + (ms >= 0 and 0 or 100)
                    net:Disconnect(client)
                end)
            end
            client = net:NewClient("127.0.0.1:{{Server.Port}}", NetworkProtocol.Tcp, function(code)
                heard[#heard + 1] = code
                client:on(KorlinkClient.EVENT_DISCONNECT, 1, function() heard[#heard + 1] = "end" end)
                net:SetEncrypt(client, "key", "none")
                net:InitProtos(client, true)
                net:Connect(client, function(welcome)
                    heard[#heard + 1] = welcome.code
                    ask()
                end)
            end)
            """,
            "test.lua"
        );
        string Heard() => scripts.DoString<string>("return table.concat(heard, ', ')", "test.lua")!;
        // The end comes last, because the script disconnects only in the callback of its request.
        Until(() => Heard().Contains("end"));
        // 200 is the code of the network connection, 0 that of the handshake.
        Assert.Equal("200, 0, hello Lua, 1, end", Heard());
    }

    /// <summary>An answer may contain tokens.</summary>
    [Fact]
    public void The_error_of_a_function_does_not_tell_what_a_server_sent()
    {
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        scripts.InitStart();
        Server.Requests["login"] = static (_, _) => new() { ["token"] = "secret" };
        Connect();
        scripts.DoString(
            "KorlinkClientManager.Instance.korlinkClient:request('login', function() error('broken script') end)",
            "test.lua"
        );
        // The callback fails when the answer arrives, so the error appears in the log and not as
        // an exception of DoString.
        Until(() => Errors.Any());
        string error = Assert.Single(Errors);
        Assert.Contains("broken script", error);
        Assert.DoesNotContain("secret", error);
    }

    [Fact]
    public void What_is_no_JsonObject_is_sent_over_the_main_connection_only()
    {
        Connect();
        // A socket.io client can be the main one beside the Korlink client, whose session stays
        // open. Nothing needs to answer at this address.
        Manager.SetMainClient(new KorlinkClientSocketIO("http://127.0.0.1:1", null));
        Assert.NotEmpty(Server.Sessions);
        Manager.Request("free", "a text", null);
        // The session ends only if the text came over the Korlink connection, so an empty list
        // shows which way it took.
        Until(() => Server.Sessions.Count == 0); // This server understands no texts, and ends the connection.
    }

    /// <summary>
    /// The cases cover routes with and without known fields, a bare table and a table inside a
    /// JsonObject, and both kinds of client.
    /// </summary>
    [Theory]
    [InlineData("client:request('free', { name = 'Lua' }, print)")]
    [InlineData("client:request('strict', { name = 'Lua' }, print)")]
    [InlineData("net:Notify(client, 'free', message)")]
    [InlineData("net:Notify(client, 'strict', message)")]
    [InlineData("net:SetMainClient(socket) net:Request('free', { name = 'Lua' }, print)")]
    public void A_table_is_refused_as_a_message(string call)
    {
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        scripts.InitStart();
        var fields = (JsonObject)JsonText.Parse("""{"optional string name":1}""")!;
        // Only strict has fields, so free takes the path of messages without them.
        ProtoManager.InitOrignalProtos(new() { ["strict"] = fields }, [], []);
        Connect();
        Exception refusal = Assert.ThrowsAny<Exception>(() =>
            scripts.DoString(
                $$"""
                local net, message = KorlinkClientManager.Instance, JsonObject()
                local client, socket = net.korlinkClient, KorlinkClientSocketIO("http://127.0.0.1:1", nil)
                message.name = {}
                {{call}}
                """,
                "test.lua"
            )
        );
        // Comes before the last check, so that the shared tables are emptied even if the text is
        // wrong.
        ProtoManager.InitOrignalProtos([], [], []);
        Assert.Contains("put its values into a JsonObject", refusal.Message);
    }
}
