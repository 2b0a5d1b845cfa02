namespace Engine;

/// <summary>A clip under a name, with how a <see cref="ClipPlayer"/> plays it.</summary>
[Data]
public sealed class ClipState : IMotion
{
    private Playhead playhead;

    public string Name { get; set; } = "";
    public AnimationClip? Clip { get; set; }

    /// <summary>1 is the recorded speed, 0 stands still, below 0 goes backwards.</summary>
    public float Speed { get; set; } = 1f;

    public WrapMode WrapMode { get; set; }

    /// <summary>Seconds from the clip's start; may be set before or while it plays.</summary>
    [NotData]
    public float Time
    {
        get => playhead.Time;
        set => playhead.Time = value;
    }

    private WrapMode EffectiveWrapMode => WrapMode != WrapMode.Default ? WrapMode : Clip?.WrapMode ?? WrapMode.Once;

    bool IMotion.IsOver => !Clip.IsAlive() || playhead.IsAtEnd && EffectiveWrapMode != WrapMode.Hold;

    void IMotion.Advance(float delta, List<AnimationEvent> passed)
    {
        if (Clip.IsAlive())
            playhead.Advance(Clip, EffectiveWrapMode == WrapMode.Loop, delta * Speed, passed);
    }

    void IMotion.AddTo(Skeleton skeleton, float weight)
    {
        if (Clip.IsAlive())
            skeleton.Add(Clip, Time, weight);
    }

    void IMotion.Rewind() => Time = 0f;
}
