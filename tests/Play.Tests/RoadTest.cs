/*
 * Starts the game at its first scene, waits for the login, and gives derived tests the player's
 * actions. These let the world run on a little, so that the next action meets a settled screen.
 */
using Engine;
using KvPackSystem;

/// <summary>The game as a player starts it.</summary>
public abstract class RoadTest : StageTest
{
    protected RoadTest()
        : base(ClientStart.FirstScene)
    {
        WaitFor("Login/LoginPanel/Sign");
        Log.Filter = LogLevel.Info; // The launcher of an optimised build logs errors only.
    }

    public override void Dispose()
    {
        base.Dispose();
        GameConfig.language = "zh-CN";
        ProtoManager.InitOrignalProtos([], [], []);
    }

    /// <summary>
    /// Being active isn't enough to be touched while a window still opens, hence the extra half
    /// second.
    /// </summary>
    protected void WaitFor(string name)
    {
        WaitUntil(() => World.Find(name) is { ActiveInHierarchy: true });
        World.Run(seconds: 0.5f);
    }

    protected void Click(string button, int layer = Layers.UI)
    {
        World.Click(World.Ui.FindUiCamera(layer)!.Camera!, World.Find(button)!.Transform.Position);
        World.Run(seconds: 0.1f);
    }

    protected string Text(string label) => World.Find(label)!.GetComponent<Label>()!.PlainText;

    /// <summary>
    /// The wait holds at once if a scene of this name is already open; only the 0.6 s then cover
    /// the change.
    /// </summary>
    protected void Enter(string place)
    {
        LuaManager.Instance!.DoString($"require('Places').enter('{place}')", "test.lua");
        WaitUntil(() => World.Scenes.Any(scene => scene.Name == place));
        World.Run(seconds: 0.6f);
    }

    /// <summary>Counts the player as taught, so that a stage begins with the fight.</summary>
    protected static void SkipLesson() =>
        LuaManager.Instance!.DoString("require('Server').see('FirstSteps')", "test.lua");

    /// <summary>
    /// Returns before the next place is there, so callers wait for it themselves.
    /// </summary>
    protected void Leave()
    {
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Click("LeavePlace(Clone)/Window/Leave");
    }

    /// <summary>
    /// Compares joined text, so that a failure shows the entries.
    /// </summary>
    protected void AssertQuiet() =>
        Assert.Equal("", string.Join('\n', Logged.Where(static entry => entry.Level != LogLevel.Info)));
}
