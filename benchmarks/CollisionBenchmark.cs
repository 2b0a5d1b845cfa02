/*
 * Times a collision system holding 300 bodies: at rest, with 60 of them moving, for a region
 * query, and for a frame of the world that displays them. Fill builds the bodies once and
 * registers them with the system, and it records the movers and their starting places. MoveAndStep
 * shifts the movers and runs Step, so its figure includes the cost of setting positions. All
 * measurements work on the same bodies, in the order Run calls them.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// The collision world of a full arena. Goal: less than 0.1 ms for a step with 300 bodies, 60 of them moving.
/// </summary>
public class CollisionBenchmark : IBenchmark
{
    private const int Bodies = 300;
    private const int Walls = 60;
    private const int Movers = 60;

    private readonly KvCollisionSystem system = new();
    private readonly List<KvColliderProxy> movers = [];
    private readonly List<KvColliderProxy> near = [];
    /// <summary>
    /// Runs parallel to movers: homes[i] is the starting place of movers[i].
    /// </summary>
    private readonly LVector3[] homes = new LVector3[Movers];
    private int events;
    private int turn;

    public void Run()
    {
        using var world = new World();
        Fill();
        Measure.Report($"a step with {Bodies} bodies, all at rest", 2000, Times(Step));
        Measure.Report($"a step in which {Movers} move", 2000, Times(MoveAndStep));
        // The measured steps have raised the counter too, so it restarts here and counts the
        // events of a single step.
        events = 0;
        MoveAndStep();
        Console.WriteLine($"  {events} contacts a step");
        Measure.Report("what is near a body", 20000, Times(() => Query(movers[0])));
        Measure.Report($"a frame's display of {Bodies} bodies", 2000, Times(() => world.Step()));
    }

    private void Fill()
    {
        system.funcGlobalOnTriggerEvent = (_, _, _) => events++;
        var random = new Lockstep.Math.Random(1);
        LFloat Anywhere() => random.Range((LFloat)0, 50) - 25;
        Add("ground", new(0, -1, 0), new() { colType = EColType.OBB, size = new(50, 2, 50) }, isStatic: true);
        // Starts at 1 because the ground is the first body. With 59 walls and 240 others the total
        // is 300.
        for (int i = 1; i < Bodies; i++)
        {
            var place = new LVector3(Anywhere(), 0, Anywhere());
            if (i < Walls)
            {
                var info = new ColliderInfo
                {
                    size = new(2, 3, 1),
                    colType = i % 2 == 0 ? EColType.AABB : EColType.OBB,
                };
                Add($"wall{i}", place, info, isStatic: true);
                continue;
            }
            KvColliderProxy body = Add(
                $"body{i}",
                place,
                new()
                {
                    radius = LFloat.half,
                    height = 2,
                    colType = i % 2 == 0 ? EColType.Capsule : EColType.Sphere,
                }
            );
            // Only the first 60 bodies become movers, numbers 60 to 119. The rest are not static
            // either, but stay where they are.
            if (movers.Count == Movers)
                continue;
            homes[movers.Count] = place;
            movers.Add(body);
        }
    }

    /// <summary>
    /// Position, static flag and shape are set before DoInit, and the body joins the system only
    /// after that.
    /// </summary>
    private KvColliderProxy Add(string name, LVector3 place, ColliderInfo info, bool isStatic = false)
    {
        var item = new SceneObject(name);
        item.AddComponent<KvTransform>().position = place;
        var body = item.AddComponent<KvColliderProxy>();
        body.IsStatic = isStatic;
        body.allColliderInfos.Add(info);
        body.DoInit();
        system.AddCollider(body);
        return body;
    }

    private void Step() => system.DoUpdate(LFloat.FromRaw(500));

    private void MoveAndStep()
    {
        turn++;
        // The offset is taken from home, not from the last position, so bodies never drift away.
        // At turn 25 the raw offsets are 5000 in x and 17500 in z; x repeats after 20 turns and z
        // after 200.
        for (int i = 0; i < Movers; i++)
            movers[i].KvTransform.position = homes[i] + LVector3.FromRaw(turn * 1000 % 20000, 0, turn * 700 % 20000);
        Step();
    }

    private void Query(KvColliderProxy body)
    {
        // Clear keeps the list's capacity, so repeated queries can reuse its storage.
        near.Clear();
        system.QueryRegion(body, near);
    }

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };
}
