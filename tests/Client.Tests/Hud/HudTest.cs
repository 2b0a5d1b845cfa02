using Engine;
using KvPackSystem;

/// <summary>
/// The HUD from the packs over an empty scene, whose camera is 10 m from the origin. Player 1 is on this machine.
/// </summary>
public abstract class HudTest : ScriptTest
{
    protected HudTest()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        World.Screen.Resize(1280, 720);
        Eye = new SceneObject("Eye").AddComponent<Camera>();
        Eye.Transform.Position = new(0f, 0f, -10f);
        Eye.CullingMask = ~(1 << Layers.UI);
        Add("Ui/Camera");
        Hud = Add("BattleHud");
        Self = MakeOther(1);
        Room = QuietRoom.Make(Self);
    }

    protected Camera Eye { get; }
    protected SceneObject Hud { get; }
    protected Player Self { get; }
    protected QuietRoom Room { get; }

    /// <summary>A player who isn't in the battle yet.</summary>
    protected static Player MakeOther(int playerID)
    {
        Player player = MakePlayer(playerID);
        player.SceneObject.Name = $"Player {playerID}";
        player.networkID = playerID;
        return player;
    }

    protected SceneObject Add(string template) => World.Assets.Find<SceneObject>(template)!.Copy();

    /// <summary>Adds a fighter with the widgets above its head.</summary>
    protected T Join<T>(int networkID, T? known = null)
        where T : FightableCharacter, new()
    {
        T fighter = known ?? new SceneObject($"Fighter {networkID}").AddComponent<T>();
        fighter.networkID = networkID;
        (fighter.maxHP, fighter.curHP) = (100, 100);
        fighter.isFloatingCharInfoEnabled = true;
        Room.AddCharacter(fighter);
        fighter.InitUI();
        return fighter;
    }

    protected SceneObject[] Infos => [.. World.FindAll<CharacterHeadInfo>().Select(static info => info.SceneObject)];

    /// <summary>The texts that show now.</summary>
    protected string[] Texts =>
        [
            .. World
                .Ui.HudRoot!.GetComponentsInChildren<Label>()
                .Where(static label => label.Text != "")
                .Select(static label => label.Text),
        ];

    protected void Wait(float seconds)
    {
        for (int frame = 0; frame < seconds * 60f; frame++)
            World.Step();
    }
}
