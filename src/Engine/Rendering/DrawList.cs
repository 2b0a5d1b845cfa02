namespace Engine;

/// <summary>One draw call: a range of triangles with its material and transform.</summary>
public struct DrawItem
{
    public Mesh Mesh;
    public int SubMesh;
    public Material Material;

    /// <summary>From mesh space into the world. The identity for skinned meshes, whose bones include it.</summary>
    public Matrix4x4 World;

    /// <summary>For skinned meshes: the index of the first matrix in <see cref="DrawList.Bones"/>.</summary>
    public int FirstBone;
    public int BoneCount;

    public bool CastsShadows;
    public bool ReceivesShadows;

    /// <summary>Replaces the light of sun and sky; null for none. LightmapArea is its scale and offset.</summary>
    public Lightmap? Lightmap;
    public Vector4 LightmapArea;

    /// <summary>The ambient light at its position; null for the scene's.</summary>
    public LightProbe? Probe;

    /// <summary>The panel's clip rectangle with soft edges; null when nothing clips.</summary>
    public ClipRange? Clip;

    /// <summary>Lower queues first; within one, by <see cref="SortDepth"/>, then as <see cref="DrawList"/> says.</summary>
    public int Queue;

    /// <summary>Lower first. Left at 0, transparent pieces go from far to near.</summary>
    public float SortDepth;
}

/// <summary>A panel's clip rectangle: world space to the range -1..1, and how soft its edges are.</summary>
public sealed record ClipRange(Matrix4x4 WorldToRange, Vector2 Sharpness, ClipRange? Outer = null);

/// <summary>
/// Pieces of one camera's picture, filled anew each frame and sorted for drawing: by queue, then <see
/// cref="DrawItem.SortDepth"/>; then equal solid ones stand together, and what is still equal keeps the order of adding.
/// </summary>
public sealed class DrawList
{
    private DrawItem[] items = new DrawItem[64];
    private DrawItem[] sorted = new DrawItem[64];
    private SortKey[] keys = new SortKey[64];
    private Matrix4x4[] bones = new Matrix4x4[64];

    private readonly record struct SortKey(ulong Place, ulong Alike, int Sequence) : IComparable<SortKey>
    {
        public int CompareTo(SortKey other) =>
            Place != other.Place ? Place.CompareTo(other.Place)
            : Alike != other.Alike ? Alike.CompareTo(other.Alike)
            : Sequence.CompareTo(other.Sequence);
    }

    /// <summary>The camera that the list is for; some pieces are built to face it.</summary>
    public Camera Camera { get; private set; } = null!;

    /// <summary>The viewer's position and rotation; a mirror's differ from its camera object's.</summary>
    public Vector3 Eye { get; private set; }
    public Quaternion EyeRotation { get; private set; }

    public int Count { get; private set; }
    public int BoneCount { get; private set; }
    public ReadOnlySpan<Matrix4x4> Bones => bones.AsSpan(0, BoneCount);

    /// <summary>In drawing order once sorted, until then in the order of adding.</summary>
    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    internal void Begin(Camera camera, in Matrix4x4 cameraToWorld)
    {
        Camera = camera;
        Eye = new(cameraToWorld.m03, cameraToWorld.m13, cameraToWorld.m23);
        EyeRotation = Quaternion.LookRotation(
            new(cameraToWorld.m02, cameraToWorld.m12, cameraToWorld.m22),
            new(cameraToWorld.m01, cameraToWorld.m11, cameraToWorld.m21)
        );
        Array.Clear(items, 0, Count);
        Array.Clear(sorted, 0, Count);
        Count = 0;
        BoneCount = 0;
    }

    public void Add(in DrawItem item)
    {
        if (!Answers(item.Material.Shader))
            return;
        if (Count == items.Length)
        {
            Array.Resize(ref items, Count * 2);
            Array.Resize(ref sorted, Count * 2);
            Array.Resize(ref keys, Count * 2);
        }
        items[Count++] = item;
    }

    /// <summary>Reserves matrices for a figure's bones, referred to by <see cref="DrawItem.FirstBone"/>.</summary>
    public Span<Matrix4x4> AddBones(int count, out int firstBone)
    {
        firstBone = BoneCount;
        BoneCount += count;
        if (BoneCount > bones.Length)
            Array.Resize(ref bones, System.Math.Max(BoneCount, bones.Length * 2));
        return bones.AsSpan(firstBone, count);
    }

    /// <summary>Removes and returns the pieces from an index on.</summary>
    internal DrawItem[] TakeFrom(int first)
    {
        DrawItem[] taken = Items[first..].ToArray();
        Count = first;
        return taken;
    }

    public void Sort() => Sort(Camera.WorldToCamera);

    /// <summary>Gives all pieces from an index on another queue and clip rectangle.</summary>
    internal void Move(int first, in DrawSlot slot)
    {
        for (int i = first; i < Count; i++)
        {
            items[i].Queue = slot.Queue;
            items[i].Clip = slot.Clip;
        }
    }

    /// <summary>Sorts small keys instead of the large items, then moves each item once.</summary>
    internal void Sort(in Matrix4x4 worldToCamera)
    {
        for (int i = 0; i < Count; i++)
            keys[i] = KeyOf(items[i], i, worldToCamera);
        keys.AsSpan(0, Count).Sort();
        for (int i = 0; i < Count; i++)
            sorted[i] = items[keys[i].Sequence];
        (items, sorted) = (sorted, items);
    }

    /// <summary>With a tagged replacement shader, only shaders with the same value for the tag are drawn.</summary>
    private bool Answers(Shader shader) =>
        Camera is not { ReplacementShader: { } replacement, ReplacementTag: { } tag }
        || replacement.Tags.TryGetValue(tag, out string? wanted)
            && shader.Tags.TryGetValue(tag, out string? own)
            && own == wanted;

    private static SortKey KeyOf(in DrawItem item, int sequence, in Matrix4x4 worldToCamera)
    {
        bool goesByDepth = item.Queue >= Shader.FirstSortedByDepth;
        float depth = item.SortDepth;
        if (depth == 0f && goesByDepth)
            depth = -Distance(item, worldToCamera);
        return new((ulong)Ordered(item.Queue) << 32 | Ordered(depth), goesByDepth ? 0 : Alike(item), sequence);
    }

    /// <summary>
    /// The sort key of solid pieces: small ones first, since they are mostly in front of large ones and hide parts of
    /// them from being drawn; then by material and mesh.
    /// </summary>
    private static ulong Alike(in DrawItem item)
    {
        const int IdBits = 28;
        const ulong IdMask = (1 << IdBits) - 1;
        // Only the exponent of the size counts, so that copies of slightly different sizes stay together.
        Vector3 extents = item.World.TransformVector(item.Mesh.Bounds.extents);
        ulong size = BitConverter.SingleToUInt32Bits(extents.SqrMagnitude) >> 24;
        return size << IdBits * 2
            | ((ulong)item.Material.InstanceId & IdMask) << IdBits
            | (ulong)item.Mesh.InstanceId & IdMask;
    }

    private static float Distance(in DrawItem item, in Matrix4x4 worldToCamera)
    {
        Vector3 center = item.World.TransformPoint(item.Mesh.Bounds.center);
        return worldToCamera.m20 * center.x
            + worldToCamera.m21 * center.y
            + worldToCamera.m22 * center.z
            + worldToCamera.m23;
    }

    private static uint Ordered(int value) => (uint)value ^ 0x8000_0000;

    /// <summary>Converts a float to an integer that sorts in the same order.</summary>
    private static uint Ordered(float value)
    {
        uint bits = BitConverter.SingleToUInt32Bits(value + 0f); // Turns -0 into +0.
        return (bits & 0x8000_0000) != 0 ? ~bits : bits | 0x8000_0000;
    }
}
