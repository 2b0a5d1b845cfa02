namespace Engine;

/// <summary>A recorded movement of named bones, with timed events. One clip can serve many figures.</summary>
public sealed partial class AnimationClip(string name, float length) : EngineObject
{
    private readonly List<AnimationEvent> events = [];

    public string Name { get; set; } = name;

    /// <summary>How long the clip is, in seconds; 0 for a single pose.</summary>
    public float Length { get; } = length;

    /// <summary>Frames a second of the recording, by which game data counts.</summary>
    public float FrameRate { get; init; } = 30f;

    public WrapMode WrapMode { get; set; }
    public bool IsLooping => WrapMode == WrapMode.Loop;
    public BoneTrack[] Tracks { get; init; } = [];

    /// <summary>The events of the clip, in the order of their times.</summary>
    public IReadOnlyList<AnimationEvent> Events => events;

    /// <summary>Every player of this clip raises it from now on; a time outside the clip counts as its nearest end.</summary>
    public void AddEvent(AnimationEvent added)
    {
        float time = System.Math.Clamp(added.Time, 0f, Length);
        int place = events.FindIndex(other => other.Time > time);
        events.Insert(place < 0 ? events.Count : place, added with { Time = time });
    }

    public void AddEvent(string function, string text, float time) => AddEvent(new(function, text, time));
}
