namespace Engine;

/// <summary>Plays clips by name on the figure below its object.</summary>
public sealed class ClipPlayer : PosePlayer
{
    private bool shouldBegin;

    /// <summary>The clip that plays when none is named.</summary>
    public AnimationClip? Clip { get; set; }

    /// <summary>The named clips in their order.</summary>
    public ClipState[] States { get; set; } = [];

    /// <summary>Begins with <see cref="Clip"/> when the object becomes active.</summary>
    public bool PlayAutomatically { get; set; } = true;

    public ClipState? this[string name]
    {
        get
        {
            foreach (ClipState state in States) // Called every frame: a lambda that captures the name would allocate.
            {
                if (state.Name == name)
                    return state;
            }
            return null;
        }
    }

    public AnimationClip? GetClip(string name) => this[name]?.Clip.OrNone();

    /// <summary>False, with nothing changed, when the name is taken.</summary>
    public bool AddClip(AnimationClip clip, string name)
    {
        if (this[name] != null)
            return false;
        States = [.. States, new ClipState { Name = name, Clip = clip }];
        return true;
    }

    public void RemoveClip(string name)
    {
        if (this[name] is not { } state)
            return;
        End(state);
        States = [.. States.Where(other => other != state)];
    }

    /// <summary>Plays the clip of that name at once, or <see cref="Clip"/>. False when there is none.</summary>
    public bool Play(string? name = null) => CrossFade(name, 0f);

    /// <summary>Goes over to a clip. One that plays already goes on; any other begins at its <see cref="ClipState.Time"/>.</summary>
    public bool CrossFade(string? name, float seconds = 0.3f)
    {
        ClipState? state = name == null ? FindDefault() : this[name];
        if (state == null || !state.Clip.IsAlive())
            return false;
        shouldBegin = false;
        if (Current != state || !Plays(state))
            Begin(state, seconds);
        return true;
    }

    public void Stop()
    {
        shouldBegin = false;
        End();
    }

    public void Stop(string name)
    {
        if (this[name] is { } state)
            End(state);
    }

    public bool IsPlaying() => Current is { IsOver: false };

    /// <summary>True until the clip ends, and while something else fades in over it.</summary>
    public bool IsPlaying(string name) => this[name] is { } state && Plays(state);

    /// <summary>Puts all clips back to their start.</summary>
    public void Rewind()
    {
        foreach (ClipState state in States)
            state.Time = 0f;
    }

    public void Rewind(string name)
    {
        if (this[name] is { } state)
            state.Time = 0f;
    }

    protected internal override void OnEnabled() => shouldBegin = PlayAutomatically && Current == null;

    private protected override void Choose()
    {
        if (shouldBegin)
            Play();
        shouldBegin = false;
    }

    private ClipState? FindDefault()
    {
        if (!Clip.IsAlive())
            return States.FirstOrDefault();
        if (Array.Find(States, state => state.Clip == Clip) is { } known)
            return known;
        AddClip(Clip, Clip.Name);
        return this[Clip.Name];
    }
}
