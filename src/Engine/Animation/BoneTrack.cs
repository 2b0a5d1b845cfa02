namespace Engine;

/// <summary>
/// How one bone moves during a clip, relative to its parent. A position, rotation or scale without keys keeps its rest
/// value.
/// </summary>
/// <param name="bone">A name anywhere below the player, or a path from it such as "Body/Hips".</param>
public sealed class BoneTrack(string bone)
{
    public string Bone { get; } = bone;
    public Keys<Vector3> Positions { get; init; } = Keys<Vector3>.None;
    public Keys<Quaternion> Rotations { get; init; } = Keys<Quaternion>.None;
    public Keys<Vector3> Scales { get; init; } = Keys<Vector3>.None;

    /// <summary>Changes those parts of a bone's pose that have keys.</summary>
    internal void Sample(float time, ref BonePose pose)
    {
        if (Positions.Count > 0)
            pose.Position = Sample(Positions, time);
        if (Rotations.Count > 0)
        {
            int key = Rotations.Find(time, out float fraction);
            Quaternion value = Rotations.Values[key];
            pose.Rotation = fraction == 0f ? value : Quaternion.Slerp(value, Rotations.Values[key + 1], fraction);
        }
        if (Scales.Count > 0)
            pose.Scale = Sample(Scales, time);
    }

    private static Vector3 Sample(Keys<Vector3> keys, float time)
    {
        int key = keys.Find(time, out float fraction);
        Vector3 value = keys.Values[key];
        return fraction == 0f ? value : Vector3.Lerp(value, keys.Values[key + 1], fraction);
    }
}

/// <summary>Values at rising times, in seconds from the clip's start.</summary>
public sealed class Keys<T>
{
    public static readonly Keys<T> None = new([], []);

    public Keys(float[] times, T[] values)
    {
        if (times.Length != values.Length)
            throw new ArgumentException($"{times.Length} times don't fit {values.Length} values");
        Times = times;
        Values = values;
    }

    public float[] Times { get; }
    public T[] Values { get; }
    public int Count => Times.Length;

    /// <summary>The last key at or before a time, and how far it is from there to the next one, 0 to 1.</summary>
    internal int Find(float time, out float fraction)
    {
        float[] times = Times;
        int last = times.Length - 1;
        fraction = 0f;
        if (last <= 0 || time <= times[0])
            return 0;
        if (time >= times[last])
            return last;
        // Keys mostly lie at even distances, so the first guess is right or next to it.
        int key = (int)((time - times[0]) / (times[last] - times[0]) * last);
        while (times[key] > time)
            key--;
        while (times[key + 1] <= time)
            key++;
        fraction = (time - times[key]) / (times[key + 1] - times[key]);
        return key;
    }
}
