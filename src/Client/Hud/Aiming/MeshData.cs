using Engine;

/// <summary>A flat shape, as a triangle fan around its first vertex.</summary>
public class MeshData
{
    public Transform? meshParent;

    /// <summary>Whether the shape marks the landing point of a throw. There is only one such mark.</summary>
    public bool isDrawParabolaCircle;
    public Vector3 pivotPos;

    /// <summary>The vertices, relative to the pivot.</summary>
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
