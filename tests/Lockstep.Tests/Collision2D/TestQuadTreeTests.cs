using Engine;
using Lockstep.Collision2D;

public class TestQuadTreeTests : WorldTest
{
    [Fact]
    public void A_hundred_shapes_of_27_kinds_stand_and_wander()
    {
        ColliderProxy.autoIncId = 0;
        var test = new SceneObject("Shapes").AddComponent<TestQuadTree>();
        World.Step();
        Assert.Equal(27, test.prefabs.Count);
        ColliderProxy[] colliders = [.. Enumerable.Range(0, 100).Select(id => test.collisionSystem.GetCollider(id)!)];
        Assert.Equal(
            [80, 10, 10],
            colliders.CountBy(collider => collider.LayerType).Select(kind => kind.Value).OrderDescending()
        );
        Assert.All(colliders, collider => Assert.Equal(collider.LayerType == 0, collider.IsStatic));

        // The colliders follow the position and rotation of their displayed objects.
        var before = colliders.ToDictionary(collider => collider, collider => collider.pos);
        for (int i = 0; i < 60; i++)
            World.Step();
        foreach (ColliderProxy collider in colliders)
        {
            var view = (ColliderProxyComponent)collider.EntityObject!;
            Assert.Equal(collider.IsStatic, collider.pos == before[collider]);
            Assert.Equal(view.Transform.Position.x, collider.pos.x.ToFloat(), 0.001f);
            if (collider is { IsStatic: false, collider: COBB box })
                Assert.NotEqual(0, box.deg);
        }
    }
}
