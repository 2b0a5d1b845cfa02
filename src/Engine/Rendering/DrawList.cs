namespace Engine;

/// <summary>One piece for the back end: a run of triangles with its material and place.</summary>
public struct DrawItem
{
    public Mesh Mesh;
    public int SubMesh;
    public Material Material;
    public Matrix4x4 World;

    /// <summary>For skinned meshes: where each bone is, bind pose included, as places in <see cref="DrawList.Bones"/>.</summary>
    public int FirstBone;
    public int BoneCount;

    public bool CastsShadows;
    public bool ReceivesShadows;

    /// <summary>The soft rectangle of the panel around it, in world units of the panel; null where nothing clips.</summary>
    public ClipRange? Clip;

    /// <summary>Lower queues first; within one, by <see cref="SortDepth"/>, then in order of adding.</summary>
    public int Queue;

    /// <summary>Lower first. Left at 0, transparent pieces go from far to near and solid ones in any order.</summary>
    public float SortDepth;

    internal int Sequence;
}

/// <summary>A panel's clip rectangle: world space to the range -1..1, and how soft its edges are.</summary>
public sealed record ClipRange(Matrix4x4 WorldToRange, Vector2 Sharpness, ClipRange? Outer = null);

/// <summary>What one camera shows in one frame, filled anew each time and sorted for drawing.</summary>
public sealed class DrawList
{
    private DrawItem[] items = new DrawItem[64];
    private Matrix4x4[] bones = new Matrix4x4[64];

    public Camera Camera { get; internal set; } = null!;
    public int Count { get; private set; }
    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);
    public int BoneCount { get; private set; }
    public ReadOnlySpan<Matrix4x4> Bones => bones.AsSpan(0, BoneCount);

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
        BoneCount = 0;
    }

    public void Add(in DrawItem item)
    {
        if (Count == items.Length)
            Array.Resize(ref items, Count * 2);
        items[Count] = item;
        items[Count].Sequence = Count;
        Count++;
    }

    /// <summary>Room for a figure's bones; the result's place goes into <see cref="DrawItem.FirstBone"/>.</summary>
    public Span<Matrix4x4> AddBones(int count, out int firstBone)
    {
        firstBone = BoneCount;
        BoneCount += count;
        if (BoneCount > bones.Length)
            Array.Resize(ref bones, System.Math.Max(BoneCount, bones.Length * 2));
        return bones.AsSpan(firstBone, count);
    }

    public void Sort() => items.AsSpan(0, Count).Sort(ByQueue);

    private static readonly Comparison<DrawItem> ByQueue = static (a, b) =>
        a.Queue != b.Queue ? a.Queue.CompareTo(b.Queue)
        : a.SortDepth != b.SortDepth ? a.SortDepth.CompareTo(b.SortDepth)
        : a.Sequence.CompareTo(b.Sequence);
}
