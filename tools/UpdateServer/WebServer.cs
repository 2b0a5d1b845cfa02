/*
 * Answers HTTP requests for one configuration text and for the files below a folder. Listen runs
 * in the background from the constructor on and starts a task per request, so Answer may run
 * several times at once. Answer records the request, offers it to Interfere, and then sends the
 * configuration, a file or a 404. Open finds the file or packs a list in memory, and Send picks
 * the part that is wanted and copies it at the permitted speed.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Updates;

/// <summary>
/// Serves the files of a folder, and the configuration that tells clients their address. Supports resuming a download,
/// and compresses file lists.
/// </summary>
public sealed class WebServer : IDisposable
{
    private const string ConfigurationPath = "/api/gameChannel/";
    private const string FilePath = "/files/";
    private const string ListExtension = ".txt";
    private const string PackedListExtension = ".zip";

    private readonly HttpListener listener = new();
    private readonly string folder;

    /// <param name="port">0 for any that is free.</param>
    public WebServer(string folder, int port = 0)
    {
        this.folder = folder;
        // The prefix needs a definite port, so for 0 a free one is looked up first.
        Address = $"http://127.0.0.1:{(port == 0 ? FindFreePort() : port)}";
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        Task.Run(Listen);
    }

    public string Address { get; }

    /// <summary>The address of the clients' configuration.</summary>
    public string ConfigurationUrl => Address + ConfigurationPath;

    /// <summary>The address of the files.</summary>
    public string FilesUrl => Address + FilePath.TrimEnd('/');

    /// <summary>The clients' configuration, as JSON.</summary>
    public string Configuration { get; set; } = "{}";

    /// <summary>The limit for each file in bytes per second; null for none.</summary>
    public int? Speed { get; init; }

    /// <summary>The requests received, in order: the path, and the offset in the file.</summary>
    public ConcurrentQueue<string> Requests { get; } = [];

    /// <summary>Handles requests in place of the server, for tests; false leaves one to the server.</summary>
    public Func<HttpListenerContext, bool>? Interfere { get; set; }

    /// <summary>
    /// Closing makes the waiting GetContextAsync throw, which ends Listen.
    /// </summary>
    public void Dispose() => listener.Close();

    private async Task Listen()
    {
        while (listener.IsListening)
        {
            try
            {
                HttpListenerContext context = await listener.GetContextAsync();
                // Not awaited, so that a slow download doesn't hold up the next request.
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    private void Answer(HttpListenerContext context)
    {
        string path = context.Request.Url!.AbsolutePath;
        // A request with the header "bytes=500-" is noted as its path followed by " from 500", one
        // without a range as the path alone.
        Requests.Enqueue(path + context.Request.Headers["Range"]?.Replace("bytes=", " from ").TrimEnd('-'));
        try
        {
            // Whoever returns true here has to complete the response, since nothing more is done
            // with it.
            if (Interfere?.Invoke(context) == true)
                return;
            if (path == ConfigurationPath)
                Send(context, new MemoryStream(Encoding.UTF8.GetBytes(Configuration)));
            else if (path.StartsWith(FilePath) && Open(Uri.UnescapeDataString(path[FilePath.Length..])) is { } file)
                Send(context, file);
            else
                Refuse(context);
        }
        catch (Exception exception) when (exception is HttpListenerException or IOException or ObjectDisposedException)
        {
            context.Response.Abort(); // The client has disconnected.
        }
    }

    private Stream? Open(string name)
    {
        // GetFullPath resolves any ".." before the comparison. The separator at the end matters:
        // without it, a neighbouring folder "updates2" would pass for "updates".
        string path = Path.GetFullPath(Path.Combine(folder, name));
        if (!path.StartsWith(Path.GetFullPath(folder) + Path.DirectorySeparatorChar))
            return null;
        if (File.Exists(path))
            return File.OpenRead(path);
        // A real file comes first. Only if "list.zip" doesn't exist but "list.txt" does, the
        // latter is packed for this request.
        string list = Path.ChangeExtension(path, ListExtension);
        return path.EndsWith(PackedListExtension) && File.Exists(list) ? PackList(list) : null;
    }

    private static MemoryStream PackList(string list)
    {
        var packed = new MemoryStream();
        // The archive writes its directory when it is disposed, so it must be closed before the
        // stream is rewound, and must leave the stream open.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            archive.CreateEntryFromFile(list, Path.GetFileName(list));
        packed.Position = 0;
        return packed;
    }

    private void Send(HttpListenerContext context, Stream content)
    {
        using (content)
        {
            string range = context.Request.Headers["Range"] ?? "";
            // Of 1200 bytes, "bytes=500-" gets the last 700, with the Content-Range "bytes
            // 500-1199/1200". A range with an end, like "bytes=0-99", doesn't parse as a number
            // and gets the whole content with the usual status.
            if (range.StartsWith("bytes=") && long.TryParse(range["bytes=".Length..].TrimEnd('-'), out long start))
            {
                context.Response.StatusCode = (int)HttpStatusCode.PartialContent;
                context.Response.Headers["Content-Range"] = $"bytes {start}-{content.Length - 1}/{content.Length}";
                content.Position = start;
            }
            context.Response.ContentLength64 = content.Length - content.Position;
            // HEAD gets the same headers, including the length, but no content.
            if (context.Request.HttpMethod != "HEAD")
                Copy(content, context.Response.OutputStream);
            context.Response.Close();
        }
    }

    private void Copy(Stream content, Stream target)
    {
        const int PiecesPerSecond = 20;
        if (Speed is not { } speed)
        {
            content.CopyTo(target);
            return;
        }
        // At 409600 bytes per second a piece has 20480 bytes and is followed by a pause of 50 ms.
        // Reading and writing take time as well, so the real speed stays somewhat lower.
        var piece = new byte[speed / PiecesPerSecond];
        for (int length; (length = content.Read(piece)) > 0; Thread.Sleep(1000 / PiecesPerSecond))
            target.Write(piece, 0, length);
    }

    private static void Refuse(HttpListenerContext context)
    {
        context.Response.StatusCode = (int)HttpStatusCode.NotFound;
        context.Response.Close();
    }

    private static int FindFreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        // Given port 0, the system chooses a free one at the start. The probe is disposed on
        // return, which releases the port for the listener.
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
