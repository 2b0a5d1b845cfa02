namespace Engine;

/// <summary>
/// Many small pictures that turn towards the camera: smoke, sparks, glow. The values it starts with make a gentle rising
/// puff; a few changes make the rest. Without a material they are small clouds or
/// soft lights.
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

    /// <summary>Stands still until <see cref="Play"/>.</summary>
    public bool IsPaused { get; private set; }

    public bool IsStopped => !IsPlaying && !IsPaused;

    /// <summary>Begins, or goes on after a pause; with it all particle systems below.</summary>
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

    /// <summary>Sends out no more; what flies lives on, unless it is cleared.</summary>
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

    /// <summary>A component that is only switched off goes on later; an object that comes back begins anew.</summary>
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
