namespace Engine;

/// <summary>
/// Many small pictures that face the camera, for smoke, sparks and glow. The defaults make a puff that rises gently.
/// Without a material the particles are small clouds, or soft lights with <see cref="Glows"/>.
/// </summary>
[FrameOrder(FrameOrder.Particles)]
public sealed partial class ParticleSystem : Renderer
{
    private bool shouldBegin;
    private bool isPlaying;
    private bool isSpouting;
    private float delay;
    private float time;

    public ParticleSystem()
    {
        CastsShadows = false;
        ReceivesShadows = false;
    }

    /// <summary>Begins when the object becomes active.</summary>
    public bool PlayAutomatically { get; set; } = true;

    /// <summary>Seconds of one round, over which the curves run.</summary>
    public float Duration { get; set; } = 1f;

    public bool IsLooping { get; set; } = true;

    /// <summary>Seconds before the first round.</summary>
    public ValueCurve StartDelay { get; set; }

    /// <summary>From <see cref="Play"/> until the last particle is gone.</summary>
    public bool IsPlaying => isPlaying || shouldBegin;

    /// <summary>Paused until the next <see cref="Play"/>.</summary>
    public bool IsPaused { get; private set; }

    public bool IsStopped => !IsPlaying && !IsPaused;

    /// <summary>Begins, or resumes after a pause; with children, all particle systems below as well.</summary>
    public void Play(bool withChildren = true)
    {
        shouldBegin = false;
        if (!isSpouting && !IsPaused)
            Begin();
        isPlaying = true;
        IsPaused = false;
        if (withChildren)
            ForEachBelow(Transform, static child => child.Play(false));
    }

    public void Pause(bool withChildren = true)
    {
        if (shouldBegin)
            Play(withChildren: false);
        IsPaused |= isPlaying;
        isPlaying = false;
        if (withChildren)
            ForEachBelow(Transform, static child => child.Pause(false));
    }

    /// <summary>Emits no more particles. Living ones stay until their lifetime ends, unless cleared.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        shouldBegin = false;
        isSpouting = false;
        isPlaying |= IsPaused;
        IsPaused = false;
        if (clear)
        {
            Clear();
            isPlaying = false;
        }
        if (withChildren)
            ForEachBelow(
                Transform,
                clear ? static child => child.Stop(false, true) : static child => child.Stop(false)
            );
    }

    protected internal override void OnEnabled() => shouldBegin = PlayAutomatically && IsStopped;

    /// <summary>Disabling the component pauses it; deactivating the object removes all particles.</summary>
    protected internal override void OnDisabled()
    {
        if (!SceneObject.ActiveInHierarchy)
            Stop(withChildren: false, clear: true);
    }

    protected internal override void OnDestroyed() => quads.Destroy();

    protected internal override void OnLateFrame()
    {
        if (shouldBegin)
            Play(withChildren: false);
        if (!isPlaying)
            return;
        float delta = World.Clock.Delta;
        Move(delta);
        if (isSpouting)
            Spout(delta);
        Measure();
        isPlaying = isSpouting || ParticleCount > 0;
    }

    private void Begin()
    {
        if (!chance.HasSeed)
            chance = new(Seed != 0 ? Seed : InstanceId);
        isSpouting = true;
        time = 0f;
        owed = 0f;
        delay = StartDelay.Evaluate(0f, chance.Next());
        lastPlace = Transform.Position;
    }

    private static void ForEachBelow(Transform top, Action<ParticleSystem> call)
    {
        foreach (Transform child in top)
        {
            if (child.SceneObject.GetComponent<ParticleSystem>() is { } system)
                call(system);
            ForEachBelow(child, call);
        }
    }
}
