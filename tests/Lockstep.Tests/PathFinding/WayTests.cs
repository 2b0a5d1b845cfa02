/*
 * Checks searches on a navmesh from the question to the finished way. FindPath fills either a
 * TriangleGraphPath, which is the corridor of crossed triangles, or a TrianglePointPath with the
 * points to walk; CalculateForGraphPath makes the second from the first. The mesh L is shared by
 * the tests, and the metrics of its path finder are read right after the search they describe. The
 * last test folds many random searches and walks into one number.
 */
using Lockstep.Math;
using Lockstep.PathFinding;
using Lockstep.Util;

public class WayTests : WorldTest
{
    private static readonly TriangleNavMesh L = new(NavMeshText.L);

    private static string Describe(IEnumerable<LVector3> points) => string.Join(' ', points);

    [Fact]
    public void A_way_turns_at_the_corner_between_its_triangles()
    {
        var corridor = new TriangleGraphPath();
        Assert.True(L.FindPath(new(2, 0, 9), new(11, 0, 19), corridor));
        // The nodes are the connections crossed, so the first triangle isn't among them: four
        // connections lead through five triangles, and the start is kept in startTri.
        Assert.Equal([1, 2, 5, 4], corridor.nodes.Select(step => step.GetToNode().index));
        Assert.Equal((0, 4), (corridor.startTri!.index, corridor.GetEndTriangle()!.index));
        IndexedAStarPathFinder<Triangle>.Metrics work = L.GetPathFinder().metrics;
        // Eight visits on a mesh of six triangles: the count is of visits, not of different
        // triangles.
        Assert.Equal((8, 6, 2), (work.VisitedNodes, work.OpenListAdditions, work.OpenListPeak));

        var way = new TrianglePointPath();
        way.CalculateForGraphPath(corridor, calculateCrossPoint: false);
        Assert.Equal("(2,0,9) (10,0,10) (11,0,19)", Describe(way.vectors));
    }

    /// <summary>
    /// The height of 3 in the question is dropped, since the points found lie on the ground. Places
    /// beside the mesh are moved to its edge, as from x = -5 to 0 and from 25 to 20.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 18, 18, "(2,0,2) (18,0,18)")] // Exactly through the inner corner.
    [InlineData(1, 1, 2, 1, "(1,0,1) (2,0,1)")] // Within one triangle.
    [InlineData(-5, 5, 25, 5, "(0,0,5) (20,0,5)")] // From and to places beside the ground.
    public void Other_ways_are_straight(int x, int z, int toX, int toZ, string points)
    {
        var way = new TrianglePointPath();
        Assert.True(L.FindPath(new(x, 3, z), new(toX, 3, toZ), way));
        Assert.Equal(points, Describe(way.vectors));
    }

    [Fact]
    public void Crossings_tell_where_the_way_leaves_each_triangle()
    {
        var corridor = new TriangleGraphPath();
        var way = new TrianglePointPath();
        L.FindPath(new(2, 0, 4), new(18, 0, 4), corridor);
        // With crossings the straight way keeps a point at each border it passes. The first and
        // last points name the same triangle twice because nothing is crossed there.
        way.CalculateForGraphPath(corridor, calculateCrossPoint: true);
        Assert.Equal(
            ["0>0 (2,0,4)", "0>1 (4,0,4)", "1>2 (10,0,4)", "2>3 (14,0,4)", "3>3 (18,0,4)"],
            way.pathPoints.Select(point => $"{point.fromNode!.index}>{point.toNode!.index} {point.point}")
        );
        // This search stays within triangle 0 and refills the same corridor object.
        L.FindPath(new(2, 0, 4), new(3, 0, 4), corridor);
        Assert.Equal((4, 3), (way.numEdges(), way.getEdge(2).toNode!.index)); // The later search hasn't changed it.
    }

    [Fact]
    public void There_is_no_way_to_an_island()
    {
        var islands = new TriangleNavMesh(NavMeshText.Squares(10, (0, 0), (20, 0)));
        var way = new TrianglePointPath();
        // A leftover point shows that a failed search also empties the path it was given.
        way.vectors.Add(LVector3.one);
        Assert.False(islands.FindPath(new(5, 0, 5), new(25, 0, 5), way));
        Assert.Equal(0, way.getSize());
    }

    /// <summary>
    /// The digest covers paths, the number of visited nodes, and walks. If it changes, clients of different versions
    /// desync.
    /// </summary>
    [Theory]
    [InlineData(1, 0x451d5f8b8ce13fd8)]
    [InlineData(2, 0xe332032b9150df12)]
    [InlineData(3, 0x895917e7c8fc5aad)]
    public void All_clients_find_the_same_ways(int seed, ulong digest)
    {
        var mesh = new TriangleNavMesh(UnevenGround.Describe(seed));
        var way = new TrianglePointPath();
        var walk = new PathInterpolator();
        var chance = new System.Random(seed);
        ulong sum = 0;
        // A failed search adds nothing to the sum and skips the draws for the walk. The order of
        // calls to Anywhere, and of the values added, is therefore part of the digest.
        for (int i = 0; i < 300; i++)
        {
            if (!mesh.FindPath(Anywhere(), Anywhere(), way))
                continue;
            way.vectors.ForEach(Add);
            sum = sum * 31 + (ulong)mesh.GetPathFinder().metrics.VisitedNodes;
            walk.SetPath(way.vectors);
            walk.MoveToCircleIntersection2D(Anywhere(), 5);
            Add(walk.position);
            walk.MoveToLocallyClosestPoint(Anywhere());
            Add(walk.position);
        }
        Assert.Equal(digest, sum);

        LVector3 Anywhere() => LVector3.FromRaw(chance.Next(UnevenGround.Size), 0, chance.Next(UnevenGround.Size));

        // Each step multiplies by 31, so the order of points counts as well as their values.
        // Height is left out because the ground is flat.
        void Add(LVector3 point) => sum = (sum * 31 + (ulong)point._x) * 31 + (ulong)point._z;
    }
}
