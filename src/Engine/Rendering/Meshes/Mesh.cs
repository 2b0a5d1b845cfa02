namespace Engine;

/// <summary>Triangles as plain arrays. Arrays that are null stand for default values.</summary>
public sealed partial class Mesh(string name) : GraphicsResource(name)
{
    /// <summary>How many vertices are used; the arrays may be longer, to be refilled each frame.</summary>
    public int VertexCount { get; set; }

    public Vector3[] Positions { get; set; } = [];
    public Vector3[]? Normals { get; set; }

    /// <summary>Texture coordinates: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public Vector2[]? Uvs { get; set; }
    public Color[]? Colors { get; set; }

    /// <summary>Four bones for each vertex, as indices into the renderer's bones, with their weights.</summary>
    public byte[]? BoneIndices { get; set; }
    public Vector4[]? BoneWeights { get; set; }

    /// <summary>From mesh space into each bone's, in the resting pose.</summary>
    public Matrix4x4[] BindPoses { get; set; } = [];

    /// <summary>The bones' names, in the order of <see cref="BindPoses"/>.</summary>
    public string[] BoneNames { get; set; } = [];

    /// <summary>Three a triangle, clockwise as seen from outside.</summary>
    public int[] Indices { get; set; } = [];

    /// <summary>Runs of <see cref="Indices"/>, one for each material.</summary>
    public SubMesh[] SubMeshes { get; set; } = [];

    public Bounds Bounds { get; set; }

    /// <summary>The data changes often: the back end chooses a suitable GPU buffer.</summary>
    public bool IsDynamic { get; init; }
}

/// <summary>A part of a mesh, with a material of its own.</summary>
public readonly record struct SubMesh(int FirstIndex, int IndexCount);
