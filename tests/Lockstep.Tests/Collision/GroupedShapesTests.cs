/*
 * Checks bodies that consist of several shapes, each with its own place in the group, and the
 * plane and box a triangle works out for itself. Group builds such a body at the origin from
 * finished spheres. Moving or turning it has to carry the shapes and the bounding sphere along.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class GroupedShapesTests : WorldTest
{
    private static ColliderProxy Group(params Sphere[] balls)
    {
        var group = new SceneObject("Group").AddComponent<ColliderProxy>();
        foreach (Sphere ball in balls)
            group.AddCollider(ball, new(ball.c, LVector3.zero));
        return group;
    }

    [Theory]
    [InlineData(4, 1, 2, 3)] // Apart.
    [InlineData(1, 1, 0.5, 1.5)] // Overlapping.
    [InlineData(1, 4, 1, 4)] // The second around the first.
    [InlineData(0.5, 0.25, 0, 1)] // The first around the second.
    public void One_sphere_encloses_all(double x, double radius, double middle, double reach)
    {
        ColliderProxy group = Group(new(LVector3.zero, 1), new(new(x, 0, 0), radius));
        Assert.Equal((new LVector3(middle, 0, 0), (LFloat)reach), (group.boundSphere.c, group.boundSphere.r));
    }

    [Fact]
    public void Shapes_keep_their_places_in_the_group()
    {
        ColliderProxy group = Group(new(LVector3.zero, 1), new(new(4, 0, 0), 1));
        group.UpdateRotation(LVector3.right, LVector3.up);
        group.UpdatePosition(new(10, 0, 0));
        // Facing right turns +x into -z: the bounding sphere's centre goes from (2, 0, 0) to (0,
        // 0, -2) and is then moved by 10.
        Assert.Equal(new(10, 0, -2), group.boundSphere.c);
        Assert.True(ColliderProxy.TestColliderProxy(group, Group(new Sphere(new(10, 0, -5), 1))));
        // The balls now lie at z = 0 and -4. This small one fits between them, inside the bounding
        // sphere but touching neither, so the shapes themselves have to be compared.
        Assert.False(ColliderProxy.TestColliderProxy(group, Group(new Sphere(new(10, 0, -2), LFloat.half))));
        Assert.Null(Group().Collider);
        Assert.False(ColliderProxy.TestColliderProxy(group, Group()));
    }

    [Fact]
    public void A_triangle_knows_its_plane_and_box()
    {
        var triangle = new STriangle(LVector3.zero, LVector3.up * 2, LVector3.right);
        // The order of the corners decides which way the normal points. The plane goes through the
        // origin, so d is 0.
        Assert.Equal((-LVector3.forward, 0), (triangle.n, triangle.d));
        Assert.Equal((LVector3.zero, new LVector3(1, 2, 0)), (triangle.min, triangle.max));
    }
}
