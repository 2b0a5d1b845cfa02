/*
 * Checks how a TriangleNavMesh turns its JSON text into a graph of triangles: which triangles
 * become neighbours, which edges are borders, and how coordinates are read, shifted and scaled.
 * Most tests build a small mesh with NavMeshText or inline JSON, take its graph and inspect single
 * triangles by index. Messages written while a mesh is built are read from Logged, so the log is
 * part of the tested behaviour.
 */
using Engine;
using Lockstep.Math;
using Lockstep.PathFinding;

public class TriangleGraphTests : WorldTest
{
    private static readonly LVector3[] square = [new(0, 0, 0), new(0, 0, 3), new(3, 0, 3), new(3, 0, 0)];

    /// <summary>
    /// Follows the outgoing connections of one triangle, so it shows one direction only; a
    /// neighbour's way back is a connection of its own.
    /// </summary>
    private static int[] NeighboursOf(TriangleGraph graph, int triangle) =>
        [.. graph.GetTriangle(triangle)!.connections.Select(connection => connection.GetToNode().index)];

    [Fact]
    public void Triangles_join_where_their_vertices_have_the_same_places()
    {
        TriangleGraph graph = new TriangleNavMesh(NavMeshText.L).GetGraph();
        // Six triangles have 18 sides. Five edges are shared by two triangles and eight belong to
        // one: 5 * 2 + 8 = 18 sides, 5 + 8 = 13 edges. Each shared edge is a connection both ways,
        // hence the 10.
        Assert.Equal(
            [
                new(LogLevel.Info, "连接个数：10"),
                new LogEntry(LogLevel.Info, "mapId7 triangles6 totalEdges13 connEdges5 disConnEdges8"),
            ],
            Logged
        );
        Assert.Equal([1, 3, 5], NeighboursOf(graph, 2));
        Assert.Equal(5, Count(graph.bspTree.root));

        static int Count(BspNode? node) => node == null ? 0 : 1 + Count(node.leftChild) + Count(node.rightChild);
    }

    [Fact]
    public void A_way_may_be_asked_for_in_triangles()
    {
        TriangleGraph graph = new TriangleNavMesh(NavMeshText.L).GetGraph();
        List<Triangle> way = [];
        Triangle[] ends = [graph.GetTriangle(0)!, graph.GetTriangle(5)!];
        var finder = new IndexedAStarPathFinder<Triangle>(graph);
        Assert.True(
            finder.SearchNodePath(ends[0], ends[1], new TriangleHeuristic(), new DefaultGraphPath<Triangle>(way))
        );
        // The route between the ends is left open; it only has to step from neighbour to
        // neighbour.
        Assert.Equal(ends, [way[0], way[^1]]);
        for (int i = 1; i < way.Count; i++)
            Assert.Contains(way[i].index, NeighboursOf(graph, way[i - 1].index));
    }

    [Fact]
    public void Another_height_is_another_place()
    {
        // Vertex 4 differs from vertex 0 in height alone. The triangles therefore share just the
        // vertex (3,0,3) and no edge, and all 3 + 3 sides are borders.
        LVector3[] vertices = [.. square, new(0, 1, 0)];
        TriangleGraph graph = new TriangleNavMesh(NavMeshText.Of([0, 1, 2, 4, 2, 3], vertices)).GetGraph();
        Assert.Empty(NeighboursOf(graph, 0));
        Assert.Equal(6, graph.Borders.Count);
    }

    [Fact]
    public void Shared_edges_run_in_opposite_directions_or_are_reported()
    {
        TriangleGraph graph = new TriangleNavMesh(NavMeshText.Of([0, 1, 2, 0, 2, 3], square)).GetGraph();
        var way = (TriangleEdge)graph.GetTriangle(0)!.connections[0];
        var back = (TriangleEdge)graph.GetTriangle(1)!.connections[0];
        // Triangle 0 runs its side from vertex 2 to 0 and triangle 1 from 0 to 2, so right and
        // left swap with the direction of crossing.
        Assert.Equal((square[2], square[0]), (way.rightVertex, way.leftVertex));
        Assert.Equal((square[0], square[2]), (back.rightVertex, back.leftVertex));
        Assert.DoesNotContain(Logged, entry => entry.Level == LogLevel.Error);

        // With the order 0, 3, 2 the second triangle also runs the shared side from 2 to 0. The
        // mesh is still built, but the clash is logged.
        Assert.NotNull(new TriangleNavMesh(NavMeshText.Of([0, 1, 2, 0, 3, 2], square)));
        Assert.Contains(Logged, entry => entry.Text.StartsWith("Wrong number of edges (4) in triangle 1"));
    }

    [Fact]
    public void A_scaled_map_begins_at_the_origin()
    {
        const string text = """
            {
              "pathTriangles": [0, 1, 2], "pathVertices": [{ "x": 120000 }, { "x": 120000, "z": 10000 }, { "x": 130000 }],
              "startX": 100000, "endX": -50000, "width": 3
            }
            """;
        // Without a scale the start is not subtracted: raw 120000 stays 12. With scale 2 the start
        // of 10 goes first, so x = (12 - 10) * 2 = 4 and z = 1 * 2 = 2.
        Assert.Equal(new(12, 0, 0), new TriangleNavMesh(text).GetGraph().GetTriangle(0)!.a);
        Assert.Equal(new(4, 0, 2), new TriangleNavMesh(text, scale: 2).GetGraph().GetTriangle(0)!.b);
    }

    /// <summary>
    /// Under "x" a whole number is already raw, while a decimal is converted: 15000 and 1.5 both
    /// give raw 15000. The underscored names carry raw values too, which may exceed 32 bits, and a
    /// missing "_y" counts as 0.
    /// </summary>
    [Theory]
    [InlineData("15000")]
    [InlineData("1.5")]
    public void Whole_numbers_are_raw_values(string number)
    {
        string text = $$"""
            {
              "pathTriangles": [0, 0, 1],
              "pathVertices": [{ "x": {{number}}, "y": {{number}}, "z": {{number}} }, { "_x": 15000, "_z": 9000000000 }]
            }
            """;
        Triangle triangle = new TriangleNavMesh(text).GetGraph().GetTriangle(0)!;
        Assert.Equal(LVector3.FromRaw(15000, 15000, 15000), triangle.a);
        Assert.Equal(LVector3.FromRaw(15000, 0, 9000000000), triangle.c);
    }

    /// <summary>
    /// 1e30 is whole but too large for a 64-bit raw value. The message must name the vertex and the
    /// field, so that a bad map can be traced.
    /// </summary>
    [Theory]
    [InlineData("1.5")]
    [InlineData("1e30")]
    [InlineData("null")]
    public void A_raw_value_that_is_no_whole_number_is_refused(string number)
    {
        string text = $$"""{ "pathTriangles": [0, 0, 0], "pathVertices": [{ "_x": {{number}} }] }""";
        var error = Assert.ThrowsAny<Exception>(() => new TriangleNavMesh(text));
        Assert.Contains("pathVertices[0]._x", error.Message);
    }

    [Fact]
    public void All_clients_round_the_middle_alike()
    {
        var triangle = new Triangle(4, new(0, 0, 0), new(3, 0, 0), new(0, 1, 3));
        // The sums 3, 1 and 3 are multiplied by a third cut to 0.3333: 30000 * 3333 / 10000 =
        // 9999, not 10000. A more exact division would change the result.
        Assert.Equal(LVector3.FromRaw(9999, 3333, 9999), triangle.center);
        Assert.Equal(3333, triangle.y.RawValue);
        // Height is ignored here, so y = 9 does no harm. (2,0,2) lies outside because x + z may be
        // at most 3.
        Assert.True(triangle.IsInnerPoint(new(1, 9, 1)));
        Assert.False(triangle.IsInnerPoint(new(2, 0, 2)));
    }
}
