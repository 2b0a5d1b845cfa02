/*
 * Checks that the places of players and waves lie on the navmesh and that players don't begin on
 * top of each other. PlacesOf collects the places beneath each owner, and IsBlocked measures how
 * far each is from the nearest walkable point.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>Where players, monsters and food appear in the lands to fight in.</summary>
public sealed class StagePlacesTests : WorldTest
{
    public override void Dispose()
    {
        // The room is static and would otherwise still be there for the next test.
        LockstepManager.Room = null;
        base.Dispose();
    }

    [Theory]
    [InlineData("Glade")]
    [InlineData("MoonGate")]
    [InlineData("LongNight")]
    [InlineData("Trials")]
    [InlineData("Summons")]
    [InlineData("Melee")]
    public void All_appear_on_open_ground_and_players_apart(string stage)
    {
        World.Open(stage);
        World.Run(seconds: 0.5f);
        KvTransform[] begins = PlacesOf<RoomPlayerPlacer>();
        KvTransform[] places = [.. begins, .. PlacesOf<RoomCommandHandler>()];
        // Joining the names makes a failure list all blocked places at once.
        Assert.Equal("", string.Join(", ", places.Where(IsBlocked).Select(static place => place.SceneObject.Name)));
        // Each place finds itself, so a second match means another one closer than 2 (4 when
        // squared).
        Assert.All(begins, place => Assert.Single(begins, other => (other.position - place.position).sqrMagnitude < 4));
    }

    /// <summary>
    /// A KvTransform that has children is taken for a group, not a place.
    /// </summary>
    private KvTransform[] PlacesOf<T>()
        where T : Component =>
        [
            .. World
                .FindAll<T>(includeInactive: true)
                .SelectMany(static owner => owner.SceneObject.GetComponentsInChildren<KvTransform>(true))
                .Where(static place => place.Transform.ChildCount == 0),
        ];

    private static bool IsBlocked(KvTransform place)
    {
        var nearest = default(LVector3);
        LFloat distance = 100;
        NavMeshManager.GetClosetNode(place.position, ref nearest, ref distance);
        // Height is ignored. The limit is squared too: 0.04 allows 0.2 units beside the navmesh.
        return (nearest - place.position).ClearY().sqrMagnitude > 0.04f.ToLFloat();
    }
}
