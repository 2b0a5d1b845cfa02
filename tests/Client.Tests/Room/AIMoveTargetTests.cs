/*
 * Checks that a move target is reached by the player's simulated position, not the displayed one,
 * and that it stays unavailable after the player has left.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

public class AIMoveTargetTests : WorldTest
{
    public override void Dispose()
    {
        base.Dispose();
        // The manager is shared, so the walker's collider mustn't stay in it for the next test.
        KvPhysicsManager.instance.Clear();
    }

    [Fact]
    public void It_is_reached_where_the_simulation_has_the_player()
    {
        AIMoveTarget place = new SceneObject("Place").AddComponent<AIMoveTarget>();
        var walker = new SceneObject("Walker");
        walker.Transform.Position = new(5f, 0f, 0f);
        var body = walker.AddComponent<KvColliderProxy>();
        body.allColliderInfos.Add(new() { colType = EColType.Sphere, radius = 1 });
        Player player = walker.AddComponent<Player>();
        KvPhysicsManager.instance.AddCollider(body);
        Step();

        walker.Transform.Position = default; // Moves the displayed object, not the simulated one.
        Step();
        Assert.True(place.IsAvaiable());
        // With its radius of 1 the body now spans x from 0 to 2 and touches the origin. At 5 it
        // spanned 4 to 6.
        player.transform3D.position = new(1, 0, 0);
        Step();
        Assert.False(place.IsAvaiable());
        player.transform3D.position = new(5, 0, 0);
        Step();
        Assert.False(place.IsAvaiable());

        static void Step() => KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
    }
}
