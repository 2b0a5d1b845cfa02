using Engine;

/// <summary>A flat shape, spread like a fan around its first corner.</summary>
public class MeshData
{
    public Transform? meshParent;

    /// <summary>The place where a throw comes down. There is one of it.</summary>
    public bool isDrawParabolaCircle;
    public Vector3 pivotPos;

    /// <summary>The corners of the shape, as seen from its pivot.</summary>
    public List<Vector3> vertices = [];
    public Vector2[] uvs = [];

    public MeshData() { }

    public MeshData(Transform meshParent, Vector3 pivotPos, List<Vector3> vertices, Vector2[] uvs)
    {
        this.meshParent = meshParent;
        this.pivotPos = pivotPos;
        this.vertices = vertices;
        this.uvs = uvs;
    }

    public int[] GetTriangles()
    {
        int[] triangles = new int[Math.Max(0, vertices.Count - 2) * 3];
        for (int i = 2; i < vertices.Count; i++)
        {
            int first = (i - 2) * 3;
            triangles[first + 1] = i - 1;
            triangles[first + 2] = i;
        }
        return triangles;
    }
}
