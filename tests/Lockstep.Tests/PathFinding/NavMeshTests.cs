/*
 * Follows an L-shaped navmesh from loading through searching to walking along the path. The
 * triangle search runs first, then the corner points are derived, and PathInterpolator moves along
 * those.
 */
using Lockstep.Math;
using Lockstep.PathFinding;

public class NavMeshTests : WorldTest
{
    [Fact]
    public void L_loads()
    {
        var mesh = new TriangleNavMesh(NavMeshText.L);
        Assert.Equal("连接个数：10", Logged[0].Text);
        // Six triangles have 18 sides; five pairs coincide, which leaves 13 edges. Each of the
        // five counts once per direction in the 10 connections logged first.
        Assert.Equal("mapId7 triangles6 totalEdges13 connEdges5 disConnEdges8", Logged[^1].Text);
        Assert.Equal([1, 3, 5], mesh.Graph.GetTriangle(2)!.connections.Select(c => c.GetToNode().index));
        Assert.Equal(5, Count(mesh.Graph.bspTree.root));
        int Count(BspNode n) => n.leftChild == null ? 1 : 1 + Count(n.leftChild) + Count(n.rightChild!);
    }

    [Fact]
    public void Path()
    {
        var mesh = new TriangleNavMesh(NavMeshText.L);
        var p = new TrianglePointPath();
        var g = new TriangleGraphPath();
        mesh.FindPath(new(2, 0, 9), new(11, 0, 19), g);
        Assert.Equal("0>1,2,5,4", g.startTri!.index + ">" + string.Join(",", g.nodes.Select(n => n.GetToNode().index)));
        Assert.True(mesh.FindPath(new(2, 0, 9), new(11, 0, 19), p));
        Assert.Equal("(2,0,9) (10,0,10) (11,0,19)", string.Join(" ", p.vectors));
        var m = mesh.PathFinder.metrics;
        Assert.Equal((8, 6, 2), (m.VisitedNodes, m.OpenListAdditions, m.OpenListPeak));
        var i = new Lockstep.Util.PathInterpolator();
        i.SetPath(p.vectors);
        Assert.Equal(171175, i.remainingDistance._val);
        i.MoveToCircleIntersection2D(new(2, 0, 9), 1);
        // Moved and remaining distance add up to the whole: 9997 + 161178 = 171175.
        Assert.Equal((9997, LVector3.FromRaw(29912, 0, 91239), 161178), (i.distance._val, i.position, i.remainingDistance._val));
        mesh.FindPath(new(2, 0, 2), new(18, 0, 18), p);
        // The path object is reused, so its three old points must go. The straight line touches
        // the inner corner (10, 0, 10) without turning there.
        Assert.Equal(2, p.getSize());
    }
}
