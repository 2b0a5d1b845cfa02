using Engine;
using Lockstep;

/// <summary>
/// Hides a fight while a player who has joined late, or was away for long, catches up with it, and shows how far that is.
/// </summary>
public class CatchUpCurtain : Component
{
    /// <summary>The frames of half a minute, which are caught up with in a moment.</summary>
    private const int ShortBreak = 600;

    private const float FadeTime = 0.3f;

    private bool isClosed;
    private int firstFrame;

    /// <summary>Covers the fight and its controls.</summary>
    public SceneObject? cloth;
    public ProgressBar? progress;

    protected override void OnLateFrame()
    {
        if (!LockstepManager.IsCatchingUp)
        {
            if (isClosed)
                Open();
            return;
        }
        LockstepManager loop = LockstepManager.Instance!;
        if (!isClosed && loop.FramesBehind > ShortBreak)
            Close(loop.frameID);
        if (isClosed)
            ShowProgress(loop);
    }

    /// <summary>It never goes back, although the others go on meanwhile.</summary>
    private void ShowProgress(LockstepManager loop)
    {
        int run = loop.frameID - firstFrame;
        progress?.Value = MathF.Max(progress.Value, (float)run / (run + loop.FramesBehind));
    }

    private void Close(int frame)
    {
        (isClosed, firstFrame) = (true, frame);
        progress?.Value = 0f;
        cloth!.SetActive(true);
        cloth.GetComponent<TouchArea>()!.Enabled = true;
        AlphaTween.Begin(cloth, 0f, 1f).Value = 1f;
    }

    private void Open()
    {
        isClosed = false;
        cloth!.GetComponent<TouchArea>()!.Enabled = false;
        AlphaTween.Begin(cloth, FadeTime, 0f).FinishedOnce = _ => cloth.SetActive(isClosed);
    }
}
