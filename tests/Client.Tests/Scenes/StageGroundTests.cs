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

    /// <summary>Monsters walk on the navmesh, which keeps a distance from all that stops them.</summary>
    [Theory]
    [InlineData("Glade")]
    [InlineData("MoonGate")]
    [InlineData("LongNight")]
    [InlineData("Trials")]
    [InlineData("Melee")]
    public void Nobody_walks_through_scenery(string scene)
    {
        World.Open(scene);
        World.Step();
        int seen = 0;
        foreach (MeshRenderer tile in World.FindAll<MeshRenderer>(includeInactive: true))
        {
            if (!tile.SceneObject.Name.StartsWith("Tile"))
                continue;
            foreach (Vector3 point in tile.Mesh!.Positions)
            {
                if (point.y is < 0.4f or > 1.3f)
                    continue;
                seen++;
                Assert.False(IsOpenGround(point.ToLVector3()), $"{tile.SceneObject.Path} is in the way at {point}");
            }
        }
        Assert.True(seen > 1000);
    }

    private static void AssertRoom(Component group)
    {
        // If the group has a pose of its own, a place in it that is rotated isn't where it is shown.
        bool mayRotate = group.GetComponent<KvTransform>() == null || group.GetComponent<RbcRadius>() != null;
        List<LVector3> places = [];
        foreach (Transform child in group.Transform)
        {
            if (child.GetComponent<KvTransform>() is not { } place)
                continue;
            Assert.True(mayRotate, $"{group} has a KvTransform");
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
