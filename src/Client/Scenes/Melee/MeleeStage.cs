using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>Lets the player choose whom to fight: robots alone, or others as well, over a relay.</summary>
public class MeleeStage : Component
{
    private LuaManager scripts = null!;
    private RelayGuest? guest;
    private int battle;

    /// <summary>Fills the table "Melee" with the functions called below.</summary>
    public string script = "";

    /// <summary>Of the relay.</summary>
    public string address = "";

    /// <summary>Shown until the fight begins.</summary>
    public SceneObject? choice;

    /// <summary>What the player needs in the fight, such as the controls. They have to be there before the player.</summary>
    public SceneObject? play;

    /// <summary>How it stands with the relay.</summary>
    public Label? notice;

    public void PlayAlone()
    {
        guest.OrNone()?.Destroy();
        guest = null;
        Begin(people: 1, self: 1);
    }

    /// <summary>Looks for the relay for as long as the player doesn't change his mind.</summary>
    public void PlayTogether()
    {
        if (guest != null)
            return;
        guest = SceneObject.AddComponent<RelayGuest>();
        guest.address = address;
        guest.Entered += Enter;
    }

    /// <summary>Tells all who play together that the next round may begin.</summary>
    public void PlayAgain()
    {
        InputManager keys = RoomStatic.GetSelfPlayer()!.InputManager;
        keys.OnBattleKey(MeleeRoom.AgainKey, BattleKeyState.KeyDown);
        keys.OnBattleKey(MeleeRoom.AgainKey, BattleKeyState.KeyUp);
    }

    /// <summary>Back to where the player came from.</summary>
    public void Leave() => scripts.CallFunction("Melee.leave", this);

    /// <summary>Back to the choice.</summary>
    public void Restart() => SceneObject.Scene.Restart();

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script);
    }

    protected override void OnFrame() =>
        notice?.Text = guest switch
        {
            null or { IsConnected: true } => "",
            { Problem: "" } => $"Looking for {address} ...",
            _ => $"{guest.Problem}. The command in tools/Relay starts one.",
        };

    private void Enter()
    {
        if (battle != 0 && battle != guest!.Battle)
        {
            Restart(); // The relay knows nothing of what we played.
            return;
        }
        guest!.TakeFrames();
        if (battle == 0)
            Begin(guest.PlayerCount, guest.PlayerID);
        else if (LockstepManager.Instance is { isStarted: true } loop)
            loop.OnStageStart();
        battle = guest.Battle;
    }

    private void Begin(int people, int self)
    {
        choice?.SetActive(false);
        play?.SetActive(true);
        scripts.CallFunction("Melee.begin", GetComponent<MeleeRoom>()!.players, people, self);
    }
}
