/*
 * Gathers the matrices of one view in a CPU array and hands them to the GPU as a buffer texture on
 * MatricesUnit. Upload starts over at row 0 each time, appends the pieces, then the unseen
 * casters, and replaces the buffer's contents. The array keeps its grown size between uploads, so
 * only the count in used tells which rows are current.
 */
using System.Runtime.InteropServices;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>The matrices of all pieces and bones of a picture, three rows each, in drawing order.</summary>
internal sealed class MatrixBuffer
{
    private const int RowsPerMatrix = 3;

    private readonly GL gl;
    private readonly uint buffer;
    private readonly uint texture;
    private Vector4[] rows = new Vector4[1024];
    private int used;

    public MatrixBuffer(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        texture = gl.GenTexture();
    }

    public void Upload(CameraView view, out int firstUnseen)
    {
        used = 0;
        Add(view.Pieces);
        // Counted in matrices, not rows: two boneless pieces and one with five bones fill 21 rows,
        // so the unseen casters start at matrix 7.
        firstUnseen = used / RowsPerMatrix;
        Add(view.UnseenCasters);

        gl.BindBuffer(BufferTargetARB.TextureBuffer, buffer);
        // An empty view still sends one row, so the buffer behind the texture never has size zero.
        gl.BufferData<Vector4>(
            BufferTargetARB.TextureBuffer,
            rows.AsSpan(0, Math.Max(used, 1)),
            BufferUsageARB.StreamDraw
        );
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.MatricesUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, texture);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer);
    }

    public void Free()
    {
        gl.DeleteTexture(texture);
        gl.DeleteBuffer(buffer);
    }

    private void Add(DrawList list)
    {
        foreach (ref readonly DrawItem item in list.Items)
        {
            if (item.BoneCount == 0)
            {
                Add(item.World);
                continue;
            }
            foreach (ref readonly Matrix4x4 bone in list.Bones.Slice(item.FirstBone, item.BoneCount))
                Add(bone);
        }
    }

    private void Add(in Matrix4x4 matrix)
    {
        // One doubling is enough, as a matrix adds three rows to at least 1024. The 342nd matrix
        // would end at row 1026, so the array grows to 2048.
        if (used + RowsPerMatrix > rows.Length)
            Array.Resize(ref rows, rows.Length * 2);
        MemoryMarshal
            .Cast<Matrix4x4, Vector4>(new ReadOnlySpan<Matrix4x4>(in matrix))[..RowsPerMatrix]
            .CopyTo(rows.AsSpan(used));
        used += RowsPerMatrix;
    }
}
