/*
 * Times three collision structures one after the other: a CollisionSystem in which 1,000 shapes
 * move, a BVH compared with testing the same balls one by one, and a HierachyGrid of moving
 * circles. Each part makes its objects before it calls Measure.Report, so that only the work
 * inside the delegates is timed. Positions, ways and rays come from one generator with a fixed
 * seed. The parts share it, so the order of calls in Run decides which numbers each of them gets.
 */
using Lockstep.Collision;
using Lockstep.Collision2D;
using Lockstep.Math;

/// <summary>
/// The two-dimensional collision world and the search structures. Goals: less than 2 ms for a step with 1,000 moving
/// shapes, and a raycast through a tree of 10,000 balls in a tenth of the time of testing each ball.
/// </summary>
public class FlatCollisionBenchmark : IBenchmark
{
    private const int Movers = 1000;
    private const int Balls = 10000;

    private readonly Lockstep.Math.Random random = new(1);

    public void Run()
    {
        StepMovers();
        CastRays();
        CheckGrid();
    }

    /// <summary>
    /// Draws between 0 and twice the reach and shifts the result down: with a reach of 70, a draw
    /// of 100 becomes 30. The cast makes it a fixed-point draw.
    /// </summary>
    private LFloat Anywhere(int reach) => random.Range((LFloat)0, reach * 2) - reach;

    private void StepMovers()
    {
        var system = new CollisionSystem { loosenessval = 1.25 };
        system.DoStart(
            [
                [1],
                [0],
            ],
            [0, 1]
        );
        int events = 0;
        system.funcGlobalOnTriggerEvent = (_, _, _) => events++;
        var movers = new Lockstep.Collision2D.ColliderProxy[Movers];
        var ways = new LVector2[Movers];
        for (int i = 0; i < Movers; i++)
        {
            // Made anew for each mover, so that no two proxies share a shape object.
            CBaseShape[] shapes =
            [
                new CCircle(1),
                new CAABB(new LVector2(1, 2)),
                new COBB(new LVector2(1, 2), (LFloat)(i % 360)),
            ];
            // Three shapes against two layers repeat after six movers: circles get layer 0 at i =
            // 0 and layer 1 at i = 3, so both layers hold each kind of shape.
            movers[i] = new() { LayerType = i % 2 };
            movers[i].Init(new(shapes[i % shapes.Length]), new LVector2(Anywhere(70), Anywhere(70)));
            ways[i] = new LVector2(Anywhere(1), Anywhere(1)) / 5;
            system.AddCollider(movers[i]);
        }
        int turn = 0;
        Measure.Report(
            $"a step in which {Movers} shapes move",
            100,
            calls =>
            {
                for (int call = 0; call < calls; call++, turn++)
                {
                    // Turns 0 to 99 go out and 100 to 199 come back, so a shape stays within 100 *
                    // 0.2 = 20 units of its start on each axis and the density hardly changes.
                    for (int i = 0; i < Movers; i++)
                        movers[i].pos += turn % 200 < 100 ? ways[i] : -ways[i];
                    system.DoUpdate(0);
                }
            }
        );
        // Drops the events of the measured steps, so that the printed number belongs to a single
        // step.
        events = 0;
        system.DoUpdate(0);
        Console.WriteLine($"  {events} contacts a step");
    }

    private void CastRays()
    {
        BaseShape[] balls =
        [
            .. Enumerable
                .Range(0, Balls)
                .Select(_ => new Sphere(new(Anywhere(100), Anywhere(100), Anywhere(100)), LFloat.one)),
        ];
        Lockstep.Collision.Ray[] rays =
        [
            .. Enumerable
                .Range(0, 1000)
                .Select(_ => new Lockstep.Collision.Ray(
                    new(Anywhere(100), Anywhere(100), Anywhere(100)),
                    new LVector3(Anywhere(1), Anywhere(1), Anywhere(1)).normalized
                )),
        ];
        var tree = new BVH();
        // This call also fills the tree that the rays below search, so it has to come first.
        Measure.Report($"the tree of {Balls} balls is built", 1, _ => tree.InitBVHAccel(balls));
        int hits = 0;
        // The delegate ignores its argument and casts each ray once, hence the count of
        // rays.Length.
        Measure.Report(
            "a ray finds the nearest of them",
            rays.Length,
            _ => hits = rays.Count(ray => tree.FindNearest(ray, out LFloat _) != null)
        );
        Measure.Report(
            "a ray asks them one by one",
            100,
            _ =>
            {
                foreach (var ray in rays.AsSpan(0, 100))
                {
                    foreach (BaseShape ball in balls)
                        hits += ball.TestWith(ray) ? 1 : 0;
                }
            }
        );
    }

    private void CheckGrid()
    {
        var grid = new HierachyGrid();
        var circles = new CObject[Movers];
        for (int i = 0; i < Movers; i++)
        {
            circles[i] = new(0) { pos = new(Anywhere(70), Anywhere(70), 0), radius = LFloat.one };
            grid.AddObject(circles[i]);
        }
        Measure.Report(
            $"{Movers} circles move in the hash grid and are checked",
            100,
            calls =>
            {
                for (int call = 0; call < calls; call++)
                {
                    foreach (CObject circle in circles)
                    {
                        // Even calls move a circle by half a unit and odd ones move it back. The
                        // grid is told afterwards, since the position changes without its help.
                        circle.pos.x += call % 2 == 0 ? LFloat.half : -LFloat.half;
                        grid.OnObjectMoved(circle);
                    }
                    grid.CheckAllCollision(static (_, _) => true, static (_, _, _) => { });
                }
            }
        );
    }
}
