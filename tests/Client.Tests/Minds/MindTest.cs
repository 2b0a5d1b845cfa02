/*
 * Sets up what tests of character behaviour share: a room, a lockstep loop, a navmesh, a ground
 * and figures built from one JSON template. A derived constructor hands over its extra states,
 * calls Add for its characters and then Begin; from there Step and StepUntil move the battle on
 * frame by frame. Part of the setup is static, such as the own player ID, the navmesh and the
 * listeners of Messenger, so Dispose clears it before the next test.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;
using Lockstep.PathFinding;

/// <summary>
/// A battle on a large navmesh without obstacles. A step is a frame of every animation: "Move" lasts 2 s, "Walk",
/// "Back", "Left" and "Right" loop. Player 1 is on this machine.
/// </summary>
public abstract class MindTest : ScriptTest
{
    /// <summary>
    /// The generator goes from seed to seed * Factor + Addend in 64 wrapping bits. Both numbers
    /// must match those of SimulationRandom, or RigDraw prepares a different draw.
    /// </summary>
    private const ulong Factor = 214013;
    private const ulong Addend = 2531011;

    private readonly string states;
    private readonly KvColliderProxy ground;

    protected const int Self = 1;

    protected Room Room { get; }
    protected LockstepManager Loop { get; }
    protected List<string> Calls { get; } = [];

    /// <param name="states">States and triggers that all figures have beside "Idle" and "Dead".</param>
    protected MindTest(string states)
    {
        this.states = states;
        ClientStart.Prepare(World);
        // Starts each test from the same random sequence, so that results can be repeated.
        SimulationRandom.Reset();
        // At 20 frames per second both clips have 40 frames, and the step counts expected by the
        // tests build on that.
        World.Assets.Add("Clip", new AnimationClip("Clip", 2f) { FrameRate = 20f });
        World.Assets.Add("Loop", new AnimationClip("Loop", 2f) { FrameRate = 20f, WrapMode = WrapMode.Loop });
        Room = new SceneObject("Room").AddComponent<Room>();
        BaseRoom.SetSelfPlayerID(Self);
        Loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        NavMeshManager.DoInit(
            """
            {
              "pathVertices": [{ "x": -500000, "z": -500000 }, { "x": -500000, "z": 500000 }, { "x": 500000, "z": 500000 }, { "x": 500000, "z": -500000 }],
              "pathTriangles": [0, 1, 2, 0, 2, 3]
            }
            """
        );
        ground = new SceneObject("Ground") { Layer = GameLayer.ID.Ground }.AddComponent<KvColliderProxy>();
        ground.IsStatic = true;
        ground.allColliderInfos =
        [
            new()
            {
                // Centred one below zero and 2 high, the box has its top at y = 0, where the
                // capsules of the figures have their feet.
                colType = EColType.AABB,
                center = LVector3.down,
                size = new(40, 2, 40),
            },
        ];
        KvPhysicsManager.instance.AddCollider(ground);
    }

    public override void Dispose()
    {
        // The stage is ended while the room and the navmesh are still there.
        Loop.OnStageCompleted();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        NavMeshManager.Unload();
        Messenger.Cleanup();
        base.Dispose();
    }

    /// <summary>Adds a character that looks along z. By default players are in faction 1, all others in 100.</summary>
    protected T Add<T>(int id, float x = 0f, float z = 0f, int? faction = null)
        where T : FightableCharacter
    {
        SceneObject figure = Template.Read(World, FigureText(typeof(T).Name), "Figure").Copy(new(x, 0f, z), default);
        figure.Name = $"Figure{id}";
        T fighter = figure.GetComponent<T>()!;
        fighter.transform3D.rotation = LQuaternion.identity;
        int side = faction ?? (fighter is Player ? 1 : 100);
        // A player gets its numbers through Initialize and is done here. Any other fighter is
        // filled in field by field, then added to the room and given its controller by hand.
        if (fighter is Player player)
        {
            player.Initialize(
                Table(
                    $"{{ playerID = {id}, faction = {side}, maxHP = 100, maxSP = 50, moveSpeed = 30000, level = 5 }}"
                ),
                null
            );
            return fighter;
        }
        (fighter.networkID, fighter.faction, fighter.maxHP, fighter.curHP) = (id, side, 100, 100);
        RoomStatic.AddCharacter(fighter);
        fighter.InitController();
        return fighter;
    }

    /// <summary>
    /// Takes only the layer away. The collider stays registered, but a search for the ground layer
    /// no longer finds it.
    /// </summary>
    protected void RemoveGround() => ground.SceneObject.Layer = 0;

    /// <summary>
    /// Call it after adding the figures that belong to the start, as the colliders are sorted here
    /// once; Add does not sort them again.
    /// </summary>
    protected void Begin()
    {
        KvPhysicsManager.instance.SortColliders();
        Loop.OnStageStart();
        Step();
    }

    protected void Step(int times = 1)
    {
        for (int i = 0; i < times; i++)
            Loop.DoUpdate();
    }

    /// <summary>Steps until a condition holds, and returns the number of steps.</summary>
    protected int StepUntil(Func<bool> holds, int most = 400)
    {
        // The condition is tested before each step, so one that already holds gives 0. A condition
        // that never comes true fails the test once the count passes the limit, instead of looping
        // for ever.
        int steps = 0;
        for (; !holds(); steps++)
        {
            Assert.InRange(steps, 0, most);
            Step();
        }
        return steps;
    }

    /// <summary>Sets the seed so that the next draw gives this number, before it is scaled to its range.</summary>
    protected static void RigDraw(int number)
    {
        // Finds the inverse of Factor modulo 2^64 by Newton's method. An odd number is its own
        // inverse in the lowest 3 bits, and each round doubles the correct bits: 6, 12, 24, 48,
        // 96. Five rounds therefore cover all 64.
        ulong inverse = Factor;
        for (int i = 0; i < 5; i++)
            inverse *= 2 - Factor * inverse;
        // Solves seed * Factor + Addend = number << 16 for the seed. For 3 the next state is
        // 196608, and shifted down by 16 bits it gives 3 again. The subtraction may wrap below
        // zero, which the modular arithmetic allows.
        SimulationRandom.Seed = (((ulong)number << 16) - Addend) * inverse;
    }

    /// <summary>
    /// Measures between the positions of the simulation, not those of the scene objects.
    /// </summary>
    protected static float Distance(FightableCharacter one, FightableCharacter other) =>
        (one.transform3D.position - other.transform3D.position).magnitude.ToFloat();

    /// <summary>
    /// Empties the list as well, so the next call reports only what came after this one.
    /// </summary>
    protected string TakeCalls()
    {
        string calls = string.Join(", ", Calls);
        Calls.Clear();
        return calls;
    }

    /// <summary>
    /// With two dollar signs only double braces insert a value, and the single ones belong to the
    /// JSON. The name of the type becomes a component, so Add works only for classes that the
    /// template knows by that name. Paths such as "/Move" in the states point to the children
    /// listed here.
    /// </summary>
    private string FigureText(string type) =>
        $$"""
            {
              "components": {
                "ClipPlayer": { "states": [{ "name": "Move", "clip": "Clip" }, { "name": "Walk", "clip": "Loop" }, { "name": "Back", "clip": "Loop" }, { "name": "Left", "clip": "Loop" }, { "name": "Right", "clip": "Loop" }] },
                "KvTransform": {}, "SCharacterController": {}, "KvMoveAgentAI": {}, "StatusController": {}, "CharacterAttackController": {},
                "KvColliderProxy": { "allColliderInfos": [{ "colType": "Capsule", "center": [0, 1, 0], "radius": 0.2, "height": 2 }] },
                "{{type}}": {}, "Vantrels": { "statesObject": "/States", "initialState": "/States:Idle" }
              },
              "children": [
                { "name": "Move", "components": { "AIAnimationState": { "name": "Move", "length": 2, "defaultTransitionTime": 0 } } },
                { "name": "Walk", "components": { "AIAnimationState": { "name": "Walk", "length": 2 } } },
                { "name": "Back", "components": { "AIAnimationState": { "name": "Back", "length": 2 } } },
                { "name": "Left", "components": { "AIAnimationState": { "name": "Left", "length": 2 } } },
                { "name": "Right", "components": { "AIAnimationState": { "name": "Right", "length": 2 } } },
                { "name": "States", "components": {
                    "PlaceholderState Idle": { "name": "Idle" },
                    "DeadStateEx Dead": { "name": "Dead", "animationStates": ["/Move"] },
                    {{states}}
                } }
              ]
            }
            """;
}
