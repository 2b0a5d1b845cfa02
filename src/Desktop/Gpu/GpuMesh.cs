/*
 * Copies a mesh into OpenGL buffers: one with interleaved vertices, one with indices and, for
 * meshes with bones, one with bones and weights. The first Upload creates the objects and
 * describes their layout in the vertex array; later ones only replace the contents. Interleave and
 * Bones fill static arrays that all meshes share, so uploads must not run at the same time. Upload
 * and Free need the OpenGL context to be current.
 */
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>A mesh's vertices and indices on the GPU.</summary>
internal sealed class GpuMesh : GpuResource
{
    /// <summary>
    /// Kept between uploads to spare allocations. Entries beyond the current mesh's count are left
    /// from earlier ones.
    /// </summary>
    private static Vertex[] vertices = new Vertex[1024];
    private static BoneVertex[] boneVertices = new BoneVertex[1024];

    private uint vertexBuffer;
    /// <summary>
    /// Stays 0 for a mesh without bones, as OpenGL never gives out 0 as a name.
    /// </summary>
    private uint boneBuffer;
    private uint indexBuffer;

    public uint VertexArray { get; private set; }

    /// <summary>The greatest number of bones that move a single vertex.</summary>
    public int BonesPerVertex { get; private set; }

    /// <summary>
    /// 40 bytes without gaps: position at 0, normal at 12, uv at 24, colour at 32. Upload repeats
    /// these offsets, so change both together.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private struct Vertex
    {
        public Vector3 Position;
        public Vector3 Normal;
        public Vector2 Uv;
        public Half R;
        public Half G;
        public Half B;
        public Half A;
    }

    /// <summary>
    /// 12 bytes: four bone numbers, then the weights from byte 4 on, as UploadBones describes them.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    private struct BoneVertex
    {
        public byte Bone0;
        public byte Bone1;
        public byte Bone2;
        public byte Bone3;
        public ushort Weight0;
        public ushort Weight1;
        public ushort Weight2;
        public ushort Weight3;
    }

    public unsafe void Upload(GL gl, Mesh mesh)
    {
        Version = mesh.Version;
        bool isNew = VertexArray == 0;
        if (isNew)
        {
            VertexArray = gl.GenVertexArray();
            vertexBuffer = gl.GenBuffer();
            indexBuffer = gl.GenBuffer();
        }
        // Bound first, because the vertex array records the index buffer and the attributes that
        // are set after it.
        gl.BindVertexArray(VertexArray);
        BufferUsageARB usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, Interleave(mesh), usage);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices.AsSpan(0, UsedIndices(mesh)), usage);
        // Each attribute remembers the buffer that is bound now. New data goes into the same
        // buffer, so this holds for later uploads.
        if (isNew)
        {
            uint size = (uint)sizeof(Vertex);
            Attribute(gl, 0, 3, VertexAttribPointerType.Float, size, 0);
            Attribute(gl, 1, 3, VertexAttribPointerType.Float, size, 12);
            Attribute(gl, 2, 2, VertexAttribPointerType.Float, size, 24);
            Attribute(gl, 3, 4, VertexAttribPointerType.HalfFloat, size, 32);
        }
        // Comes last, since it binds another array buffer, while the attributes above need
        // vertexBuffer.
        if (mesh.BoneIndices != null && mesh.BoneWeights != null)
            UploadBones(gl, mesh);
    }

    public override void Free(GL gl)
    {
        // The names aren't set back to 0, so this object can't be uploaded again afterwards.
        gl.DeleteVertexArray(VertexArray);
        gl.DeleteBuffer(vertexBuffer);
        gl.DeleteBuffer(indexBuffer);
        if (boneBuffer != 0)
            gl.DeleteBuffer(boneBuffer);
    }

    private unsafe void UploadBones(GL gl, Mesh mesh)
    {
        bool isNew = boneBuffer == 0;
        if (isNew)
            boneBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, boneBuffer);
        gl.BufferData<BoneVertex>(BufferTargetARB.ArrayBuffer, Bones(mesh), BufferUsageARB.StaticDraw);
        if (!isNew)
            return;
        uint size = (uint)sizeof(BoneVertex);
        Attribute(gl, 4, 4, VertexAttribPointerType.UnsignedByte, size, 0);
        // Normalized, so the shader reads 65535 as 1. The bone numbers above keep their value: 7
        // arrives as 7.
        Attribute(gl, 5, 4, VertexAttribPointerType.UnsignedShort, size, 4, normalized: true);
    }

    private static unsafe void Attribute(
        GL gl,
        uint place,
        int count,
        VertexAttribPointerType type,
        uint size,
        int offset,
        bool normalized = false
    )
    {
        gl.EnableVertexAttribArray(place);
        gl.VertexAttribPointer(place, count, type, normalized, size, (void*)offset);
    }

    /// <summary>The number of indices in use; the arrays of dynamic meshes can be longer.</summary>
    private static int UsedIndices(Mesh mesh)
    {
        // Parts that start at 0 with 36 indices and at 36 with 12 give 48. The limit below keeps
        // the span inside the array.
        int end = 0;
        foreach (SubMesh part in mesh.SubMeshes)
            end = Math.Max(end, part.FirstIndex + part.IndexCount);
        return Math.Min(end, mesh.Indices.Length);
    }

    private static ReadOnlySpan<Vertex> Interleave(Mesh mesh)
    {
        int count = mesh.VertexCount;
        Grow(ref vertices, count);
        for (int i = 0; i < count; i++)
        {
            ref Vertex vertex = ref vertices[i];
            vertex.Position = mesh.Positions[i];
            // What a mesh lacks gets a default, so that all meshes share one layout.
            vertex.Normal = mesh.Normals == null ? Vector3.Up : mesh.Normals[i];
            vertex.Uv = mesh.Uvs == null ? default : mesh.Uvs[i];
            Color color = mesh.Colors == null ? Color.White : mesh.Colors[i];
            vertex.R = (Half)color.r;
            vertex.G = (Half)color.g;
            vertex.B = (Half)color.b;
            vertex.A = (Half)color.a;
        }
        return vertices.AsSpan(0, count);
    }

    private ReadOnlySpan<BoneVertex> Bones(Mesh mesh)
    {
        int count = mesh.VertexCount;
        Grow(ref boneVertices, count);
        // Starts anew with each upload, as the new weights may use fewer bones.
        BonesPerVertex = 1;
        Span<(float Weight, byte Bone)> pulls = stackalloc (float, byte)[4];
        for (int i = 0; i < count; i++)
        {
            // Sorted by weight, so that the shader can stop early.
            Vector4 weights = mesh.BoneWeights![i];
            pulls[0] = (weights.x, mesh.BoneIndices![i * 4]);
            pulls[1] = (weights.y, mesh.BoneIndices[i * 4 + 1]);
            pulls[2] = (weights.z, mesh.BoneIndices[i * 4 + 2]);
            pulls[3] = (weights.w, mesh.BoneIndices[i * 4 + 3]);
            pulls.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
            // Keeps a vertex without any weight from dividing by zero; its shares all become 0.
            float sum = MathF.Max(1e-6f, weights.x + weights.y + weights.z + weights.w);
            // Weights of 0.2 and 0.6 are sorted and divided by 0.8, which gives 0.75 and 0.25,
            // stored as 49151 and 16384.
            boneVertices[i] = new()
            {
                Bone0 = pulls[0].Bone,
                Bone1 = pulls[1].Bone,
                Bone2 = pulls[2].Bone,
                Bone3 = pulls[3].Bone,
                Weight0 = Share(pulls[0].Weight / sum),
                Weight1 = Share(pulls[1].Weight / sum),
                Weight2 = Share(pulls[2].Weight / sum),
                Weight3 = Share(pulls[3].Weight / sum),
            };
            // Starts at the count so far, since only a bone beyond it can raise it.
            for (int bone = BonesPerVertex; bone < 4; bone++)
            {
                if (pulls[bone].Weight > 0f)
                    BonesPerVertex = bone + 1;
            }
        }
        return boneVertices.AsSpan(0, count);
    }

    /// <summary>
    /// The cast cuts off decimals, so the added half rounds to the nearest. A weight of 1 gives
    /// 65535 and still fits.
    /// </summary>
    private static ushort Share(float weight) => (ushort)(weight * 65535f + 0.5f);

    /// <summary>
    /// Drops the old contents, so callers must fill all entries they use. From 1024, a count of
    /// 1500 gives 2048, and 5000 gives 5000.
    /// </summary>
    private static void Grow<T>(ref T[] array, int count)
    {
        if (array.Length < count)
            array = new T[Math.Max(count, array.Length * 2)];
    }
}
