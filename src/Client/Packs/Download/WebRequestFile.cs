using System.Collections;
using System.Net;
using System.Text;
using System.Xml;
using Engine;
using KvPackSystem;

/// <summary>
/// Fetches a small file in the background, from the game's own folders or a server. It starts on construction;
/// coroutines can yield it to wait for it.
/// </summary>
public class WebRequestFile : IEnumerator
{
    private Task? webRequest;
    private Exception? fault;
    private Action<string?, string>? onLoaded;

    /// <summary>Whether the file was fetched and its content is valid.</summary>
    public bool exist;
    public string fileName = "";
    public string pathName = "";
    public string path = "";
    public string fileContent = "";
    public byte[] fileBytes = [];
    public bool isLocal;

    public WebRequestFile() { }

    public WebRequestFile(string path)
    {
        this.path = path;
        isLocal = true;
        Init(ResourcePathUtil.GetAbsoluteUri(path));
    }

    /// <summary>Whether the file doesn't exist, in contrast to a server that doesn't answer.</summary>
    internal bool IsMissing =>
        fault
            is FileNotFoundException
                or DirectoryNotFoundException
                or HttpRequestException { StatusCode: HttpStatusCode.NotFound };

    object IEnumerator.Current => 0;

    public static WebRequestFile Get(string path) => new(path);

    /// <summary>The text of a file; null if it can't be fetched, which is logged.</summary>
    internal static async Task<string?> WebRequestGet(string url)
    {
        string uri = ResourcePathUtil.GetAbsoluteUri(url);
        try
        {
            return ToText(await Fetch(new(uri)));
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Warning($"{exception.Message}\nURL:'{url}'\nUri:'{uri}'");
            return null;
        }
    }

    /// <summary>Begins to fetch the file.</summary>
    public virtual void Init(string loadPath)
    {
        pathName = Path.GetDirectoryName(path) ?? "";
        fileName = Path.GetFileName(path);
        Log.Info($"load path:{loadPath},ChannelID:{GameConfig.channelID}");
        webRequest = Load(loadPath);
    }

    /// <param name="onLoaded">Gets what went wrong, or null, and the text. Called once.</param>
    public virtual void LoadFile(Action<string?, string>? onLoaded)
    {
        this.onLoaded += onLoaded;
        ResourceManager.Instance.StartRoutine(this);
    }

    public virtual bool MoveNext()
    {
        if (webRequest is { IsCompleted: false })
            return true;
        Action<string?, string>? waiting = onLoaded;
        onLoaded = null; // Several coroutines may wait for this file.
        Guard.Tell(waiting, this, static (tell, file) => tell(file.fault?.Message, file.fileContent));
        return false;
    }

    void IEnumerator.Reset() { }

    public override string ToString() =>
        $"WebRequestFile fileName:{fileName}, pathName:{pathName}, path: {path}, {GetType()}";

    /// <summary>Completes when the file has been fetched or has failed.</summary>
    internal Task WaitAsync() => webRequest ?? Task.CompletedTask;

    /// <summary>Waits for one of the game's own files.</summary>
    /// <returns>False if it is missing or invalid.</returns>
    /// <exception cref="IOException">It can't be read now, which says nothing about its content.</exception>
    internal async Task<bool> ReadAsync()
    {
        await WaitAsync();
        return !IsMissing && fault is IOException or UnauthorizedAccessException
            ? throw new IOException(fault.Message, fault)
            : exist;
    }

    /// <summary>Leaves out the byte order mark that some editors write.</summary>
    private protected static string ToText(byte[] file) => Encoding.UTF8.GetString(file).TrimStart('\uFEFF');

    /// <summary>Parses the content, for files that are more than a text. An exception makes the fetch fail.</summary>
    protected virtual void ProcessContent() { }

    private async Task Load(string address)
    {
        try
        {
            fileBytes = await Fetch(new(address));
            fileContent = ToText(fileBytes);
            ProcessContent();
            exist = true;
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            fault = exception;
            string text = $"WebRequestFile error:{exception.Message}, {this}";
            if (isLocal && IsMissing)
                Log.Info(text); // Normal before the first update.
            else
                Log.Warning(text);
        }
    }

    private static Task<byte[]> Fetch(Uri address) =>
        !address.IsFile ? World.Current.Http.GetByteArrayAsync(address)
        : ResourcePathUtil.IsOurs(address.LocalPath) ? File.ReadAllBytesAsync(address.LocalPath)
        : throw new UnauthorizedAccessException($"{address.LocalPath} is none of the game's files");

    /// <summary>Whether an exception is an ordinary failure of an address, server or file, and not a bug.</summary>
    internal static bool IsFailure(Exception exception) =>
        exception
            is HttpRequestException
                or OperationCanceledException
                or IOException
                or UnauthorizedAccessException
                or InvalidDataException
                or FormatException
                or XmlException
                or NotSupportedException
                or InvalidOperationException;
}
