/*
 * Runs a complete battle step for ten groups, each a player surrounded by three opponents who hold
 * the attack key. Run loads the skill tables through Lua, registers the clip and the attack box,
 * builds the room and the lockstep loop, and only then adds the fighters and starts the stage.
 * AddFighter copies one template and initialises the copy from a table that the script function
 * fighter returns. After the measurement Run checks that the first player lost health, then ends
 * the stage and resets the static player ID.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Collision;
using Lua;

/// <summary>
/// A fight of 10 players and 30 opponents who attack constantly. Goal: less than 0.25 ms per step, without allocations.
/// </summary>
public class FightBenchmark : IBenchmark
{
    private const int Players = 10;
    private const int OpponentsEach = 3;

    private const string Box = """
        { "components": { "KvTransform": {}, "CharacterAttackBox": {},
            "KvColliderProxy": { "isTrigger": true, "allColliderInfos": [{ "colType": "OBB", "size": [1, 1, 1] }] } } }
        """;

    /// <summary>
    /// The stateName Attack01 has to match the attack state in the Fighter template. Health of
    /// 2,000,000,000 against an attack of 1 keeps the fight going, and only ID 1, which Run makes
    /// the local player, is not a robot.
    /// </summary>
    private const string Tables = """
        SkillDataManager.InitBasicData({ { skillID = 1, stateName = "Attack01" } })
        SkillDataManager.InitInitiativeData({ { skillID = 1, level = 1, effectIDs = "1", efficiencies = { 10000 } } })
        SkillDataManager.InitAttackEffectItems({ { effectID = 1, turnAround = 1, attackFlinch = 100, attackFlinchTime = 1000 } })

        function fighter(id, faction)
            SkillDataManager.InitPlayerSkillCache(id, { attackIDs = { { skillID = 1, level = 1, isAttack = true } } })
            return { playerID = id, faction = faction, maxHP = 2000000000, attack = 1, moveSpeed = 30000, isRobot = id > 1, skillIDs = { 1 } }
        end
        """;

    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        LuaManager scripts = LuaManager.Launch();
        // Defines the function fighter, which AddFighter calls for each figure.
        scripts.DoString(Tables, "fight.lua");
        // The Fighter template refers to this clip by name, so it is registered before the
        // template is read.
        world.Assets.Add("Clip", new AnimationClip("Clip", 0.5f));
        SceneObject box = Template.Read(world, Box, "Box");
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        (settings.characterOptions.attackBoxCube, settings.characterOptions.attackBoxSphere) = (box, box);
        var place = new SceneObject("Room");
        new SceneObject("BattleConfigs").Transform.SetParent(place.Transform);
        place.AddComponent<Room>();
        BaseRoom.SetSelfPlayerID(1);
        var loop = new SceneObject("Loop").AddComponent<LockstepManager>();

        SceneObject template = Template.Read(world, Fighter, "Fighter");
        // Four consecutive indices form a group, with the player in seat 0. Index 5 gives ID 6,
        // group 1, seat 1.
        for (int i = 0; i < Players * (OpponentsEach + 1); i++)
            AddFighter(scripts, template, i + 1, group: i / (OpponentsEach + 1), seat: i % (OpponentsEach + 1));
        // Sorts once all fighters exist, and before the stage starts.
        KvPhysicsManager.instance.SortColliders();
        loop.OnStageStart();

        Measure.Report(
            $"{Players} players against {Players * OpponentsEach}: a step",
            500,
            steps =>
            {
                for (int i = 0; i < steps; i++)
                    loop.DoUpdate();
            }
        );
        // Guards the meaning of the figure: with unchanged health no attack has landed on this
        // player, and the step would not measure a real fight.
        Player first = RoomStatic.GetPlayer(1)!;
        if (first.curHP == first.maxHP)
            Console.WriteLine("  Nobody was hit!");
        loop.OnStageCompleted();
        // The ID is static and would otherwise outlive this benchmark.
        BaseRoom.SetSelfPlayerID(0);
    }

    /// <summary>Adds a player, or one of the opponents around it, with the attack key held.</summary>
    private static void AddFighter(LuaManager scripts, SceneObject template, int id, int group, int seat)
    {
        // Lays the groups out in two rows of five, 8 units apart. Group 7 stands at x = 16, z = 8;
        // the integer division picks the row.
        Vector3 middle = new(group % 5 * 8f, 0f, group / 5 * 8f);
        Quaternion turn = Quaternion.Euler(new(0f, seat * 120f, 0f));
        // Seats 1 to 3 are turned by 120, 240 and 360 degrees and moved 1.3 units back along their
        // own heading, so each opponent faces the player in the middle.
        Vector3 place = seat == 0 ? middle : middle + turn * new Vector3(0f, 0f, -1.3f);
        SceneObject figure = template.Copy(place, turn);
        figure.Name = $"Fighter{id:00}";
        Player player = figure.GetComponent<Player>()!;
        // The player of each group gets faction 1 and its opponents faction 2.
        player.Initialize(
            scripts.DoString<TableHandle>($"return fighter({id}, {(seat == 0 ? 1 : 2)})", "fight.lua")!,
            null
        );
        // No key-up follows, so the attack key stays down for the whole fight.
        player.InputManager.OnBattleKeyLocal(BattleKeyType.Attack, BattleKeyState.KeyDown);
    }

    private const string Fighter = """
        {
          "components": {
            "ClipPlayer": { "states": [{ "name": "Move", "clip": "Clip" }] },
            "KvTransform": {}, "SCharacterController": {}, "KvCharacterMoveAgent": {}, "StatusController": {},
            "KvColliderProxy": { "allColliderInfos": [{ "colType": "Capsule", "center": [0, 1, 0], "radius": 0.5, "height": 2 }] },
            "CharacterAttackController": {}, "Damage": {}, "Player": {},
            "Vantrels": { "statesObject": "/States", "initialState": "/States:Idle" }
          },
          "children": [
            { "name": "Move", "components": { "AIAnimationState": { "name": "Move", "length": 0.5 } } },
            { "name": "States", "components": {
                "SkillTrigger Keys": {}, "PlayerAttackEndTrigger End": {},
                "IdleStateEx Idle": { "name": "Idle", "animationStates": ["/Move"], "triggers": [".:Keys"] },
                "AttackStateEx Attack01": { "name": "Attack01", "animationStates": ["/Move"], "triggers": [".:End"],
                    "attackInfos": [{ "startFrame": 2, "endFrame": 6, "boxSize": [2, 2, 2] }] }
            } }
          ]
        }
        """;
}
