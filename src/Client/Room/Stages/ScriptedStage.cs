using Engine;
using KvPackSystem;

/// <summary>Begins a stage with its scripts, which stand for the server, and tells them how it goes.</summary>
public class ScriptedStage : Component
{
    /// <summary>How long the player lies after a fall, in units of the simulation's clock.</summary>
    private const long TimeToRest = 40000;

    /// <summary>The game's own way from scene to scene. There is none when it began with this stage.</summary>
    private const string EnterPlace = "package.loaded.Places.enter";

    /// <summary>Gets a stage, and knows the one that opens after it.</summary>
    private const string NextStage = "package.loaded.Server.nextStage";

    private const string Map = "WorldMap";

    private LuaManager scripts = null!;

    /// <summary>Fills a table with the functions "begin", "complete" and "fail".</summary>
    public string script = "";

    /// <summary>The name of the stage's table among the scripts.</summary>
    public string stage = "";

    /// <summary>What the stage shows its player; only some scripts want to know it.</summary>
    public SceneObject? panel;

    /// <summary>How often the player may fall: the last time ends the stage.</summary>
    public int lives = 3;

    /// <summary>Begins the stage anew, in a fresh copy of its scene.</summary>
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
        this.Listen<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script);
        scripts.CallFunction(stage + ".begin", panel);
    }

    private void Enter(string scene)
    {
        if (scripts.CallFunction(EnterPlace, scene) == null)
            SceneObject.Scene.ReplaceWith(scene);
    }

    // The first end counts: whoever falls for the last time to a boss that is dying has lost.

    private void OnStageComplete()
    {
        if (RoomStatic.status.isBattleEnded)
            return;
        if (RoomStatic.GetSelfPlayer() is { isDead: true } fallen)
            fallen.BeginLife(); // To cheer.
        scripts.CallFunction(stage + ".complete");
    }

    private void OnStageFail()
    {
        if (!RoomStatic.status.isBattleEnded)
            scripts.CallFunction(stage + ".fail");
    }

    /// <summary>Falling costs time, and in the end the stage. Robots fall for good.</summary>
    private void OnPlayerDead(Player player)
    {
        if (!player.isSelf)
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
