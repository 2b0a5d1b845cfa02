using System.Collections;
using System.Net;
using Engine;

/// <summary>Downloads one file to the disk. Coroutines can yield it to wait for it.</summary>
public abstract class Downloader : IEnumerator
{
    private const float SampleLength = 0.5f;

    /// <summary>The bytes of all downloads in this run, including what was on the disk before.</summary>
    public static long totalCompletedLen;

    /// <summary>The length that the file should have.</summary>
    public long assetLen;

    /// <summary>How many bytes of the file are on the disk.</summary>
    public long completedLen;

    /// <summary>Bytes since the speed was measured last.</summary>
    public int lastReadSize;

    /// <summary>Kilobytes a second.</summary>
    public long speed;
    public string assetName = "";
    public bool error;
    public Action? onFinished;
    public Action<Downloader>? onProgress;

    /// <summary>Seconds since the speed was measured last.</summary>
    public float clip;

    public virtual object Current => 0;

    public virtual bool MoveNext()
    {
        MeasureSpeed(World.Current.Clock.Delta);
        OnProgress();
        return completedLen < assetLen && !error;
    }

    public virtual void Reset() { }

    public abstract void Download(string url, long len, string savePath);

    public void OnProgress() => onProgress?.Invoke(this);

    public void OnFinished() => onFinished?.Invoke();

    public override string ToString() => $"file:{assetName},len:{assetLen}--completed:{completedLen},speed:{speed}/s";

    /// <summary>Counts bytes that were added to the file; negative when the download starts again.</summary>
    protected void Count(long length)
    {
        totalCompletedLen += length;
        completedLen += length;
        lastReadSize += (int)length;
    }

    /// <summary>Whether the server sent only the missing rest; many send the whole file.</summary>
    private protected static bool IsRest(HttpResponseMessage answer, FileStream file) =>
        answer.StatusCode == HttpStatusCode.PartialContent && answer.Content.Headers.ContentRange?.From == file.Length;

    private protected virtual void Restart(FileStream file)
    {
        Count(-file.Length);
        file.SetLength(0);
    }

    private void MeasureSpeed(float delta)
    {
        if (speed != 0 && clip < SampleLength)
        {
            clip += delta;
            return;
        }
        if (clip == 0f)
            clip = delta;
        int duration = (int)(clip * 1024);
        if (duration != 0)
            speed = lastReadSize / duration;
        lastReadSize = 0;
        clip = 0f;
    }
}
