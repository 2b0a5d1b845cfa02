/*
 * Sets up a LockstepManager in a world of its own and plays the part of its room, so that derived
 * tests can drive the loop and look at its steps. The loop reaches the test through the static
 * LockstepManager.Room and calls OnRoomStep, which writes to Trace unless a test overrides it.
 * Tests give input with Press and Release and move the loop with Tick. Room and RoomStatic are
 * static, so Dispose has to put them back for the next test.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Runs the lockstep loop with a small battle that records its steps.</summary>
public abstract class LoopTest : WorldTest, ISimulatedRoom
{
    protected const int Self = 1;

    protected LockstepManager Loop { get; }
    /// <summary>
    /// The room reports the size of this dictionary as its player count, so a test gets a second
    /// player by adding an entry.
    /// </summary>
    protected Dictionary<int, InputManager> Players { get; } = new() { [Self] = new() };
    protected InputManager Inputs => Players[Self];
    protected List<string> Trace { get; } = [];

    protected LoopTest()
        : base(
            new World { Paths = GamePaths.Usual with { Personal = Directory.CreateTempSubdirectory("loop").FullName } }
        )
    {
        SimulationRandom.Reset();
        Loop = new SceneObject("Loop").AddComponent<LockstepManager>();
        Loop.replayFile = Path.Combine(World.Paths.Personal, "replay.txt");
        LockstepManager.Room = this;
    }

    public List<GameplayObject> Fighters { get; } = [];
    public List<GameplayObject> Foods { get; } = [];

    IReadOnlyList<GameplayObject> ISimulatedRoom.Fighters => Fighters;
    IReadOnlyList<GameplayObject> ISimulatedRoom.Foods => Foods;
    int ISimulatedRoom.SelfPlayerID => Self;

    int ISimulatedRoom.GetRealPlayerCount() => Players.Count;

    /// <summary>
    /// An unknown player yields null, not an exception.
    /// </summary>
    InputManager? ISimulatedRoom.GetInputManager(int playerID) => Players.GetValueOrDefault(playerID);

    void ISimulatedRoom.OnFixedUpdate() => OnRoomStep();

    protected virtual void OnRoomStep() => Trace.Add("room");

    public override void Dispose()
    {
        base.Dispose();
        LockstepManager.Room = null;
        RoomStatic.mframeCount = 0;
        // Only the path is still read from the disposed world. The folder goes last, after the
        // world that uses it.
        Directory.Delete(World.Paths.Personal, recursive: true);
    }

    protected void Press(BattleKeyType key) => Loop.AddInput(key, BattleKeyState.KeyDown, LVector3.zero);

    protected void Release(BattleKeyType key) => Loop.AddInput(key, BattleKeyState.KeyUp, LVector3.zero);

    /// <summary>
    /// Calls the loop directly, so no world time passes. Tests that depend on time need World.Step
    /// as well.
    /// </summary>
    protected void Tick(int times)
    {
        for (int i = 0; i < times; i++)
            Loop.DoUpdate();
    }

    /// <summary>Calls <see cref="Act"/> in each step.</summary>
    protected class Actor : GameplayObject
    {
        public Action? Act { get; set; }

        public override void OnFixedUpdate() => Act?.Invoke();

        public static Actor Make(string name, Action act)
        {
            Actor actor = new SceneObject(name).AddComponent<Actor>();
            actor.Act = act;
            return actor;
        }
    }
}
