/*
 * Downloads a file with blocking requests on a background thread that Download starts. The thread
 * asks the server for the length, fetches what the file on the disk lacks, and compares the result
 * with the length that the caller gave. Failures set the inherited error flag, and OnFinished runs
 * on that same thread after success as well as failure.
 */
using System.Net.Http.Headers;
using Engine;

/// <summary>
/// A download on a thread of its own, without another try. The updater uses a <see cref="RangedDownloader"/> instead.
/// </summary>
public class InternalDownloader : Downloader
{
    /// <summary>Also reports progress on the download's thread, whenever data arrive.</summary>
    public static bool ThreadDownloading;
    public static int bufferLen = 8192;

    private readonly HttpClient http = World.Current.Http;

    public override void Download(string url, long len, string savePath)
    {
        assetLen = len;
        assetName = Path.GetFileName(url);
        new Thread(() => Run(url, savePath)) { IsBackground = true }.Start();
    }

    private void Run(string url, string savePath)
    {
        try
        {
            Load(url, savePath, FindLength(url));
        }
        catch (Exception exception) when (WebRequestFile.IsFailure(exception))
        {
            Log.Warning($"{assetName} {exception.Message}");
            error = true;
        }
        // Comes after error is set, so that the callback can tell the outcome.
        OnFinished();
    }

    private long FindLength(string url)
    {
        using HttpResponseMessage answer = http.Send(new(HttpMethod.Head, url));
        // Without a Content-Length header, the caller's length is used.
        return answer.EnsureSuccessStatusCode().Content.Headers.ContentLength ?? assetLen;
    }

    private void Load(string url, string savePath, long length)
    {
        using var file = new FileStream(savePath, FileMode.OpenOrCreate);
        // Bytes from an earlier run count as completed, and the seek makes new data append.
        Count(file.Seek(0, SeekOrigin.End));
        if (file.Length < length)
        {
            var request = new HttpRequestMessage(HttpMethod.Get, url);
            // With 300 of 1000 bytes on the disk, this asks for everything from byte 300 on.
            if (file.Length > 0)
                request.Headers.Range = new RangeHeaderValue(file.Length, null);
            using HttpResponseMessage answer = http.Send(request, HttpCompletionOption.ResponseHeadersRead);
            using Stream body = answer.EnsureSuccessStatusCode().Content.ReadAsStream();
            // A whole file must not be appended to the old part, so the 300 bytes are dropped and
            // taken off the counters.
            if (!IsRest(answer, file))
                Restart(file);
            var buffer = new byte[bufferLen];
            for (int read; (read = body.Read(buffer)) > 0; )
            {
                file.Write(buffer, 0, read);
                Count(read);
                if (ThreadDownloading)
                    OnProgress();
            }
        }
        // Checked against the caller's length, even when nothing had to be requested.
        if (file.Length == assetLen)
            return;
        Log.Warning($"{assetName} len not match {file.Length} != {assetLen}");
        error = true;
    }
}
