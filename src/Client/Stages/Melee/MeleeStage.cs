using Engine;
using KvPackSystem;
using Lockstep;
using Lua;

/// <summary>Lets the player choose whom to fight: robots alone, or others as well, over a relay.</summary>
public class MeleeStage : Component
{
    private LuaManager scripts = null!;
    private RelayGuest? guest;
    private int battle;
    private int place;
    private bool isArriving;
    private IReadOnlyDictionary<int, string>? shownPeople;

    /// <summary>Fills the table "Melee" with the functions called below.</summary>
    public string script = "";

    /// <summary>The address of the relay.</summary>
    public string address = "";

    /// <summary>Shown until the fight begins.</summary>
    public SceneObject? choice;

    /// <summary>What the player needs in the fight, such as the controls. They have to be there before the player.</summary>
    public SceneObject? play;

    /// <summary>Shown over the fight while the others are out of reach: the player may wait or go.</summary>
    public SceneObject? lost;

    /// <summary>How it stands with the relay, on a board of its own.</summary>
    public Label? notice;

    /// <summary>All players, in one argument for the scripts.</summary>
    private object Players => GetComponent<MeleeRoom>()!.players;

    public void PlayAlone()
    {
        guest.OrNone()?.Destroy();
        guest = null;
        Show();
        scripts.CallFunction("Melee.beginAlone", Players);
    }

    /// <summary>Round after round without anybody's doing.</summary>
    public void LetRobotsPlay()
    {
        Show();
        scripts.CallFunction("Melee.beginWithoutPeople", Players);
    }

    /// <summary>Looks for the relay for as long as the player doesn't change his mind.</summary>
    public void PlayTogether()
    {
        if (guest != null)
            return;
        guest = SceneObject.AddComponent<RelayGuest>();
        guest.address = address;
        guest.game = "Melee";
        guest.places = GetComponent<MeleeRoom>()!.players.Length;
        object?[] self = scripts.CallFunction("Melee.introduce")!;
        guest.playerName = (string)self[0]!;
        guest.wantedPlaces = [.. ((TableHandle)self[1]!).GetArrayEnumerator<object>().Select(Convert.ToInt32)];
        guest.Entered += Enter;
    }

    /// <summary>Tells all who play together that somebody is here, and that the next round may begin.</summary>
    public void PlayAgain()
    {
        InputManager keys = RoomStatic.GetSelfPlayer()!.InputManager;
        keys.OnBattleKey(MeleeRoom.AgainKey, BattleKeyState.KeyDown);
        keys.OnBattleKey(MeleeRoom.AgainKey, BattleKeyState.KeyUp);
    }

    /// <summary>Back to where the player came from.</summary>
    public void Leave() => scripts.CallFunction("Melee.leave", this);

    /// <summary>Returns to the choice of how to play.</summary>
    public void Restart() => SceneObject.Scene.Restart();

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script);
    }

    protected override void OnFrame()
    {
        string news = guest?.Notice ?? (battle != 0 ? "MELEE_OVER" : "");
        notice?.Show(news, address);
        notice?.Transform.Parent!.SceneObject.SetActive(news != "");
        lost?.SetActive(battle != 0 && guest is not { IsConnected: true });
        if (guest is { IsConnected: true } && LockstepManager.Instance is { isStarted: true } loop)
            Meet(guest, loop);
    }

    /// <summary>
    /// Nothing that we do counts before we have caught up with the others. While they read how a round has ended, our sign
    /// would begin the next one.
    /// </summary>
    private void Meet(RelayGuest guest, LockstepManager loop)
    {
        MeleeRoom room = GetComponent<MeleeRoom>()!;
        if (isArriving && loop.state == LockstepManager.State.NormalPlay && !room.status.isBattleEnded)
        {
            isArriving = false;
            PlayAgain();
        }
        if (shownPeople == guest.People)
            return;
        shownPeople = guest.People;
        room.Introduce(shownPeople);
    }

    private void Enter()
    {
        if (battle != 0 && (battle, place) != (guest!.Battle, guest.PlayerID))
        {
            Log.Warning($"{address} knows nothing of the battle that we fought");
            guest.Destroy();
            guest = null;
            return;
        }
        guest!.TakeFrames();
        if (battle == 0)
        {
            Show();
            scripts.CallFunction("Melee.beginTogether", Players, guest.PlayerID);
        }
        else if (LockstepManager.Instance is { isStarted: true } loop)
            loop.OnStageStart();
        (battle, place, isArriving) = (guest.Battle, guest.PlayerID, true);
    }

    private void Show()
    {
        choice?.SetActive(false);
        play?.SetActive(true);
    }
}
