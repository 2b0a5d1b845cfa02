using System.Collections;
using System.Net;
using Engine;

/// <summary>Brings one file from a server to the disk. A routine can wait for it.</summary>
public abstract class Downloader : IEnumerator
{
    private const float SampleLength = 0.5f;

    /// <summary>Bytes that all downloads of this run have brought, or found on the disk.</summary>
    public static long totalCompletedLen;

    /// <summary>The length that the file should have.</summary>
    public long assetLen;

    /// <summary>How much of it is on the disk.</summary>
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

    /// <summary>More of the file is on the disk; less, when it begins anew.</summary>
    protected void Count(long length)
    {
        totalCompletedLen += length;
        completedLen += length;
        lastReadSize += (int)length;
    }

    /// <summary>Whether a server sent what the file lacks; many send all of it.</summary>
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
