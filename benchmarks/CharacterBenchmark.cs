/*
 * Times 40 pooled characters walking among 260 pillars, first alone, then with the physics update,
 * and last the round trip of one character through its pool. Run prepares the world, the clock and
 * the room, places the bodies and sorts the simulation before it measures. Spawn serves both the
 * setup and the pool measurement, and Step is the walking that the first two measurements share.
 * The clock and the physics manager are reached through static members, so Run ends by clearing
 * and closing them.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>
/// 40 characters that walk among 300 bodies. Goals: less than 0.12 ms per step, without allocations, and less than 0.2
/// ms to spawn one from its pool.
/// </summary>
public class CharacterBenchmark : IBenchmark
{
    private const int Characters = 40;
    private const int Bodies = 300;

    /// <summary>
    /// Paths such as "/States:Idle" name a child object and the label of a component on it, so both
    /// ends have to change together.
    /// </summary>
    private const string Fighter = """
        {
          "components": {
            "KvTransform": {}, "SCharacterController": {}, "KvCharacterMoveAgent": {}, "StatusController": {}, "Damage": {},
            "KvColliderProxy": { "allColliderInfos": [{ "colType": "Capsule", "center": [0, 0.9, 0], "radius": 0.4, "height": 1.8 }] },
            "Vantrels": { "statesObject": "/States", "initialState": "/States:Idle" },
            "CharacterAttackController": {}, "FightableCharacter": { "simulateMove": true }
          },
          "children": [{ "name": "States", "components": { "CharacterBaseState Idle": { "name": "Idle", "animationStates": ["/Animations"], "movementSpeed": 3 } } },
            { "name": "Animations", "components": { "AIAnimationState": { "length": 1 } } }]
        }
        """;

    private sealed class Yard : SoloRoom;

    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        RoomClock.Begin();
        new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        var room = new SceneObject("Yard").AddComponent<Yard>();
        SpawnPool pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(world, Fighter, "Fighter");
        // The fixed seed gives the same layout on every run, which keeps results comparable.
        var random = new Lockstep.Math.Random(1);

        // Draws from 0 to 50 and subtracts 25, so x and z lie within 25 of the centre, the same
        // limit that Step checks.
        LVector3 Anywhere() => new(random.Range((LFloat)0, 50) - 25, 0, random.Range((LFloat)0, 50) - 25);
        // Bodies counts the characters too: 300 - 40 leaves 260 pillars.
        for (int i = 0; i < Bodies - Characters; i++)
            AddPillar($"Pillar {i}", Anywhere());
        // Headings 9 degrees apart spread the 40 characters over the full circle, from 0 to 351.
        for (int i = 0; i < Characters; i++)
            Spawn(pool, template, Anywhere(), turn: i * 9);
        room.SortSimulation();

        FightableCharacter[] fighters = [.. world.FindAll<FightableCharacter>()];
        Measure.Report($"{Characters} characters walk among {Bodies} bodies: a step", 500, Times(() => Step(fighters)));
        Measure.Report(
            "the same with their contacts",
            500,
            Times(() =>
            {
                Step(fighters);
                KvPhysicsManager.instance.DoUpdate(LockstepManager.DeltaTime);
            })
        );
        // Each spawn is paired with a despawn, so the pool is back in its earlier state after
        // every call.
        Measure.Report(
            "one comes out of its pool and returns",
            500,
            Times(() => pool.Despawn(Spawn(pool, template, LVector3.zero, turn: 0).SceneObject))
        );
        KvPhysicsManager.instance.Clear();
        RoomClock.End();
    }

    private static FightableCharacter Spawn(SpawnPool pool, SceneObject template, LVector3 place, int turn)
    {
        FightableCharacter fighter = pool.Spawn(template, default, Quaternion.Identity)!
            .GetComponent<FightableCharacter>()!;
        // The place is set before the controller is initialised, and the heading last.
        fighter.transform3D.position = place;
        fighter.InitController();
        fighter.moveAgent!.LookTo(LVector3.forward.RotateByUp(turn));
        return fighter;
    }

    private static void AddPillar(string name, LVector3 place)
    {
        var pillar = new SceneObject(name);
        pillar.AddComponent<KvTransform>().position = place;
        pillar.AddComponent<KvColliderProxy>().allColliderInfos.Add(new() { radius = LFloat.half });
    }

    /// <summary>Updates the characters. Those that are stuck turn, and those too far away come back.</summary>
    private static void Step(FightableCharacter[] fighters)
    {
        RoomClock.Advance();
        foreach (FightableCharacter fighter in fighters)
        {
            // Kept from before the update: an unchanged position afterwards means that the
            // character is stuck. The distance check uses this older value too, so one that
            // started the step at x = 26 and moved is turned towards the centre.
            LVector3 place = fighter.transform3D.position;
            fighter.OnFixedUpdate();
            if (fighter.transform3D.position == place)
                fighter.moveAgent!.Rotate(LVector3.up, 1000);
            else if (LMath.Abs(place.x) > 25 || LMath.Abs(place.z) > 25)
                fighter.moveAgent!.LookAt(LVector3.zero);
        }
    }

    private static Action<int> Times(Action run) =>
        calls =>
        {
            for (int i = 0; i < calls; i++)
                run();
        };
}
