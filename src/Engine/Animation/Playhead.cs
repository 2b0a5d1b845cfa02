namespace Engine;

/// <summary>A place in a clip that moves on and collects the events it passes.</summary>
internal struct Playhead
{
    // A step of this many rounds or more is cut to about one round, so that a long hold-up doesn't repeat the events.
    private const float MaxRounds = 100f;

    private float time;

    /// <summary>Seconds from the start of the clip or of its present round.</summary>
    public float Time
    {
        readonly get => time;
        set
        {
            time = value;
            Rounds = 0;
            IsAtEnd = false;
        }
    }

    /// <summary>Whole rounds since the time was last set.</summary>
    public int Rounds { get; private set; }

    /// <summary>The clip doesn't loop and has reached its end, or its start when played backwards.</summary>
    public bool IsAtEnd { get; private set; }

    /// <summary>Sets the time for a clip of another length, without raising events.</summary>
    public void MoveTo(float other) => time = other;

    /// <summary>An event at the clip's very end counts as passed when the end is reached.</summary>
    public void Advance(AnimationClip clip, bool loops, float delta, List<AnimationEvent> passed)
    {
        if (IsAtEnd || delta == 0f)
            return;
        float from = time;
        time += delta;
        if (delta < 0f)
            GoBack(clip, loops);
        else if (loops && clip.Length > 0f)
            GoRound(clip, from, passed);
        else if (time < clip.Length)
            Collect(clip, from, time, passed);
        else
            Finish(clip, from, passed);
    }

    private void GoRound(AnimationClip clip, float from, List<AnimationEvent> passed)
    {
        if (time >= clip.Length * MaxRounds)
            time = clip.Length + Mathf.Repeat(time, clip.Length);
        while (time >= clip.Length)
        {
            Collect(clip, from, float.MaxValue, passed);
            time -= clip.Length;
            from = 0f;
            Rounds++;
        }
        Collect(clip, from, time, passed);
    }

    private void Finish(AnimationClip clip, float from, List<AnimationEvent> passed)
    {
        Collect(clip, from, float.MaxValue, passed);
        time = clip.Length;
        IsAtEnd = true;
    }

    private void GoBack(AnimationClip clip, bool loops)
    {
        if (time >= 0f)
            return;
        IsAtEnd = !loops;
        time = loops && clip.Length > 0f ? Mathf.Repeat(time, clip.Length) : 0f;
    }

    private static void Collect(AnimationClip clip, float from, float to, List<AnimationEvent> passed)
    {
        IReadOnlyList<AnimationEvent> events = clip.Events;
        for (int i = 0; i < events.Count; i++)
        {
            if (events[i].Time >= from && events[i].Time < to)
                passed.Add(events[i]);
        }
    }
}
