using System.Globalization;
using System.Net.WebSockets;
using System.Text;
using Engine;
using Korlink;

/// <summary>
/// A connection to servers that speak socket.io, in revision 5 of that published protocol. Everything it calls runs on
/// the main thread.
/// </summary>
public sealed class KorlinkClientSocketIO
{
    private const int LongestText = 16 * 1024 * 1024;

    private readonly PostedWork main = World.Current.Posted;
    private readonly ClientWebSocket socket = new();
    private readonly Dictionary<string, Action<JsonObject?>?> handlers = [];
    private readonly Dictionary<int, Action<JsonObject?>> requests = [];
    private Task sending = Task.CompletedTask;
    private Action<bool>? callback;
    private int lastRequest;

    /// <summary>Begins to connect to a server.</summary>
    /// <param name="url">Such as "http://10.0.0.1:3010".</param>
    /// <param name="callback">Called once, with whether the server has accepted the connection.</param>
    public KorlinkClientSocketIO(string url, Action<bool>? callback)
    {
        this.callback = callback;
        var address = new UriBuilder(url) { Path = "/socket.io/", Query = "EIO=4&transport=websocket" };
        address.Scheme = address.Scheme is "https" or "wss" ? "wss" : "ws";
        Task.Run(() => Run(address.Uri));
    }

    public void request(string route, JsonObject? msg, Action<JsonObject?> action)
    {
        requests.Add(++lastRequest, action);
        Send($"42{lastRequest}{new JsonArray([route, msg])}");
    }

    public void notify(string route, JsonObject? msg) => Send($"42{new JsonArray([route, msg])}");

    /// <summary>Listens to what the server pushes.</summary>
    public void on(string route, Action<JsonObject?> action) =>
        handlers[route] = handlers.GetValueOrDefault(route) + action;

    public void disconnect() => socket.Abort();

    private async Task Run(Uri address)
    {
        try
        {
            using (var limit = new CancellationTokenSource(Transporter.ConnectTime))
                await socket.ConnectAsync(address, limit.Token);
            while (await ReceiveText() is { } text)
                await main.PostAndWait(() => Handle(text));
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            main.Post(() => Log.Warning($"[Korlink] {address}: {exception.Message}"));
        }
        socket.Dispose();
        main.Post(() => AnswerConnect(false));
    }

    /// <summary>Null when the server closes the connection, or when its text is too long.</summary>
    private async Task<string?> ReceiveText()
    {
        using var text = new MemoryStream();
        byte[] chunk = new byte[4096];
        ValueWebSocketReceiveResult result;
        do
        {
            result = await socket.ReceiveAsync(chunk.AsMemory(), CancellationToken.None);
            text.Write(chunk, 0, result.Count);
        } while (!result.EndOfMessage && text.Length < LongestText);
        bool isWhole = result.EndOfMessage && result.MessageType == WebSocketMessageType.Text;
        return isWhole ? Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length) : null;
    }

    /// <summary>The first digit is the packet's type; after a 4, the second one is the message's type.</summary>
    private void Handle(string text)
    {
        if (socket.State != WebSocketState.Open)
            return;
        try
        {
            if (text == "2")
                Send("3"); // Answers a ping.
            else if (text.StartsWith('0'))
                Send("40");
            else if (text.StartsWith("40"))
                AnswerConnect(true);
            else if (text.StartsWith("41") || text.StartsWith("44"))
                disconnect();
            else if (text.StartsWith("42"))
                HandleEvent(ReadContent(text, out _));
            else if (text.StartsWith("43"))
                HandleAnswer(ReadContent(text, out int id), id);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "[Korlink] a text of the server");
        }
    }

    private void HandleEvent(JsonArray content)
    {
        if (content is not [string route, ..])
            return;
        var data = content.ElementAtOrDefault(1) as JsonObject;
        Guard.TellFrom(route, handlers.GetValueOrDefault(route), data);
    }

    private void HandleAnswer(JsonArray content, int id)
    {
        if (requests.Remove(id, out Action<JsonObject?>? action))
            action(content.FirstOrDefault() as JsonObject);
    }

    /// <summary>The id of the request, if there is one, stands between the type and the content.</summary>
    private static JsonArray ReadContent(string text, out int id)
    {
        int start = text.IndexOf('[');
        if (start < 0)
            throw new FormatException("the content is missing");
        int.TryParse(text.AsSpan(2, start - 2), NumberStyles.None, CultureInfo.InvariantCulture, out id);
        return (JsonArray)JsonText.Parse(text[start..])!;
    }

    private static bool IsEnd(Exception exception) =>
        exception is WebSocketException or OperationCanceledException or ObjectDisposedException;

    private void AnswerConnect(bool isConnected)
    {
        Action<bool>? waiting = callback;
        callback = null;
        Guard.Tell(waiting, isConnected);
    }

    private void Send(string text) => sending = SendAfter(sending, text);

    private async Task SendAfter(Task previous, string text)
    {
        await previous.ConfigureAwait(false);
        if (socket.State != WebSocketState.Open)
            return;
        try
        {
            await socket.SendAsync(
                Encoding.UTF8.GetBytes(text),
                WebSocketMessageType.Text,
                true,
                CancellationToken.None
            );
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            // The receiving loop notices the end as well, and reports it.
        }
    }
}
