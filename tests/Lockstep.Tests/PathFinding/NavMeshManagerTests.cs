/*
 * Exercises the static NavMeshManager: searching without a navmesh, refusing wrong descriptions
 * and searching without allocating. The loaded navmesh is shared state, so each test first sets it
 * with Unload or DoInit. Paths come from a pool: FindPath hands one out, and the caller gives it
 * back with Release.
 */
using Korvane;
using Lockstep.Math;
using Lockstep.PathFinding;

public class NavMeshManagerTests : WorldTest
{
    private static readonly LVector3 start = new(2, 0, 2);
    private static readonly LVector3 goal = new(18, 0, 18);

    [Fact]
    public void Without_a_navmesh_there_are_no_ways()
    {
        NavMeshManager.Unload();
        // A path with a point left in it goes back to the pool. FindPath must hand out that same
        // object, emptied, even when there is nothing to search.
        TrianglePointPath used = TrianglePointPath.Claim();
        used.vectors.Add(start);
        TrianglePointPath.Release(used);

        TrianglePointPath way = NavMeshManager.FindPath(start, goal);
        Assert.Same(used, way);
        Assert.Equal(0, way.getSize());
        LVector3 point = start;
        LFloat distance = LFloat.FLT_MAX;
        Assert.Equal(-1, NavMeshManager.GetClosetNode(start, ref point, ref distance));
        Assert.Null(NavMeshManager.GetTriangle(0));
    }

    [Theory]
    [InlineData("""{ "pathVertices": [] }""", "needs \"pathTriangles\" and \"pathVertices\"")]
    [InlineData("""{ "pathTriangles": [0, 0], "pathVertices": [{}] }""", "has 2 entries")]
    [InlineData("""{ "pathTriangles": [0, 0, 1], "pathVertices": [{}] }""", "\"pathTriangles[2]\" names the vertex 1")]
    [InlineData("""{ "pathTriangles": [0, -1, 0], "pathVertices": [{}] }""", "the vertex -1")]
    [InlineData("""{ "pathTriangles": "all" }""", "pathTriangles")]
    [InlineData("""{ "pathTriangles": [0, 0, 0], "pathVertices": [{ "x": null }] }""", "pathVertices[0].x")]
    [InlineData("not a navmesh", "Unexpected character")]
    [InlineData("", "no NavMeshData")]
    public void A_wrong_navmesh_is_refused_and_the_old_one_stays(string text, string problem)
    {
        NavMeshManager.DoInit(NavMeshText.L);
        TriangleNavMesh old = NavMeshManager.NavMesh!;
        // The messages come from different exception types, hence ThrowsAny. A description must be
        // checked completely before it replaces the loaded navmesh, or the last assertion fails.
        Exception refusal = Assert.ThrowsAny<Exception>(() => NavMeshManager.DoInit(text));
        Assert.Contains(problem, refusal.Message);
        Assert.Same(old, NavMeshManager.NavMesh);
    }

    [Fact]
    public void Searches_need_no_memory()
    {
        NavMeshManager.DoInit(UnevenGround.Describe(seed: 1));
        Assert.InRange(ObjectPool<TrianglePointPath>.size, 32, int.MaxValue);
        long before = 0;
        for (int i = 0; i < 20; i++)
        {
            // The first ten searches may still allocate, for instance while lists grow. From here
            // on not one byte is allowed on this thread, and releasing each path keeps the pool
            // from running dry.
            if (i == 10)
                before = GC.GetAllocatedBytesForCurrentThread();
            TrianglePointPath.Release(NavMeshManager.FindPath(start, goal));
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
