/*
 * Times steps of the lockstep loop in an empty room, in a full one, and in bursts of 60 with one
 * step of the world. The class itself is the room: through LockstepManager.Room the loop and the
 * runners reach its fighters, foods and inputs. Run measures the empty room before Fill adds the
 * bodies, so these calls can't be swapped.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// A room with 40 moving objects, 200 foods and 300 colliders, without fights. Goal: less than 0.25 ms per step, so
/// that 60 steps fit into a displayed frame.
/// </summary>
public class LockstepBenchmark : IBenchmark, ISimulatedRoom
{
    private const int Colliders = 300;
    private const int Runners = 40;
    private const int FoodCount = 200;
    private const int Burst = 60;

    private readonly List<GameplayObject> fighters = [];
    private readonly List<GameplayObject> foods = [];
    private readonly InputManager inputs = new();
    private LockstepManager loop = null!;

    int ISimulatedRoom.SelfPlayerID => 1;
    IReadOnlyList<GameplayObject> ISimulatedRoom.Fighters => fighters;
    IReadOnlyList<GameplayObject> ISimulatedRoom.Foods => foods;

    int ISimulatedRoom.GetRealPlayerCount() => 1;

    /// <summary>
    /// Whichever ID is asked for, the answer is the manager that Steps writes to, which is how the
    /// direction reaches the runners.
    /// </summary>
    InputManager ISimulatedRoom.GetInputManager(int playerID) => inputs;

    void ISimulatedRoom.OnFixedUpdate() { }

    public void Run()
    {
        using var world = new World();
        loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        // Room is static, so it is set before the stage starts and cleared at the end, or it would
        // outlast this benchmark.
        LockstepManager.Room = this;
        loop.OnStageStart();
        Measure.Report("a step of an empty room", 20000, Steps(1));
        Fill();
        Measure.Report("a step of a full room", 2000, Steps(1));
        Measure.Report($"{Burst} such steps in one frame, with its display", 50, Steps(Burst, world));
        loop.OnStageCompleted();
        LockstepManager.Room = null;
    }

    private void Fill()
    {
        var random = new Lockstep.Math.Random(1);
        for (int i = 0; i < Colliders; i++)
        {
            var item = new SceneObject($"body{i}");
            item.AddComponent<KvTransform>().position = new(random.Range(0, 50), 0, random.Range(0, 50));
            KvColliderProxy body = item.AddComponent<KvColliderProxy>();
            // The first 40 bodies are runners, the next 200 foods, and the last 60, from i = 240,
            // are static and belong to no list.
            body.IsStatic = i >= Runners + FoodCount;
            body.allColliderInfos.Add(new() { colType = EColType.Sphere, radius = LFloat.half });
            KvPhysicsManager.instance.AddCollider(body);
            if (i < Runners)
                fighters.Add(item.AddComponent<Runner>());
            else if (i < Runners + FoodCount)
                foods.Add(item.AddComponent<GameplayObject>());
        }
    }

    /// <summary>
    /// Each measured call makes perCall steps of the loop and then, if a world is given, a single
    /// step of that world.
    /// </summary>
    private Action<int> Steps(int perCall, World? world = null) =>
        calls =>
        {
            for (int call = 0; call < calls; call++)
            {
                for (int i = 0; i < perCall; i++)
                {
                    // Gives -1 for frames 0 to 7 and 1 for 8 to 15: frame 10 has 10 / 8 = 1, and 1
                    // * 2 - 1 = 1. So the runners go to and fro instead of leaving the colliders
                    // behind.
                    inputs.MoveDir = new(loop.frameID / 8 % 2 * 2 - 1, 0, 0);
                    loop.DoUpdate();
                }
                world?.Step();
            }
        };

    private class Runner : GameplayObject
    {
        public override void OnFixedUpdate()
        {
            LVector3 way = LockstepManager.Room!.GetInputManager(1)!.MoveDir;
            transform3D.position += way * LFloat.FromRaw(2000);
        }
    }
}
