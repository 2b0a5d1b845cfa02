using Lockstep.Logging;
using Lockstep.Math;

namespace Lockstep.PathFinding;

/// <summary>The triangles of a navmesh, joined where they share an edge.</summary>
public partial class TriangleGraph : IndexedGraph<Triangle>
{
    /// <summary>An edge shared by two triangles, with its vertices in the order of the first triangle.</summary>
    private readonly record struct SharedEdge(int Vertex1, int Vertex2, int From, int To);

    private readonly NavMeshData navMeshData;
    private readonly List<Triangle> triangles = [];
    private readonly List<TriangleEdge> borders = [];
    private readonly int sharedEdges;

    public TriangleGraph(NavMeshData navMeshData, int scale)
    {
        this.navMeshData = navMeshData;
        navMeshData.check(scale);
        int[] indices = navMeshData.pathTriangles!;
        LVector3[] vertices = navMeshData.pathVertices!;
        for (int i = 0; i < indices.Length; i += 3)
            triangles.Add(new(i / 3, vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]));

        List<SharedEdge> shared = FindSharedEdges(indices);
        Debug.Log("连接个数：{0}", shared.Count * 2);
        foreach (SharedEdge edge in shared)
        {
            Triangle from = triangles[edge.From];
            Triangle to = triangles[edge.To];
            (LVector3 right, LVector3 left) = (vertices[edge.Vertex1], vertices[edge.Vertex2]);
            Connect(from, to, right, left);
            Connect(to, from, left, right);
        }
        foreach (Triangle triangle in triangles)
            FindBorders(triangle);
        bspTree = new(triangles);
        sharedEdges = shared.Count;
        Debug.Log(
            "mapId{0} triangles{1} totalEdges{2} connEdges{3} disConnEdges{4}",
            navMeshData.mapID,
            triangles.Count,
            getNumTotalEdges(),
            getNumConnectedEdges(),
            getNumDisconnectedEdges()
        );
    }

    public BspTree bspTree { get; }

    /// <summary>The edges at the border of the navmesh.</summary>
    public IReadOnlyList<TriangleEdge> Borders => borders;

    public List<Connection<Triangle>> GetConnections(Triangle fromNode) => fromNode.connections;

    public int GetIndex(Triangle node) => node.index;

    public IReadOnlyList<Triangle> GetNodes() => triangles;

    public Triangle? GetTriangle(int triId) => triId >= 0 && triId < triangles.Count ? triangles[triId] : null;

    /// <summary>The triangle under a point.</summary>
    public Triangle? GetTriangle(LVector3 point) => GetTriangle(bspTree.GetTriangle(point));

    /// <inheritdoc cref="BspTree.GetClosetNode"/>
    public int GetClosetNode(LVector3 position, ref LVector3 clampedPosition, ref LFloat dis) =>
        bspTree.GetClosetNode(position, ref clampedPosition, ref dis);

    private static void Connect(Triangle from, Triangle to, LVector3 right, LVector3 left)
    {
        from.connections.Add(new TriangleEdge(from, to, right, left));
        Logger.Trace(from, "Triangle：{0} -->{1} {2}-->{3}", from.index, to.index, from, to);
    }

    /// <summary>
    /// The shared edges, sorted by the first triangle, then by the second. The connections of each triangle get the
    /// same order, which decides between paths of equal cost.
    /// </summary>
    private static List<SharedEdge> FindSharedEdges(int[] indices)
    {
        var trianglesAt = new Dictionary<(int, int), List<int>>(indices.Length);
        for (int i = 0; i < indices.Length; i++)
        {
            AddTo(EdgeAt(indices, i));
            // A degenerate triangle with a repeated vertex has an edge from that vertex to itself, shared with all
            // triangles there.
            AddTo((indices[i], indices[i]));

            void AddTo((int, int) edge)
            {
                if (!trianglesAt.TryGetValue(edge, out List<int>? triangles))
                    trianglesAt[edge] = triangles = [];
                triangles.Add(i / 3);
            }
        }

        List<SharedEdge> shared = [];
        var neighbours = new SortedSet<int>();
        for (int from = 0; from < indices.Length / 3; from++)
        {
            neighbours.Clear();
            for (int i = from * 3; i < from * 3 + 3; i++)
                neighbours.UnionWith(trianglesAt[EdgeAt(indices, i)]);
            foreach (int to in neighbours)
            {
                if (
                    to > from
                    && FindSharedEdge(indices.AsSpan(from * 3, 3), indices.AsSpan(to * 3, 3)) is var (vertex1, vertex2)
                )
                    shared.Add(new(vertex1, vertex2, from, to));
            }
        }
        return shared;
    }

    /// <summary>The edge from a corner to the next one of its triangle, with the smaller vertex index first.</summary>
    private static (int, int) EdgeAt(int[] indices, int corner)
    {
        int a = indices[corner];
        int b = indices[corner % 3 == 2 ? corner - 2 : corner + 1];
        return a < b ? (a, b) : (b, a);
    }

    private static (int, int)? FindSharedEdge(ReadOnlySpan<int> a, ReadOnlySpan<int> b) =>
        (b.Contains(a[0]), b.Contains(a[1]), b.Contains(a[2])) switch
        {
            (true, true, _) => (a[0], a[1]),
            (true, _, true) => (a[2], a[0]),
            (_, true, true) => (a[1], a[2]),
            _ => null,
        };

    /// <summary>Adds the sides without a connection. Logs neighbours with the wrong winding order.</summary>
    private void FindBorders(Triangle triangle)
    {
        int edges = triangle.connections.Count;
        if (edges < 3)
        {
            edges += AddBorder(triangle, triangle.a, triangle.b);
            edges += AddBorder(triangle, triangle.b, triangle.c);
            edges += AddBorder(triangle, triangle.c, triangle.a);
        }
        if (edges != 3)
            Debug.LogError("Wrong number of edges ({0}) in triangle {1}", edges, triangle.index);
    }

    private int AddBorder(Triangle triangle, LVector3 right, LVector3 left)
    {
        foreach (TriangleEdge edge in triangle.connections)
        {
            if (edge.rightVertex == right && edge.leftVertex == left)
                return 0;
        }
        borders.Add(new(triangle, null, right, left));
        return 1;
    }
}
