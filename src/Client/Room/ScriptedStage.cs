using Engine;
using KvPackSystem;

/// <summary>Begins a stage with its scripts, which stand for the server, and tells them how it goes.</summary>
public class ScriptedStage : Component
{
    /// <summary>In units of the simulation's clock.</summary>
    private const long TimeToRest = 40000;

    /// <summary>The game's own way from scene to scene. There is none when it began with this stage.</summary>
    private const string EnterPlace = "package.loaded.Places.enter";

    private LuaManager scripts = null!;

    /// <summary>Fills a table with the functions "begin" and "complete".</summary>
    public string script = "";

    /// <summary>The table's name.</summary>
    public string stage = "";
    public Player? hero;

    /// <summary>What the stage shows its player; only some scripts want to know it.</summary>
    public SceneObject? panel;

    /// <summary>The scene of the stage that comes after this one.</summary>
    public string nextScene = "";

    /// <summary>Begins the stage anew, in a fresh copy of its scene.</summary>
    public void PlayAgain() => Enter(SceneObject.Scene.Name);

    public void PlayNext() => Enter(nextScene);

    protected override void OnCreated()
    {
        LoadTexts();
        this.Listen(MessengerEvents.ON_STAGE_COMPLETE, OnStageComplete);
        this.Listen<Player>(MessengerEvents.ON_PLAYER_DEAD, OnPlayerDead);
    }

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script);
        scripts.CallFunction(stage + ".begin", hero, panel);
    }

    private void Enter(string scene)
    {
        if (scripts.CallFunction(EnterPlace, scene) != null)
            return;
        World world = World;
        Scene left = SceneObject.Scene;
        // The click that asks for it comes from the scene that goes.
        world.Posted.Post(() =>
        {
            world.Unload(left);
            world.LoadScene(scene);
        });
    }

    /// <summary>They are there already, unless the game began with this scene.</summary>
    private void LoadTexts()
    {
        if (World.Localization.IsLoaded)
            return;
        ConfigLoader config = AppFacade.Instance.AddManager<ConfigLoader>(Tarvex.ManagerName.Config);
        config.LoadLocalization(config.LoadTxtFile($"locales.{GameConfig.language}.uitext"));
    }

    private void OnStageComplete() => scripts.CallFunction(stage + ".complete");

    /// <summary>Falling costs time, no more.</summary>
    private static void OnPlayerDead(Player player) =>
        TimeInfoManager.StartLTimer(TimeToRest, 0, () => BaseRoom.current?.RelivePlayer(player.playerID));
}
