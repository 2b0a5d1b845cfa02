/*
 * Times fixed steps of a physics world, at rest and with walkers, and then a single ray. Fill puts
 * a floor, 499 boxes and 50 character controllers into the world that Run has just made, and keeps
 * the controllers in movers for the second measurement.
 */
using Engine;

/// <summary>The engine's physics with 500 resting colliders, one in ten a trigger, and 50 moving ones.</summary>
public class PhysicsBenchmark : IBenchmark
{
    private readonly List<CharacterController> movers = [];

    public void Run()
    {
        using var world = new World();
        Fill();
        Measure.Report("a fixed step, everything at rest", 2000, Times(() => world.Step(Clock.FixedDelta)));

        int turn = 0;
        Measure.Report(
            "a fixed step in which all 50 walk",
            200,
            Times(() =>
            {
                // Turns the common direction by 0.05 radians per step, so the walkers go round in
                // circles of about 126 steps and don't leave the field.
                float angle = turn++ * 0.05f;
                foreach (CharacterController mover in movers)
                    mover.SimpleMove(new(MathF.Cos(angle) * 4f, 0f, MathF.Sin(angle) * 4f), Clock.FixedDelta);
                world.Step(Clock.FixedDelta);
            })
        );

        var down = new Ray(new(3f, 50f, 3f), Vector3.Down);
        Measure.Report("the nearest hit of a ray", 2000, Times(() => world.Physics.Raycast(down)));
    }

    private void Fill()
    {
        Add<BoxCollider>(0, -1f).Size = new(200f, 1f, 200f);
        for (int i = 1; i < 500; i++)
            Add<BoxCollider>(i, 0.5f).IsTrigger = i % 10 == 0;
        // Places 3, 13, 23 and so on up to 493 are never multiples of ten, so each walker starts
        // at a solid box and not at a trigger.
        for (int i = 0; i < 50; i++)
            movers.Add(Add<CharacterController>(i * 10 + 3, 1f));
    }

    private static T Add<T>(int place, float height)
        where T : Collider, new()
    {
        var item = new SceneObject("item");
        // Place 0 is the centre, for the floor. The others fill a grid of 23 columns, 4 apart:
        // place 25 has column 2 and row 1, which gives x = -36 and z = -40.
        item.Transform.Position =
            place == 0 ? new(0f, height, 0f) : new(place % 23 * 4f - 44f, height, place / 23 * 4f - 44f);
        return item.AddComponent<T>();
    }

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };
}
