/*
 * Builds the stage for the room tests and takes it down again. The constructor prepares the
 * client, the loop, the "Wolf" template and its Lua data first, then copies the room from scene
 * data and lets InitRoom choose "Cave". Derived tests hand in their objects as JSON text and use
 * Find, Join and Run on the result. Step advances the room alone, while tests of pauses and
 * replays drive Loop themselves. Much of the state is static, so Dispose has to reset it.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>
/// A stage whose scripts are set by the test. Its configuration "Cave" contains the test's objects; "Wolf" is a
/// monster. A step is a frame.
/// </summary>
public abstract class RoomTest : ScriptTest
{
    protected Room Room { get; }
    protected LockstepManager Loop { get; }

    /// <param name="stage">Children of the configuration, as scene data.</param>
    /// <param name="room">Components of the room.</param>
    /// <param name="global">Further children of the room.</param>
    protected RoomTest(string stage, string room = "", string global = "")
    {
        ClientStart.Prepare(World);
        // The random numbers are shared by all tests; the reset makes each test start from the
        // same state.
        SimulationRandom.Reset();
        Loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        AddTemplate("Wolf", "\"Monster\": {}");
        Run(
            """
            MonsterDataManager.InitMonsterData { { monsterID = 1, prefab = 'Wolf', tag = 'wolf', bossValue = 10 } }
            MonsterDataManager.InitMonsterDataHP { { tag = 'wolf', level1 = 50, level2 = 80 } }
            """
        );
        // With $$ only double braces insert a value, and single ones are part of the JSON. An
        // empty stage, room or global leaves a comma before a closing bracket, so the reader has
        // to accept trailing commas.
        Room = Template
            .Read(
                World,
                $$"""
                { "components": { "Room": {}, {{room}} }, "children": [
                    { "name": "BattleConfigs", "children": [
                        { "name": "Cave", "children": [
                            { "name": "Born", "components": { "KvTransform": {}, "RoomPlayerPlacer": {} } },
                            {{stage}}
                        ] },
                        { "name": "Wood" }
                    ] },
                    {{global}}
                ] }
                """,
                "Stage"
            )
            .Copy()
            .GetComponent<Room>()!;
        Run("RoomStatic.InitRoom { battleConfig = 'Cave' }");
    }

    public override void Dispose()
    {
        Room.SceneObject.Destroy();
        // These members are static and would reach into the next test if they kept their values.
        LuaFunctionHelper.StrictlyMonitorNetRequest = null;
        LuaFunctionHelper.PreloadRoomData = null;
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
    }

    protected void AddTemplate(string name, string components) =>
        World.Assets.Add(name, Template.Read(World, $$"""{ "components": { {{components}} } }""", name));

    /// <summary>Begins the stage as scripts do when everything is loaded.</summary>
    protected void Begin() => Run("RoomStatic.FirstLoadBegin(nil) RoomStatic.Begin()");

    /// <summary>
    /// Calls the room directly, without Loop, so the frame of the lockstep doesn't advance. Zero
    /// times does nothing.
    /// </summary>
    protected void Step(int times = 1)
    {
        for (int i = 0; i < times; i++)
            Room.OnFixedUpdate();
    }

    /// <summary>
    /// Finds inactive objects as well. A wrong name throws here, while a missing component comes
    /// back as null despite the return type.
    /// </summary>
    protected T Find<T>(string name)
        where T : Component => Room.FindSceneObject(name, activeOnly: false)!.GetComponent<T>()!;

    protected Player Join(int playerID, int slotIndex = 0, int networkID = 0)
    {
        SceneObject figure = new($"Player{playerID}");
        figure.AddComponent<KvTransform>();
        figure.AddComponent<KvCharacterMoveAgent>();
        Player player = figure.AddComponent<Player>();
        // The IDs and the slot are set before AddCharacter, which places the player by its slot
        // and enters it among the characters. Set later, they would come too late for that.
        player.playerData.playerID = playerID;
        player.playerData.slotIndex = slotIndex;
        player.networkID = networkID;
        RoomStatic.AddCharacter(player);
        return player;
    }
}
