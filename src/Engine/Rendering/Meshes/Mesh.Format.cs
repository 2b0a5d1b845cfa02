/*
 * Stores meshes in a compact binary form and loads them again. Write puts the counts and a byte of
 * flags first, then the arrays, and the private Read must take everything in exactly that order.
 * ReadMany compares each announced count with the bytes that are left before it allocates. Once
 * all is read, Check tests the indices, parts and bones against each other, and FindBounds
 * computes the box, which isn't stored. The stream to read from must know its length and position.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

// The stored form. Numbers are little-endian; texts have their length before them.
//   "KMSH", version (byte), vertices, indices, parts, bones (ints), what there is (byte)
//   positions, normals, uvs (floats), colours (bytes), bones (bytes) and their shares (floats) of all vertices
//   indices (ints); parts (first index, count); bones (name, bind pose as 16 floats, row by row)
public sealed partial class Mesh
{
    private static readonly byte[] Signature = "KMSH"u8.ToArray();
    /// <summary>
    /// Read refuses any other number, so a change to the layout needs a new one here.
    /// </summary>
    private const byte FormatVersion = 1;

    /// <summary>
    /// Tells Read which optional arrays follow. The values are stored in the file, so they must not
    /// change.
    /// </summary>
    [Flags]
    private enum Contents : byte
    {
        Normals = 1,
        Uvs = 2,
        Colors = 4,
        Bones = 8,
    }

    /// <summary>
    /// Leaves the stream open for the caller. BoneIndices and BoneWeights must be both set or both
    /// null, since one flag stands for the two and Read expects both.
    /// </summary>
    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        Contents contents =
            (Normals != null ? Contents.Normals : 0)
            | (Uvs != null ? Contents.Uvs : 0)
            | (Colors != null ? Contents.Colors : 0)
            | (BoneIndices != null ? Contents.Bones : 0);
        writer.Write(Signature);
        writer.Write(FormatVersion);
        writer.Write(VertexCount);
        writer.Write(Indices.Length);
        writer.Write(SubMeshes.Length);
        writer.Write(BindPoses.Length);
        writer.Write((byte)contents);

        // Position arrays can be longer than the mesh needs, so VertexCount decides how much is
        // written.
        Write<Vector3>(writer, Positions, VertexCount);
        Write<Vector3>(writer, Normals, VertexCount);
        Write<Vector2>(writer, Uvs, VertexCount);
        foreach (Color color in Colors ?? [])
            writer.Write([Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a)]);
        Write<byte>(writer, BoneIndices, VertexCount * 4);
        Write<Vector4>(writer, BoneWeights, VertexCount);
        Write<int>(writer, Indices, Indices.Length);
        Write<SubMesh>(writer, SubMeshes, SubMeshes.Length);
        // BoneNames and BindPoses run in parallel: the same index means the same bone.
        for (int i = 0; i < BindPoses.Length; i++)
        {
            writer.Write(BoneNames[i]);
            Write<Matrix4x4>(writer, [BindPoses[i]], 1);
        }

        // Adding a half rounds to the nearest step instead of down: 0.5 becomes 128, which is read
        // back as about 0.502. Parts outside 0 to 1 are clamped first.
        static byte Byte(float part) => (byte)(Mathf.Clamp01(part) * 255f + 0.5f);
    }

    /// <summary>Throws <see cref="InvalidDataException"/> for anything but a whole mesh.</summary>
    public static Mesh Read(Stream stream, string name)
    {
        // The different ways in which reading can fail become one exception type for callers. The
        // InvalidDataException for a wrong signature or version isn't in the filter and passes
        // through as it is.
        try
        {
            using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
            return Read(reader, name);
        }
        catch (Exception exception) when (exception is EndOfStreamException or FormatException or IOException)
        {
            throw new InvalidDataException($"Mesh {name} is damaged: {exception.Message}", exception);
        }
    }

    private static Mesh Read(BinaryReader reader, string name)
    {
        // ReadBytes returns fewer bytes at the end of the stream instead of throwing, so a file
        // that is too short also counts as no mesh.
        if (!reader.ReadBytes(Signature.Length).AsSpan().SequenceEqual(Signature))
            throw new InvalidDataException($"{name} is not a mesh");
        byte version = reader.ReadByte();
        if (version != FormatVersion)
            throw new InvalidDataException($"Mesh {name} has format {version}; this game reads {FormatVersion}");
        int vertexCount = reader.ReadInt32();
        int indexCount = reader.ReadInt32();
        int partCount = reader.ReadInt32();
        int boneCount = reader.ReadInt32();
        var contents = (Contents)reader.ReadByte();

        // The initializers run in the order they are written, and each moves the stream on, so
        // their order is the file's layout and must not be rearranged.
        var mesh = new Mesh(name)
        {
            VertexCount = vertexCount,
            Positions = ReadMany<Vector3>(reader, vertexCount),
            Normals = Has(Contents.Normals) ? ReadMany<Vector3>(reader, vertexCount) : null,
            Uvs = Has(Contents.Uvs) ? ReadMany<Vector2>(reader, vertexCount) : null,
            Colors = Has(Contents.Colors) ? ReadColors(reader, vertexCount) : null,
            BoneIndices = Has(Contents.Bones) ? ReadMany<byte>(reader, vertexCount * 4) : null,
            BoneWeights = Has(Contents.Bones) ? ReadMany<Vector4>(reader, vertexCount) : null,
            Indices = ReadMany<int>(reader, indexCount),
            SubMeshes = ReadMany<SubMesh>(reader, partCount),
        };
        mesh.ReadBones(reader, boneCount);
        // Has to follow ReadBones, because it compares the bone indices with the number of bind
        // poses.
        mesh.Check();
        mesh.FindBounds();
        return mesh;

        bool Has(Contents what) => (contents & what) != 0;
    }

    /// <summary>Sets <see cref="Bounds"/> to the box around all vertices.</summary>
    public void FindBounds()
    {
        if (VertexCount == 0)
        {
            Bounds = default;
            return;
        }
        Vector3 min = Positions[0];
        Vector3 max = min;
        // The span leaves out spare entries behind VertexCount, which would otherwise stretch the
        // box.
        foreach (Vector3 position in Positions.AsSpan(1, VertexCount - 1))
        {
            min = Vector3.Min(min, position);
            max = Vector3.Max(max, position);
        }
        Bounds = Bounds.MinMax(min, max);
    }

    private void ReadBones(BinaryReader reader, int count)
    {
        // Vertices refer to bones by a byte, so no more than 256 can be reached. The check also
        // comes before the arrays are allocated.
        if (count is < 0 or > byte.MaxValue + 1)
            throw new FormatException($"{count} bones");
        BoneNames = new string[count];
        BindPoses = new Matrix4x4[count];
        for (int i = 0; i < count; i++)
        {
            BoneNames[i] = reader.ReadString();
            BindPoses[i] = ReadMany<Matrix4x4>(reader, 1)[0];
        }
    }

    /// <summary>
    /// Rejects indices beyond the arrays, since the GPU doesn't check them, and parts that share triangles, which would make
    /// a small file huge.
    /// </summary>
    private void Check()
    {
        foreach (int index in Indices)
        {
            // As an unsigned number, a negative index becomes huge, so one comparison catches both
            // ends of the range.
            if ((uint)index >= (uint)VertexCount)
                throw new FormatException($"a corner {index} of {VertexCount}");
        }
        int left = Indices.Length;
        foreach (SubMesh part in SubMeshes)
        {
            // Subtracting avoids the overflow that adding two large numbers could cause. Of 12
            // indices, the part (6, 6) passes, while (7, 6) fails as 7 > 6.
            if (part.FirstIndex < 0 || part.IndexCount < 0 || part.FirstIndex > Indices.Length - part.IndexCount)
                throw new FormatException("a part beyond the end");
            // Adds up the counts rather than comparing ranges: with 6 indices, two parts of (0, 6)
            // bring this to -6.
            left -= part.IndexCount;
            if (left < 0)
                throw new FormatException("parts with more corners than there are");
        }
        foreach (byte bone in BoneIndices ?? [])
        {
            if (bone >= BindPoses.Length)
                throw new FormatException($"a bone {bone} of {BindPoses.Length}");
        }
    }

    /// <summary>
    /// Writes nothing for null, which the flags have already announced. Values go out as they lie
    /// in memory, so the order of fields in SubMesh, Matrix4x4 and the vectors is part of the
    /// format.
    /// </summary>
    private static void Write<T>(BinaryWriter writer, T[]? values, int count)
        where T : unmanaged
    {
        if (values != null)
            writer.Write(MemoryMarshal.AsBytes(values.AsSpan(0, count)));
    }

    private static T[] ReadMany<T>(BinaryReader reader, int count)
        where T : unmanaged
    {
        // Calculated as a long, because a damaged count times the entry size may not fit into an
        // int. Testing it before the allocation keeps a few wrong bytes from asking for gigabytes.
        long size = (long)count * Marshal.SizeOf<T>();
        if (count < 0 || size > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new EndOfStreamException($"{count} entries announced, not that many there");
        var values = new T[count];
        // Reads from the stream beneath the reader, which works because BinaryReader takes no more
        // bytes than each value needs.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    private static Color[] ReadColors(BinaryReader reader, int count)
    {
        // Each colour takes four bytes in the order red, green, blue, alpha, and dividing by 255
        // undoes the scaling in Write.
        byte[] parts = ReadMany<byte>(reader, checked(count * 4));
        var colors = new Color[count];
        for (int i = 0; i < count; i++)
            colors[i] = new(
                parts[i * 4] / 255f,
                parts[i * 4 + 1] / 255f,
                parts[i * 4 + 2] / 255f,
                parts[i * 4 + 3] / 255f
            );
        return colors;
    }
}
