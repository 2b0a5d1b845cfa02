using Engine;
using KvPackSystem;

/// <summary>Begins a stage with its scripts, which replace the server, and reports its result to them.</summary>
public class ScriptedStage : Component
{
    /// <summary>How long a dead player waits before being revived, in units of the simulation's clock.</summary>
    private const long TimeToRest = 40000;

    /// <summary>The script function that changes scenes. Missing if the game started in this stage.</summary>
    private const string EnterPlace = "package.loaded.Places.enter";

    /// <summary>The script function that returns the name of the stage after a given one.</summary>
    private const string NextStage = "package.loaded.Server.nextStage";

    private const string Map = "WorldMap";

    private LuaManager scripts = null!;
    private bool isDecided;

    /// <summary>
    /// The script that defines the stage's functions "begin", "complete" and "fail". One of the last two is called, as
    /// soon as the result is certain.
    /// </summary>
    public string script = "";

    /// <summary>The name of the stage's table in the scripts.</summary>
    public string stage = "";

    /// <summary>The stage's own panel, passed to the script's "begin". Only some scripts use it.</summary>
    public SceneObject? panel;

    /// <summary>The player's lives. Losing the last one ends the stage.</summary>
    public int lives = 3;

    /// <summary>Restarts the stage in a new copy of its scene.</summary>
    public void PlayAgain() => Enter(SceneObject.Scene.Name);

    public void PlayNext()
    {
        if (scripts.CallFunction(NextStage, stage) is [string next])
            Enter(next);
    }

    public void Leave() => Enter(Map);

    protected override void OnCreated()
    {
        this.Listen(MessengerEvents.ON_STAGE_COMPLETE, OnStageComplete);
        this.Listen(MessengerEvents.ON_STAGE_FAIL, OnStageFail);
        this.Listen<RoomWinCamera>(MessengerEvents.ON_PLAY_WIN_CAMERA, _ => RaiseWinner());
        this.Listen<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script, stage, "begin", "complete", "fail");
        scripts.CallFunction($"{stage}.begin", panel);
    }

    private void Enter(string scene)
    {
        if (scripts.CallFunction(EnterPlace, scene) == null)
            SceneObject.Scene.ReplaceWith(scene);
    }

    private void OnStageComplete() => Decide("complete");

    private void OnStageFail() => Decide("fail");

    /// <summary>
    /// Only the first result counts, although the scripts may show it later: a player who loses the last life while the
    /// boss is falling has won.
    /// </summary>
    private void Decide(string result)
    {
        if (isDecided)
            return;
        isDecided = true;
        scripts.CallFunction($"{stage}.{result}");
    }

    /// <summary>For the victory pose.</summary>
    private static void RaiseWinner()
    {
        if (RoomStatic.GetSelfPlayer() is { isDead: true } fallen)
            fallen.BeginLife();
    }

    /// <summary>
    /// Revives the player later, or ends the stage after the last life. Robots stay dead, and so does a player who falls
    /// after the result.
    /// </summary>
    private void OnPlayerDead(Player player)
    {
        if (!player.isSelf || isDecided)
            return;
        if (--lives <= 0)
        {
            RoomStatic.Fail();
            return;
        }
        Messenger.Broadcast(MessengerEvents.ON_LIFE_LOST, lives);
        TimeInfoManager.StartLTimer(TimeToRest, 0, () => BaseRoom.current?.RelivePlayer(player.playerID));
    }
}
