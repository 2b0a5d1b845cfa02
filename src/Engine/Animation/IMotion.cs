namespace Engine;

/// <summary>Something that a <see cref="PosePlayer"/> can play: one clip, or several blended ones.</summary>
internal interface IMotion
{
    /// <summary>The motion has reached its end, so its player can drop it.</summary>
    bool IsOver { get; }

    void Advance(float delta, List<AnimationEvent> passed);

    void AddTo(Skeleton skeleton, float weight);

    /// <summary>Called when the player drops the motion: puts it back to its start.</summary>
    void Rewind();
}
