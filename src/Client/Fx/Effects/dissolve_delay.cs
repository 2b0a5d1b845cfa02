using Engine;

/// <summary>Dissolves its object after a delay. Scenes refer to the class by this name.</summary>
public class dissolve_delay : Component
{
    private Material? mat;
    private float startTime;

    // Seconds.
    public float delay;
    public float duration;

    protected override void OnStart()
    {
        mat = GetComponent<Renderer>()?.Material;
        if (mat == null)
            Log.Warning($"not found renderer: {this}");
    }

    /// <summary>Restarts each time, since effects are reused.</summary>
    protected override void OnEnabled()
    {
        startTime = World.Clock.Time;
        mat?.SetFloat("_Progress", 0f);
    }

    protected override void OnFrame()
    {
        float elapsed = World.Clock.Time - startTime - delay;
        if (elapsed >= 0f)
            mat?.SetFloat("_Progress", duration > 0f ? Mathf.Clamp01(elapsed / duration) : 1f);
    }

    protected override void OnDestroyed() => mat?.Destroy();
}
