namespace Engine;

/// <summary>Something that a <see cref="PosePlayer"/> can play: one clip, or several blended ones.</summary>
internal interface IMotion
{
    /// <summary>The motion has come to its end and needs no more room.</summary>
    bool IsOver { get; }

    void Advance(float delta, List<AnimationEvent> passed);

    void AddTo(Skeleton skeleton, float weight);

    /// <summary>Called when it no longer plays.</summary>
    void Rewind();
}
