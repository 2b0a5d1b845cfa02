using Engine;

/// <summary>Darkens the picture for a while with its own object, which fades in and out.</summary>
public class CameraShade : Component
{
    private const string Alpha = "_Alpha";

    private Material? mat;
    private bool isRunning;
    private float time;
    private float duration;

    /// <summary>The opacity after fading in.</summary>
    public float targetValue = 1f;

    // Seconds.
    public float fadeInTime = 0.1f;
    public float fadeOutTime = 0.1f;

    /// <summary>Starts to darken. Has no effect while the shade is already running.</summary>
    public void Begin(float duration)
    {
        if (isRunning)
            return;
        isRunning = true;
        time = 0f;
        this.duration = duration;
        SceneObject.SetActive(true);
    }

    public void End()
    {
        if (!isRunning)
            return;
        isRunning = false;
        mat?.SetFloat(Alpha, 0f);
        SceneObject.SetActive(false);
    }

    protected override void OnCreated()
    {
        if (GetComponent<Renderer>() is not { } renderer || renderer.SharedMaterials.FirstOrDefault() is not { } shared)
            return;
        mat = shared.Copy();
        mat.Name = shared.Name + "(Clone)";
        mat.SetFloat(Alpha, 0f);
        renderer.Material = mat;
    }

    /// <summary>Hides the object, unless <see cref="Begin"/> was called before.</summary>
    protected override void OnStart()
    {
        if (!isRunning)
            SceneObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (!isRunning)
            return;
        time += World.Clock.Delta;
        if (time >= duration)
            End();
        else
            mat?.SetFloat(Alpha, targetValue * Strength);
    }

    private float Strength =>
        time < fadeInTime ? time / fadeInTime
        : time > duration - fadeOutTime ? (duration - time) / fadeOutTime
        : 1f;
}
