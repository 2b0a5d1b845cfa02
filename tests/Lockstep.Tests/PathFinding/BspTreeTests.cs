/*
 * Tests how the BSP tree of a navmesh finds the triangle under a position or, beside the ground,
 * the nearest one. Find builds a mesh from its text and returns the triangle's index with the two
 * ref results, the point on the ground and the squared distance. Small meshes give exact answers,
 * and UnevenGround meshes with fixed random seeds are compared with a search over every triangle.
 */
using Lockstep.Math;
using Lockstep.PathFinding;

public class BspTreeTests : WorldTest
{
    private static (int Triangle, LVector3 Point, LFloat Distance) Find(string mesh, LVector3 position)
    {
        // These starting values survive a search that finds nothing, which the test of the floors
        // relies on.
        LVector3 point = LVector3.zero;
        LFloat distance = LFloat.FLT_MAX;
        int triangle = new TriangleNavMesh(mesh).GetGraph().bspTree.GetClosetNode(position, ref point, ref distance);
        return (triangle, point, distance);
    }

    [Fact]
    public void A_point_has_the_triangle_below_it_or_the_nearest()
    {
        Assert.Equal((1, new(8, 0, 2), 0), Find(NavMeshText.L, new(8, 5, 2)));
        // The distance is squared and seen from above: 13 - 10 = 3 gives 9, and the height of 5
        // does not count.
        Assert.Equal((1, new(10, 0, 2), 9), Find(NavMeshText.Squares(10, (0, 0)), new(13, 5, 2)));

        // On an edge the first triangle counts.
        Assert.Equal((0, new(5, 0, 5), 0), Find(NavMeshText.L, new(5, 0, 5)));

        // The square below is the nearest, though the tree keeps it in another region.
        Assert.Equal((0, new(3, 0, 10), 4), Find(NavMeshText.L, new(3, 0, 12)));
    }

    [Fact]
    public void Beside_the_ground_no_triangle_is_nearer_than_the_one_found()
    {
        TriangleGraph graph = new TriangleNavMesh(UnevenGround.Describe(seed: 2)).GetGraph();
        var chance = new System.Random(2);
        int beside = 0;
        for (int i = 0; i < 1000; i++)
        {
            LVector3 position = LVector3.FromRaw(Anywhere(), 0, Anywhere());
            LVector3 point = LVector3.zero;
            LFloat distance = LFloat.FLT_MAX;
            int found = graph.bspTree.GetClosetNode(position, ref point, ref distance);
            // The reference answer measures every triangle in the x-z plane. The tree returns a
            // squared distance, hence the root before comparing.
            float nearest = graph
                .GetNodes()
                .Min(triangle =>
                    (new TriRef(triangle).ClosestPointOnNode(Flat(position)) - Flat(position)).magnitude.ToFloat()
                );
            Assert.Equal(nearest, LMath.Sqrt(distance).ToFloat(), 0.02f);
            Assert.InRange(found, 0, graph.GetNodes().Count - 1);
            beside += distance > 0 ? 1 : 0;
        }
        // Guards the test itself: the positions reach a quarter of the size beyond each end, and
        // enough of them must fall both on and off the ground.
        Assert.InRange(beside, 100, 900);

        int Anywhere() => chance.Next(-UnevenGround.Size / 4, UnevenGround.Size * 5 / 4);

        static LVector2 Flat(LVector3 position) => position.ToLVector2XZ();
    }

    [Fact]
    public void Ground_a_metre_up_belongs_to_another_floor()
    {
        string Flat(LFloat height) =>
            NavMeshText.Of([0, 1, 2], [new(0, height, 0), new(0, height, 5), new(5, height, 0)]);
        // Ground may lie less than one unit above the position. At exactly one unit it is not
        // found, whereas ground five units below was found in the first test.
        Assert.Equal(0, Find(Flat(0.9999), new(1, 0, 1)).Triangle);
        Assert.Equal((-1, LVector3.zero, LFloat.FLT_MAX), Find(Flat(1), new(1, 0, 1)));
    }

    [Fact]
    public void Every_triangle_is_found_below_its_inner_points()
    {
        TriangleGraph graph = new TriangleNavMesh(UnevenGround.Describe(seed: 1)).GetGraph();
        var chance = new System.Random(1);
        foreach (Triangle triangle in graph.GetNodes())
        {
            // Both shares lie between 0.1 and 0.9, which keeps the point off the edges, where a
            // neighbour could be the answer.
            LFloat share = LFloat.FromRaw(chance.Next(1000, 9000));
            LVector3 side = LVector3.Lerp(triangle.a, triangle.b, share);
            LVector3 point = LVector3.Lerp(side, triangle.c, LFloat.FromRaw(chance.Next(1000, 9000)));
            Assert.Equal(triangle, graph.GetTriangle(point));
        }
    }
}
