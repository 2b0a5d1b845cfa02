using System.Collections;
using System.Net;
using System.Text;
using System.Xml;
using Engine;
using KvPackSystem;

/// <summary>
/// Fetches a small file without holding up the game: one of the game's own, or one from a server. It begins when it is made; a
/// routine can wait for it.
/// </summary>
public class WebRequestFile : IEnumerator
{
    private Task? webRequest;
    private string? error;
    private Action<string?, string>? loadedCB;

    /// <summary>The file was fetched, and its content makes sense.</summary>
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

    /// <summary>The server, or the disk, has no such file, which isn't the same as a server that doesn't answer.</summary>
    internal bool IsMissing { get; private set; }

    object IEnumerator.Current => 0;

    public static WebRequestFile Get(string path) => new(path);

    /// <summary>The text of a file; null, with a word in the log, for one that can't be had.</summary>
    internal static async Task<string?> WebRequestGet(string url)
    {
        string uri = ResourcePathUtil.GetAbsoluteUri(url);
        try
        {
            return Encoding.UTF8.GetString(await Fetch(new(uri)));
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

    /// <param name="loadedCB">Gets what went wrong, or null, and the text.</param>
    public virtual void LoadFile(Action<string?, string>? loadedCB)
    {
        this.loadedCB = loadedCB;
        ResourceManager.Instance.StartRoutine(this);
    }

    public virtual bool MoveNext()
    {
        if (webRequest is { IsCompleted: false })
            return true;
        loadedCB?.Invoke(error, fileContent);
        return false;
    }

    void IEnumerator.Reset() { }

    public override string ToString() =>
        $"WebRequestFile fileName:{fileName}, pathName:{pathName}, path: {path}, {GetType()}";

    /// <summary>Ends when the file is there, or can't be had.</summary>
    internal Task WaitAsync() => webRequest ?? Task.CompletedTask;

    /// <summary>Reads the content for those that are more than a text. What they can't read counts as not fetched.</summary>
    protected virtual void ProcessContent() { }

    private async Task Load(string address)
    {
        try
        {
            fileBytes = await Fetch(new(address));
            fileContent = Encoding.UTF8.GetString(fileBytes).TrimStart('\uFEFF');
            ProcessContent();
            exist = true;
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            error = exception.Message;
            IsMissing =
                exception
                    is FileNotFoundException
                        or DirectoryNotFoundException
                        or HttpRequestException { StatusCode: HttpStatusCode.NotFound };
            string text = $"WebRequestFile error:{error}, {this}";
            if (isLocal && IsMissing)
                Log.Info(text); // Before the first update there are no files of one.
            else
                Log.Warning(text);
        }
    }

    private static Task<byte[]> Fetch(Uri address) =>
        !address.IsFile ? World.Current.Http.GetByteArrayAsync(address)
        : ResourcePathUtil.IsOurs(address.LocalPath) ? File.ReadAllBytesAsync(address.LocalPath)
        : throw new UnauthorizedAccessException($"{address.LocalPath} is none of the game's files");

    /// <summary>What can go wrong with any address, server or file, and is no fault of ours.</summary>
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
