using System.Buffers;
using System.Net.Http.Headers;
using Engine;

/// <summary>
/// A download that resumes a partial file. It starts on construction, runs in the background, and finishes exactly
/// once, even if the server refuses the file or sends another one. Failed connections are retried for as long as the
/// game runs.
/// </summary>
public class RangedDownloader : Downloader
{
    /// <summary>The most bytes that are read at once.</summary>
    public static int StreamFragmentSize = 1 << 20;

    private static readonly TimeSpan firstPause = TimeSpan.FromSeconds(0.25);
    private static readonly TimeSpan longestPause = TimeSpan.FromSeconds(4);
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(30);
    private static SemaphoreSlim connections = new(10);

    private readonly World world = World.Current;
    private int uncounted;

    /// <summary>Why the file couldn't be written, once the download has finished; null otherwise.</summary>
    internal Exception? Fault { get; private set; }

    /// <summary>False when the game has ended, which stops its downloads.</summary>
    private bool IsWanted => World.Exists && World.Current == world;

    public RangedDownloader(string url, long len, string savePath, Action<Downloader>? onProgress, Action? onFinished)
    {
        assetLen = len;
        assetName = Path.GetFileName(url);
        this.onProgress = onProgress;
        this.onFinished = onFinished;
        Download(url, len, savePath);
    }

    /// <summary>Sets how many downloads run at the same time.</summary>
    public static void Init(int maxLoadCount) => connections = new(maxLoadCount);

    public sealed override void Download(string url, long len, string savePath)
    {
        var known = new FileInfo(savePath);
        if (known.Exists)
            Count(Math.Min(known.Length, len));
        if (known.Exists && known.Length >= len)
        {
            OnProgress();
            OnFinished();
            return;
        }
        Task.Run(() => Work(url, savePath));
    }

    private async Task Work(string url, string savePath)
    {
        SemaphoreSlim place = connections;
        await place.WaitAsync();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(savePath)!);
            for (TimeSpan pause = firstPause; !await Try(url, savePath); pause = Longer(pause))
                await Task.Delay(pause);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"url:{url}, savePath:{savePath}");
            Fault = exception;
        }
        finally
        {
            place.Release();
            world.Posted.Post(OnFinished);
        }
    }

    /// <returns>False if the download should be retried.</returns>
    private async Task<bool> Try(string url, string savePath)
    {
        try
        {
            using HttpResponseMessage answer = await Ask(url, savePath);
            if (answer.IsSuccessStatusCode)
                await Save(answer, savePath);
            else
                Log.Warning(
                    "Request finished Successfully, but the server sent an error. "
                        + $"Status Code: {(int)answer.StatusCode}-{answer.ReasonPhrase} url:{url}"
                );
            return true;
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException)
        {
            if (!IsWanted)
                return true;
            Log.Warning($"{exception.Message} url:{url}, savePath:{savePath}");
            return false;
        }
    }

    private async Task<HttpResponseMessage> Ask(string url, string savePath)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, url);
        if (File.Exists(savePath))
            request.Headers.Range = new RangeHeaderValue(new FileInfo(savePath).Length, null);
        return await world.Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead);
    }

    /// <summary>Adds the rest to the file, or writes it anew when the server sent all of it.</summary>
    private async Task Save(HttpResponseMessage answer, string savePath)
    {
        using var file = new FileStream(
            savePath,
            FileMode.OpenOrCreate,
            FileAccess.Write,
            FileShare.Read,
            bufferSize: 0
        );
        if (!IsRest(answer, file))
            Restart(file);
        file.Position = file.Length;

        using Stream body = await answer.Content.ReadAsStreamAsync();
        byte[] fragment = ArrayPool<byte>.Shared.Rent(StreamFragmentSize);
        try
        {
            // One byte more than expected shows that it is the wrong file, so the rest isn't read.
            while (file.Position <= assetLen && IsWanted)
            {
                int length = await Read(body, fragment);
                if (length == 0)
                    return;
                file.Write(fragment, 0, length);
                Report(length);
            }
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(fragment);
        }
    }

    /// <summary>Turns the error of a broken connection into one that is retried, unlike errors of the disk.</summary>
    private static async Task<int> Read(Stream body, byte[] fragment)
    {
        using var patience = new CancellationTokenSource(longestSilence);
        try
        {
            return await body.ReadAsync(fragment.AsMemory(0, StreamFragmentSize), patience.Token);
        }
        catch (IOException exception)
        {
            throw new HttpRequestException(exception.Message, exception);
        }
    }

    private protected override void Restart(FileStream file)
    {
        long lost = file.Length;
        file.SetLength(0);
        if (lost > 0)
            world.Posted.Post(() => Count(-lost));
    }

    /// <summary>Combines the pieces that arrive within a frame into one report of progress.</summary>
    private void Report(int length)
    {
        if (Interlocked.Add(ref uncounted, length) == length)
            world.Posted.Post(CountReported);
    }

    private void CountReported()
    {
        Count(Interlocked.Exchange(ref uncounted, 0));
        OnProgress();
    }

    private static TimeSpan Longer(TimeSpan pause) => pause * 2 < longestPause ? pause * 2 : longestPause;
}
