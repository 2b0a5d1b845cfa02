using Engine;
using Lockstep.Collision;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>The places where battles spawn players and monsters must be free.</summary>
public sealed class StageGroundTests : WorldTest
{
    [Theory]
    [InlineData("Glade")]
    [InlineData("MoonGate")]
    [InlineData("LongNight")]
    [InlineData("Trials")]
    [InlineData("Melee")]
    [InlineData("Summons")]
    public void Places_lie_apart_on_open_ground(string scene)
    {
        World.Open(scene);
        World.Step();
        foreach (RoomCommandHandler group in World.FindAll<RoomCommandHandler>(includeInactive: true))
            AssertRoom(group);
        foreach (RoomPlayerPlacer group in World.FindAll<RoomPlayerPlacer>(includeInactive: true))
            AssertRoom(group);
    }

    private static void AssertRoom(Component group)
    {
        List<LVector3> places = [];
        foreach (Transform child in group.Transform)
        {
            if (child.GetComponent<KvTransform>() is not { } place)
                continue;
            string name = $"{child.SceneObject.Name} at {place.position}";
            Assert.True(IsOpenGround(place.position), $"{name} is blocked");
            Assert.True(places.TrueForAll(other => (other - place.position).magnitude > 2), $"{name} is taken");
            places.Add(place.position);
        }
    }

    private static bool IsOpenGround(LVector3 position)
    {
        LVector3 nearest = default;
        LFloat distance = default;
        return NavMeshManager.GetClosetNode(position, ref nearest, ref distance) >= 0;
    }
}
