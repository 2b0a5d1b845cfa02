/*
 * Builds a small fight for tests: a world with scripts, attack boxes, a room, the lockstep loop
 * and one fighter template. The constructor sets these up, and Dispose takes the static parts down
 * again. A test loads table rows with Load, places copies of the template with Add, calls Begin to
 * start the battle and moves time on with Step. Handlers note what they see in Calls, and
 * TakeCalls hands the notes over as one string to compare.
 */
using Engine;
using KvPackSystem;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lua;

/// <summary>
/// A battle of players who stand where the test puts them. They strike ahead from frame 3 to 6 of "Attack01"; a step is a
/// frame. Player 1 is on this machine.
/// </summary>
public abstract class DuelTest : WorldTest
{
    protected const int Self = 1;

    private readonly SceneObject fighter;

    protected LuaManager Scripts { get; }
    protected LockstepManager Loop { get; }
    protected GameGlobalSettings Settings { get; }
    protected List<string> Calls { get; } = [];

    /// <summary>
    /// Adds <paramref name="blow"/> to the attack data of "Attack01", and <paramref name="states"/> to the states.
    /// </summary>
    protected DuelTest(string blow = "", string states = "")
    {
        ClientStart.Prepare(World);
        Scripts = LuaManager.Launch();
        // Tables, the skill cache and the random numbers are reached through static classes and
        // outlive a test, so without these resets the rows or random state of one test would leak
        // into the next.
        DataTable.ClearAll();
        SkillDataManager.ClearPlayerSkillCache();
        SimulationRandom.Reset();
        World.Assets.Add("Clip", new AnimationClip("Clip", 2f) { FrameRate = 20f });
        Settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        Settings.characterOptions.attackBoxCube = MakeBox("OBB");
        Settings.characterOptions.attackBoxSphere = MakeBox("Sphere");
        new SceneObject("Room").AddComponent<Room>();
        BaseRoom.SetSelfPlayerID(Self);
        Loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        fighter = Template.Read(World, FighterText(blow, states), "Fighter");
    }

    /// <summary>
    /// The stage is completed while the world still exists, so the base class goes last. The room
    /// and the own player's ID are static and would otherwise stay set for the next test.
    /// </summary>
    public override void Dispose()
    {
        Loop.OnStageCompleted();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    protected TableHandle Table(string expression) =>
        Scripts.DoString<TableHandle>("return " + expression, "test.lua")!;

    protected void Load(Action<TableHandle> load, string rows) => load(Table(rows));

    /// <summary>Adds a player, by default in a faction of its own. All but player 1 are robots.</summary>
    protected Player Add(int id, float x = 0f, float z = 0f, string data = "", int faction = 0)
    {
        SceneObject figure = fighter.Copy(new(x, 0f, z), Quaternion.Identity);
        figure.Name = $"Player{id}";
        Player player = figure.GetComponent<Player>()!;
        // The text in data stands last in the Lua table, so a key repeated there replaces the
        // default: "attack = 100" wins over attack = 10. When it is empty a trailing comma
        // remains, which Lua allows. A faction of 0 is turned into the player's ID.
        player.Initialize(
            Table(
                $"{{ playerID = {id}, faction = {(faction == 0 ? id : faction)}, maxHP = 100, maxSP = 50, attack = 10, moveSpeed = 30000, isRobot = {(id == Self ? "false" : "true")}, {data} }}"
            ),
            null
        );
        return player;
    }

    /// <summary>Starts the battle and runs its first step.</summary>
    protected void Begin()
    {
        KvPhysicsManager.instance.SortColliders();
        Loop.OnStageStart();
        Step();
    }

    /// <summary>
    /// One update covers 0.05 seconds, so a second takes 20 steps and something with speed 10 moves
    /// 0.5 per step.
    /// </summary>
    protected void Step(int times = 1)
    {
        for (int i = 0; i < times; i++)
            Loop.DoUpdate();
    }

    protected static void Hold(Player player, BattleKeyType key, BattleKeyState state = BattleKeyState.KeyDown) =>
        player.InputManager.OnBattleKeyLocal(key, state);

    protected static AttackInfo BlowOf(Player player) =>
        ((AttackStateEx)player.GetStateByName("Attack01")!).attackInfos[0];

    /// <summary>
    /// Empties the list as well, so that a second call returns only what has happened since the
    /// first.
    /// </summary>
    protected string TakeCalls()
    {
        string calls = string.Join(", ", Calls);
        Calls.Clear();
        return calls;
    }

    /// <summary>
    /// The collider gets a radius and a size, so the same text serves the sphere and the cube.
    /// </summary>
    private SceneObject MakeBox(string shape) =>
        Template.Read(
            World,
            $$"""
            { "components": {
                "KvTransform": {}, "CharacterAttackBox": {},
                "KvColliderProxy": { "isTrigger": true, "allColliderInfos": [{ "colType": "{{shape}}", "radius": 1, "size": [1, 1, 1] }] }
            } }
            """,
            shape
        );

    /// <summary>
    /// The blow follows a comma and has to be bare fields, while the states follow the last entry
    /// without one, so a text for them must begin with a comma.
    /// </summary>
    private static string FighterText(string blow, string states) =>
        $$"""
            {
              "components": {
                "ClipPlayer": { "states": [{ "name": "Move", "clip": "Clip" }] },
                "KvTransform": {}, "SCharacterController": {}, "KvCharacterMoveAgent": {},
                "KvColliderProxy": { "allColliderInfos": [{ "colType": "Capsule", "center": [0, 1, 0], "radius": 0.5, "height": 2 }] },
                "CharacterAttackController": {}, "Damage": {}, "StatusController": {}, "Player": {},
                "Vantrels": { "statesObject": "/States", "initialState": "/States:Idle" }
              },
              "children": [
                { "name": "Move", "components": { "AIAnimationState": { "name": "Move", "length": 2 } } },
                { "name": "States", "components": {
                    "SkillTrigger Keys": {},
                    "CharacterBaseState Idle": { "name": "Idle", "animationStates": ["/Move"], "triggers": ["/States:Keys"] },
                    "CharacterBaseState Run": { "name": "Run", "animationStates": ["/Move"], "triggers": ["/States:Keys"] },
                    "AttackStateEx Attack01": { "name": "Attack01", "animationStates": ["/Move"],
                        "attackInfos": [{ "startFrame": 3, "endFrame": 6, "boxSize": [4, 2, 3], {{blow}} }] },
                    "AttackStateEx RunAttack": { "name": "RunAttack", "animationStates": ["/Move"] },
                    "AttackStateEx Skill01": { "name": "Skill01", "animationStates": ["/Move"] },
                    "CharacterBaseState Injury": { "name": "Injury", "animationStates": ["/Move"] },
                    "CharacterBaseState Dead": { "name": "Dead", "animationStates": ["/Move"] }
                    {{states}}
                } }
              ]
            }
            """;
}
