using Engine;

/// <summary>
/// Adjusts shaders and shadows to the chosen quality. Broadcasts once when a battle's frame rate is too low, so that
/// scripts can suggest a lower quality.
/// </summary>
public class QualityManager : Component
{
    /// <summary>The levels of detail for shaders.</summary>
    public static class Lod
    {
        public const int High = 300;
        public const int Med = 200;
        public const int Low = 100;
    }

    /// <summary>The number of frames up to a point in time.</summary>
    private readonly record struct Info(float time, int updateCount);

    /// <summary>Seconds.</summary>
    private const float SampleInterval = 1f;

    private readonly List<Info> infos = [];
    private float currTime;
    private float lastTime;
    private int updateCount;
    private bool isLowFPSDetected;

    public bool enabledQualityAutoLow;
    public int minFPS = 30;

    /// <summary>The number of samples to average, one a second.</summary>
    public int detectTimeLength = 10;

    /// <summary>The shaders whose level of detail follows the quality.</summary>
    public Shader?[] shaders = [];

    public static QualityManager? Instance => Living<QualityManager>.Instance;

    /// <summary>Frames count only while they show a moving battle: others say nothing about its rate.</summary>
    private bool IsWatching =>
        enabledQualityAutoLow
        && !isLowFPSDetected
        && GameSettings.quality != GameQuality.Low
        && !GameSettings.ignoreLowFPSTip
        && GameStatusManager.Instance is { isViewLoaded: true }
        && RoomStatic.IsInBattleRoom()
        && !World.IsPaused
        && World.Clock.Delta > 0f;

    public void OnGameQualityChanged()
    {
        ClearAutoLow();
        ResetLod();
    }

    public void ClearAutoLow()
    {
        if (!enabledQualityAutoLow)
            return;
        currTime = lastTime = 0f;
        updateCount = 0;
        infos.Clear();
    }

    /// <summary>Allows another report of a low frame rate.</summary>
    public void ResetAutoLowDetection()
    {
        isLowFPSDetected = false;
        ClearAutoLow();
    }

    public void ResetLod()
    {
        int detail = GameSettings.quality switch
        {
            GameQuality.High => Lod.High,
            GameQuality.Med => Lod.Med,
            _ => Lod.Low,
        };
        World.Graphics.AllowsShadows = detail > Lod.Low;
        foreach (Shader? shader in shaders)
            shader.OrNone()?.MaxDetail = detail;
    }

    protected override void OnCreated()
    {
        Living<QualityManager>.Instance = this;
        OnGameQualityChanged();
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
    }

    protected override void OnFrame() => UpdateAutoLow();

    private void UpdateAutoLow()
    {
        if (!IsWatching)
            return;
        updateCount++;
        currTime += World.Clock.Delta;
        if (currTime - lastTime < SampleInterval)
            return;
        lastTime = currTime;
        infos.Add(new(currTime, updateCount));
        if (infos.Count <= detectTimeLength)
            return;
        infos.RemoveAt(0);
        float span = infos[^1].time - infos[0].time;
        if (span <= 0f || MathF.Ceiling((infos[^1].updateCount - infos[0].updateCount) / span) >= minFPS)
            return;
        isLowFPSDetected = true;
        Messenger.Broadcast(MessengerEvents.LOW_FPS_DETECTED);
    }
}
