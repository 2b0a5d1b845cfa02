/*
 * Times the steps of a room with characters and projectiles, with and without the contacts between
 * them. Run sets up the room clock, the pools, the fighters and a projectile template, measures
 * the characters alone, then launches the 200 projectiles and measures again. Clock, attack box
 * pool and physics manager are reached through static members and not through the world, so Run
 * also ends or clears them itself.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// 200 projectiles that fly among 40 characters. Goal: less than 0.15 ms per step, without allocations.
/// </summary>
public class ProjectileBenchmark : IBenchmark
{
    private const int Characters = 40;
    private const int Projectiles = 200;

    /// <summary>Slow enough to keep flying for a whole round of the measurement.</summary>
    private const string Arrow = """
        {
          "components": { "KvTransform": {}, "Projectile": {}, "ProjectileController": {}, "Vantrels": { "statesObject": "/States", "initialState": "/States:Fly" } },
          "children": [{ "name": "States", "components": {
            "ProjectileState Fly": {
              "speed": 0.01, "duration": 1000000, "moveMode": "FollowTarget", "triggers": [".:hit", ".:over"],
              "attackInfos": [{ "endTime": 1000000, "attackLockedOpponentOnce": false, "boxSize": [0.4, 0.4, 0.8] }]
            },
            "CollisionControllerTrigger hit": { "collisionMask": "Wall" },
            "StateEndTrigger over": {}
          } }]
        }
        """;

    private sealed class Yard : SoloRoom;

    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        RoomClock.Begin();
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        // MakeBox runs once, so both options share the same template object.
        settings.characterOptions.attackBoxCube = settings.characterOptions.attackBoxSphere = MakeBox();
        AttackBoxPool.Instance.Init(new SceneObject("AttackBoxPool").AddComponent<SpawnPool>());
        new SceneObject("ProjectilePool").AddComponent<SpawnPool>();
        var room = new SceneObject("Yard").AddComponent<Yard>();
        FightableCharacter[] fighters = [.. Enumerable.Range(0, Characters).Select(MakeFighter)];
        room.SortSimulation();
        SceneObject arrow = Template.Read(world, Arrow, "Arrow");

        Measure.Report($"{Characters} characters alone: a step with its contacts", 1000, Times(() => Step(room)));
        // Each call removes its projectile before the next one starts, so they don't pile up. This
        // has to run before the 200 are launched, or it would be measured among them.
        Measure.Report(
            "a projectile starts and ends",
            1000,
            Times(() => room.DestoryProjectileReal(Launch(arrow, fighters, 0)))
        );
        KvTransform[] flying =
        [
            .. Enumerable
                .Range(0, Projectiles)
                .Select(number => Launch(arrow, fighters, number).GetComponent<KvTransform>()!),
        ];
        // Runs only the room's update: the room clock stands still and no contacts are looked for.
        // The next measurement uses Step and includes both.
        Measure.Report(
            $"{Projectiles} projectiles fly among them: their own step",
            1000,
            FromTheirPlaces(flying, room.OnFixedUpdate)
        );
        Measure.Report("the same with all contacts", 1000, FromTheirPlaces(flying, () => Step(room)));

        // Undoes the setup while the world still exists, since it is disposed only when Run
        // returns. Anything left in these shared objects would be met by the next benchmark in the
        // process.
        AttackBoxPool.Instance.Uninit();
        KvPhysicsManager.instance.Clear();
        RoomClock.End();
    }

    private static void Step(BaseRoom room)
    {
        // The order makes one full step: the clock moves on, the room moves its objects, and then
        // the physics looks for contacts at the new places.
        RoomClock.Advance();
        room.OnFixedUpdate();
        KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
    }

    private static SceneObject Launch(SceneObject arrow, FightableCharacter[] fighters, int number)
    {
        FightableCharacter owner = fighters[number % Characters];
        // Never picks the owner: the two numbers differ by number * 6 + 3, which is odd, while a
        // multiple of 40 is even. Projectile 0 flies from fighter 0 to 3, and projectile 199 from
        // 39 to 36. Each fighter owns five of the 200.
        FightableCharacter target = fighters[(number * 7 + 3) % Characters];
        return ProjectileLauncher.Launch(arrow, owner.transform3D, new(owner, target, Targeting.Nowhere, "Shot"))!;
    }

    /// <summary>Adds a fighter. All are of one faction, so that nobody is hurt.</summary>
    private static FightableCharacter MakeFighter(int number)
    {
        var figure = new SceneObject($"Fighter {number}");
        // Eight fighters to a row, 5 apart, so that number 39 stands at (35, 0, 20).
        // FromTheirPlaces puts the projectiles over the same area.
        figure.AddComponent<KvTransform>().position = new(number % 8 * 5, 0, number / 8 * 5);
        figure
            .AddComponent<KvColliderProxy>()
            .allColliderInfos.Add(
                new()
                {
                    colType = EColType.Capsule,
                    radius = LFloat.half,
                    height = 2,
                }
            );
        var fighter = figure.AddComponent<FightableCharacter>();
        fighter.faction = 1;
        return fighter;
    }

    private static SceneObject MakeBox()
    {
        var box = new SceneObject("Box") { Layer = GameLayer.ID.AttackBox };
        box.AddComponent<KvTransform>();
        KvColliderProxy body = box.AddComponent<KvColliderProxy>();
        body.IsTrigger = true;
        body.allColliderInfos.Add(new() { colType = EColType.OBB, size = LVector3.one });
        box.AddComponent<CharacterAttackBox>();
        return box;
    }

    /// <summary>Starts each round anew, since the projectiles would gather at their targets in time.</summary>
    private static Action<int> FromTheirPlaces(KvTransform[] flying, Action run) =>
        calls =>
        {
            // Twenty projectiles to a row, 2 apart and at height 1, halfway up the fighters'
            // capsules if these start at the ground; number 199 goes to (38, 1, 18). The placing
            // is timed too, but happens once per round and not once per call.
            for (int i = 0; i < flying.Length; i++)
                flying[i].position = new(i % 20 * 2, 1, i / 20 * 2);
            Times(run)(calls);
        };

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };
}
