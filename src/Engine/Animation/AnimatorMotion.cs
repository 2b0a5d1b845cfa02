namespace Engine;

/// <summary>One state of a controller as one animator plays it.</summary>
internal sealed class AnimatorMotion(Animator animator, AnimatorState state) : IMotion
{
    private readonly int blendParameter = Animator.Hash(state.BlendParameter);
    private Playhead playhead;
    private AnimationClip? timed;

    public AnimatorState State => state;

    /// <summary>Lengths of the clip since the state began; stays at 1 at the end of one that doesn't loop.</summary>
    public float Progress { get; private set; }

    public float ProgressBefore { get; private set; }

    public bool Loops =>
        (state.WrapMode != WrapMode.Default ? state.WrapMode : timed?.WrapMode ?? WrapMode.Once) == WrapMode.Loop;

    public float Length { get; private set; }

    public bool IsOver => false;

    /// <summary>Puts the state at a part of its length, 0 to 1.</summary>
    public void Begin(float progress)
    {
        FindPair(out AnimationClip? low, out AnimationClip? high, out float share);
        FollowHeavier(low, high, share);
        playhead.Time = progress * (timed?.Length ?? 0f);
        Progress = ProgressBefore = progress;
    }

    public void Advance(float delta, List<AnimationEvent> passed)
    {
        FindPair(out AnimationClip? low, out AnimationClip? high, out float share);
        FollowHeavier(low, high, share);
        ProgressBefore = Progress;
        if (timed == null)
        {
            Progress = 1f;
            return;
        }
        // Blended clips run in step: each round of the pair takes as long as their mixture.
        float rate = Length > 0f ? timed.Length / Length : 1f;
        playhead.Advance(timed, Loops, delta * state.Speed * rate, passed);
        Progress = playhead.IsAtEnd || timed.Length == 0f ? 1f : playhead.Rounds + playhead.Time / timed.Length;
    }

    public void AddTo(Skeleton skeleton, float weight)
    {
        FindPair(out AnimationClip? low, out AnimationClip? high, out float share);
        if (low != null && share < 1f)
            skeleton.Add(low, TimeIn(low), weight * (1f - share));
        if (high != null && share > 0f)
            skeleton.Add(high, TimeIn(high), weight * share);
    }

    public void Rewind() => playhead.Time = 0f;

    private float TimeIn(AnimationClip clip) =>
        clip == timed || timed == null || timed.Length == 0f
            ? playhead.Time
            : playhead.Time / timed.Length * clip.Length;

    private void FollowHeavier(AnimationClip? low, AnimationClip? high, float share)
    {
        Length = Mathf.Lerp(low?.Length ?? 0f, high?.Length ?? 0f, share);
        AnimationClip? heavier = share > 0.5f ? high : low;
        if (heavier == timed)
            return;
        if (heavier != null)
            playhead.MoveTo(TimeIn(heavier));
        timed = heavier;
    }

    /// <summary>The clips on both sides of the blend parameter, and how much the higher one counts.</summary>
    private void FindPair(out AnimationClip? low, out AnimationClip? high, out float share)
    {
        share = 0f;
        BlendClip[] blend = state.Blend;
        if (blend.Length == 0)
        {
            low = high = state.Clip.OrNone();
            return;
        }
        float value = animator.GetFloat(blendParameter);
        int next = 0;
        while (next < blend.Length && blend[next].Value <= value)
            next++;
        BlendClip below = blend[System.Math.Max(next - 1, 0)];
        BlendClip above = blend[System.Math.Min(next, blend.Length - 1)];
        low = below.Clip.OrNone();
        high = above.Clip.OrNone();
        share = Mathf.InverseLerp(below.Value, above.Value, value);
    }
}
