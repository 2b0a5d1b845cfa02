/*
 * Checks the ground of each stage against the navmesh and the colliders. Two tests look at the
 * places themselves: AssertRoom wants them open and apart, and each wave must spread its monsters
 * over them. The other two compare navmesh and scenery in both directions: no scenery may stand on
 * walkable ground, and a hunter must get close to free spots beyond the navmesh's edge. Each test
 * opens its scene and lets it run before it asks NavMeshManager anything.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>The places where battles spawn players and monsters must be free.</summary>
public sealed class StageGroundTests : WorldTest
{
    /// <summary>
    /// Used for the free spots as well as for the hunter's capsule, so that a spot judged free also
    /// fits his body.
    /// </summary>
    private static readonly LFloat bodyRadius = 0.45f;

    public static TheoryData<string> Stages => ["Glade", "MoonGate", "LongNight", "Trials", "Melee", "Summons"];

    [Theory]
    [MemberData(nameof(Stages))]
    public void Places_lie_apart_on_open_ground(string scene)
    {
        World.Open(scene);
        World.Step();
        foreach (RoomCommandHandler group in World.FindAll<RoomCommandHandler>(includeInactive: true))
            AssertRoom(group);
        foreach (RoomPlayerPlacer group in World.FindAll<RoomPlayerPlacer>(includeInactive: true))
            AssertRoom(group);
    }

    /// <summary>Of monsters that share a place, players see only one.</summary>
    [Theory]
    [MemberData(nameof(Stages))]
    public void Each_monster_of_a_wave_has_a_place_of_its_own(string scene)
    {
        World.Open(scene);
        World.Run(seconds: 0.5f);
        bool hasMonsters = false;
        foreach (RoomCommandHandler wave in World.FindAll<RoomCommandHandler>(includeInactive: true))
        {
            MonsterSpawner? spawner = null;
            // Must be attached before the request, since the spawner is read right after it.
            // Anything made that isn't a MonsterSpawner leaves null, and the wave is skipped.
            wave.onImplementerCreated += made => spawner = made as MonsterSpawner;
            wave.RequestRoomCommand();
            if (spawner == null)
                continue;
            hasMonsters = true;
            // Three monsters of which two began at the same position give 2 places, and the wave
            // fails.
            int places = spawner.aliveMonsters.DistinctBy(static one => one.GetCharacter().initialPosition).Count();
            Assert.True(places == spawner.aliveMonsters.Count, $"{wave.handlerID} has too few places");
        }
        Assert.Equal(scene != "Melee", hasMonsters); // Only there, heroes fight each other.
    }

    /// <summary>Monsters walk on the navmesh, which keeps a distance from all that stops them.</summary>
    [Theory]
    [MemberData(nameof(Stages))]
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
                // Only corners at about the height of a body count, so that flat ground and things
                // high overhead aren't taken for obstacles.
                if (point.y is < 0.4f or > 1.3f)
                    continue;
                seen++;
                Assert.False(IsOpenGround(point.ToLVector3()), $"{tile.SceneObject.Path} is in the way at {point}");
            }
        }
        // Guards against a test that passes because hardly any tile was found or had corners at
        // that height.
        Assert.True(seen > 1000);
    }

    /// <summary>Heroes have room behind scenery, where the navmesh has ended.</summary>
    [Theory]
    [MemberData(nameof(Stages))]
    public void Nobody_is_out_of_reach_behind_scenery(string scene)
    {
        World.Open(scene);
        World.Run(seconds: 0.5f);
        KvMoveAgentAI hunter = AddHunter();
        int seen = 0;
        for (int i = 0; i < 80 * 80; i++)
        {
            // Covers a square from -20 to 19.5 in steps of one half. For i = 85, x is (5 - 40) / 2
            // = -17.5 and z is (1 - 40) / 2 = -19.5.
            LVector3 place = new LVector3(i % 80 - 40, 0, i / 80 - 40) * LFloat.half;
            LVector3 edge = default;
            LFloat farness = LFloat.FLT_MAX;
            NavMeshManager.GetClosetNode(place, ref edge, ref farness);
            // What remains is at least 1 away from the navmesh, has room for a body and isn't cut
            // off from the nearest edge by a wall.
            if (farness < 1 || !KvCharacterMoveAgent.HasRoom(place, place, bodyRadius) || IsWalledOff(edge, place))
                continue;
            seen++;
            // One hunter serves all places, so he has to be put back on the navmesh before each
            // walk.
            hunter.TeleportSimple(edge);
            for (int step = 0; step < 30; step++)
            {
                // The world doesn't run here. The loop itself moves the room's clock and the
                // hunter on, and sets his goal anew in each step.
                hunter.MoveTo(place, moveSpeed: 4, rotationSpeed: 0);
                RoomClock.Advance();
                hunter.DoUpdate(LockstepManager.DeltaTime);
            }
            // He needn't stand on the spot; within 1.6 of it is near enough.
            Assert.True((hunter.position - place).magnitude < 1.6f, $"{place} is out of reach");
        }
        Assert.True(seen > 0);
    }

    /// <summary>Whoever goes around corners needs some room beside the straight way.</summary>
    private static bool IsWalledOff(LVector3 from, LVector3 to)
    {
        // The line is raised by one half so that it runs above the ground. Its radius is 0.45 *
        // 0.7 = 0.315, narrower than the body.
        LVector3 height = LVector3.up * LFloat.half;
        return KvPhysicsManager.instance.collisionSystem.TouchesWall(from + height, to + height, bodyRadius * 0.7f);
    }

    /// <summary>Somebody with the body of a hero, who walks to his goals as monsters do.</summary>
    private static KvMoveAgentAI AddHunter()
    {
        var hunter = new SceneObject("Hunter");
        hunter
            .AddComponent<KvColliderProxy>()
            .allColliderInfos.Add(
                new()
                {
                    colType = EColType.Capsule,
                    center = LVector3.up,
                    radius = bodyRadius,
                    height = 2,
                }
            );
        KvMoveAgentAI agent = hunter.AddComponent<KvMoveAgentAI>();
        agent.DoInit();
        return agent;
    }

    /// <summary>
    /// Looks only at direct children with a KvTransform. Each is compared with those accepted
    /// before it, which covers every pair once; a distance of exactly 2 already counts as taken.
    /// </summary>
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
        // Only the sign of the result matters: a negative one means that no node was found for the
        // position. The two ref values are dropped.
        return NavMeshManager.GetClosetNode(position, ref nearest, ref distance) >= 0;
    }
}
