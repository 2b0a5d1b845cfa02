namespace Engine;

/// <summary>
/// The bones below a figure that its clips move. Mixes clips by weight into one pose and applies it. Finds the bones
/// anew when the hierarchy changes, for example with a new body or dress.
/// </summary>
internal sealed class Skeleton(Transform root)
{
    private readonly Dictionary<Transform, BonePose> resting = [];
    private readonly Dictionary<string, Transform> byName = [];
    private readonly Dictionary<AnimationClip, int[]> trackOfBone = [];
    private readonly List<Transform> bones = [];
    private BonePose[] rest = [];
    private BonePose[] held = [];
    private BonePose[] mixed = [];
    private float mixedWeight;
    private int knownTree = -1;

    /// <summary>Stores the bones' present pose, so that a fade can start from it.</summary>
    public void Hold()
    {
        for (int i = 0; i < bones.Count; i++)
            held[i] = BonePose.Of(bones[i]);
    }

    /// <summary>Starts the mix of this frame's pose.</summary>
    public void Clear()
    {
        mixedWeight = 0f;
        if (knownTree != root.TreeVersion)
            FindBonesAgain();
    }

    public void AddHeld(float weight)
    {
        float share = TakeShare(weight);
        for (int i = 0; i < bones.Count; i++)
            mixed[i] = BonePose.Lerp(mixed[i], held[i], share);
    }

    public void Add(AnimationClip clip, float time, float weight)
    {
        if (!trackOfBone.TryGetValue(clip, out int[]? tracks))
            tracks = Bind(clip);
        float share = TakeShare(weight);
        for (int i = 0; i < bones.Count; i++)
        {
            BonePose pose = rest[i];
            if (i < tracks.Length && tracks[i] >= 0)
                clip.Tracks[tracks[i]].Sample(time, ref pose);
            mixed[i] = share == 1f ? pose : BonePose.Lerp(mixed[i], pose, share);
        }
    }

    public void Show()
    {
        for (int i = 0; i < bones.Count; i++)
            bones[i].SetLocalPose(mixed[i]);
    }

    // Each clip is blended over the sum so far by weight / sum, so that in the end all have their relative weights.
    private float TakeShare(float weight)
    {
        mixedWeight += weight;
        return mixedWeight > weight ? weight / mixedWeight : 1f;
    }

    private void FindBonesAgain()
    {
        knownTree = root.TreeVersion;
        foreach (Transform bone in resting.Keys)
        {
            if (!bone.IsAlive())
                resting.Remove(bone);
        }
        bones.Clear();
        trackOfBone.Clear();
        byName.Clear();
        CollectNames(root);
    }

    private void CollectNames(Transform top)
    {
        byName.TryAdd(top.SceneObject.Name, top);
        foreach (Transform child in top)
            CollectNames(child);
    }

    private int[] Bind(AnimationClip clip)
    {
        for (int i = 0; i < clip.Tracks.Length; i++)
        {
            if (Find(clip.Tracks[i].Bone) is { } bone && !bones.Contains(bone))
                AddBone(bone);
        }
        int[] tracks = new int[bones.Count];
        Array.Fill(tracks, -1);
        for (int i = 0; i < clip.Tracks.Length; i++)
        {
            if (Find(clip.Tracks[i].Bone) is { } bone)
                tracks[bones.IndexOf(bone)] = i;
        }
        return trackOfBone[clip] = tracks;
    }

    private Transform? Find(string bone) => bone.Contains('/') ? root.Find(bone) : byName.GetValueOrDefault(bone);

    private void AddBone(Transform bone)
    {
        int place = bones.Count;
        bones.Add(bone);
        if (place == rest.Length)
        {
            int length = System.Math.Max(32, place * 2);
            Array.Resize(ref rest, length);
            Array.Resize(ref held, length);
            Array.Resize(ref mixed, length);
        }
        BonePose shown = BonePose.Of(bone);
        resting.TryAdd(bone, shown);
        rest[place] = resting[bone];
        held[place] = shown;
        mixed[place] = shown;
    }
}
