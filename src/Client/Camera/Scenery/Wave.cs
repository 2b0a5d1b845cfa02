using Engine;

/// <summary>Animates ripples on a surface, for shaders that draw up to three of them.</summary>
public class Wave : Component
{
    private const int Ripples = 3;
    private const string Switch = "_UseWave";

    private readonly float[] waveStartTime = new float[Ripples];
    private readonly float[] startPosX = new float[Ripples];
    private readonly float[] startPosY = new float[Ripples];
    private readonly float[] curWaveDistance = new float[Ripples];
    private Material? mat;

    public float waveLenth = 250f;
    public float timeFactor = -10f;
    public float totalFactor = 100f;
    public float waveWidth = 0.005f;

    /// <summary>The speed at which a ripple grows, as a share of the surface per second.</summary>
    public float waveSpeed = 0.1f;

    /// <summary>A ripple's lifetime, in seconds.</summary>
    public float intervalTime = 2f;

    // The range in which ripples start, in both directions: 0 to 1 across the surface.
    public float waveRangeStart = 0.45f;
    public float waveRangeEnd = 0.55f;

    /// <summary>A new ripple starts with a random age in whole seconds, below this number.</summary>
    public int waveIntervalRange = 3;

    public void OnGameQualityChanged()
    {
        Enabled = GameSettings.quality is GameQuality.Med or GameQuality.High;
        mat?.SetFloat(Switch, Enabled ? 1f : 0f);
    }

    protected override void OnCreated()
    {
        mat = GetComponent<Renderer>()?.SharedMaterials.FirstOrDefault();
        if (mat == null)
            return;
        for (int i = 0; i < Ripples; i++)
            Begin(i);
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, OnGameQualityChanged);
        OnGameQualityChanged();
    }

    protected override void OnEnabled() => mat?.SetFloat(Switch, 1f);

    protected override void OnDisabled() => mat?.SetFloat(Switch, 0f);

    protected override void OnFrame()
    {
        if (mat == null)
            return;
        float now = World.Clock.Time;
        for (int i = 0; i < Ripples; i++)
        {
            if (now - waveStartTime[i] > intervalTime)
                Begin(i);
            curWaveDistance[i] = (now - waveStartTime[i]) * waveSpeed;
        }
        mat.SetFloat("_DistanceFactor", waveLenth);
        mat.SetFloat("_TimeFactor", timeFactor);
        mat.SetFloat("_TotalFactor", totalFactor);
        mat.SetFloat("_WaveWidth", waveWidth);
        mat.SetFloats("_StartPosX", startPosX);
        mat.SetFloats("_StartPosY", startPosY);
        mat.SetFloats("_CurWaveDis", curWaveDistance);
    }

    private void Begin(int ripple)
    {
        waveStartTime[ripple] = World.Clock.Time - Random.Shared.Next(Math.Max(1, waveIntervalRange));
        startPosX[ripple] = DrawPlace();
        startPosY[ripple] = DrawPlace();
    }

    private float DrawPlace() => Mathf.Lerp(waveRangeStart, waveRangeEnd, Random.Shared.NextSingle());
}
