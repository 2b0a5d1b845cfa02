using Engine;
using KvPackSystem;
using Lockstep;
using Lua;

/// <summary>Lets the player choose between a fight with robots only, and one with others over a relay.</summary>
public class MeleeStage : Component
{
    /// <summary>Within so many seconds, a key certainly arrives at the relay.</summary>
    private const int KeyTravel = 2;

    private LuaManager scripts = null!;
    private RelayGuest? guest;
    private int battle;
    private int place;
    private bool isArriving;
    private bool isOpening;

    /// <summary>
    /// A script failed while the shared fight was being set up, so its state may differ from the other clients'.
    /// </summary>
    private bool hasFailed;
    private (IReadOnlyDictionary<int, string>? People, bool IsOver) shown;

    /// <summary>The script that defines the table "Melee", whose functions this class calls.</summary>
    public string script = "";

    /// <summary>The address of the relay.</summary>
    public string address = "";

    /// <summary>Shown until the fight begins.</summary>
    public SceneObject? choice;

    /// <summary>Objects such as the controls, which have to be active before the player is set up.</summary>
    public SceneObject? play;

    /// <summary>Shown during the fight while the relay isn't connected: the player may wait or leave.</summary>
    public SceneObject? lost;

    /// <summary>The state of the connection. Its parent is hidden when there is none to report.</summary>
    public Label? notice;

    /// <summary>Typed as one object, so that scripts get all players in a single argument.</summary>
    private object Players => GetComponent<MeleeRoom>()!.players;

    public void PlayAlone()
    {
        guest.OrNone()?.Destroy();
        guest = null;
        Show();
        scripts.CallFunction("Melee.beginAlone", Players);
    }

    /// <summary>Starts a fight of robots only, which goes on round after round.</summary>
    public void LetRobotsPlay()
    {
        Show();
        scripts.CallFunction("Melee.beginWithoutPeople", Players);
    }

    /// <summary>Looks for the relay until the player chooses otherwise.</summary>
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

    /// <summary>Presses the key that shows that a person is here, and starts the next round after the end.</summary>
    public void PlayAgain() => RoomStatic.GetSelfPlayer()!.InputManager.TapBattleKey(MeleeRoom.AgainKey);

    /// <summary>Returns to the place that the player came from.</summary>
    public void Leave() => scripts.CallFunction("Melee.leave", this);

    /// <summary>Returns to the choice of how to play.</summary>
    public void Restart() => SceneObject.Scene.Restart();

    protected override void OnStart()
    {
        SonantBankLoader.LoadBanks();
        scripts = LuaManager.Launch();
        scripts.DoFile(script);
    }

    protected override void OnDestroyed() => Log.WrittenOnMainThread -= NoteFailure;

    protected override void OnFrame()
    {
        if (isOpening && (hasFailed || LockstepManager.Instance is { isStarted: true }))
            EndOpening();
        string news = hasFailed ? "MELEE_FAILED" : guest?.Notice ?? (battle != 0 ? "MELEE_OVER" : "");
        notice?.Show(news, address);
        notice?.Transform.Parent!.SceneObject.SetActive(news != "");
        lost?.SetActive(battle != 0 && guest is not { IsConnected: true });
        if (guest is { IsConnected: true } && LockstepManager.Instance is { isStarted: true })
            Meet(guest);
    }

    /// <summary>
    /// Presses the key only after catching up with the others, since inputs don't count before. From shortly before a
    /// round's end to the next one it waits, since the key would start that while the others read the results.
    /// </summary>
    private void Meet(RelayGuest guest)
    {
        MeleeRoom room = GetComponent<MeleeRoom>()!;
        if (isArriving && !LockstepManager.IsCatchingUp && !room.status.isBattleEnded && room.SecondsLeft > KeyTravel)
        {
            isArriving = false;
            PlayAgain();
        }
        Introduce(room, guest.People);
    }

    /// <summary>
    /// The results keep the names of those who fought, whoever comes or goes until the next round. Only a newcomer's own
    /// name has to go from them, since somebody else had his place.
    /// </summary>
    private void Introduce(MeleeRoom room, IReadOnlyDictionary<int, string> people)
    {
        bool isOver = room.status.isBattleEnded;
        if (!isOver && !LockstepManager.IsCatchingUp)
            room.IsNewcomer = false;
        bool areKnown = isOver ? shown.IsOver || !room.IsNewcomer : shown == (people, false);
        if (areKnown || people.Count == 0)
            return;
        shown = (people, isOver);
        room.Introduce(people);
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
            GetComponent<MeleeRoom>()!.IsNewcomer = !guest.HasReturned;
            Show();
            Open(guest.PlayerID);
        }
        else if (LockstepManager.Instance is { isStarted: true } loop)
            loop.OnStageStart();
        (battle, place, isArriving) = (guest.Battle, guest.PlayerID, true);
    }

    /// <summary>
    /// Opens the shared fight. Many errors in its scripts are only logged, so the log is watched for them.
    /// </summary>
    private void Open(int self)
    {
        isOpening = true;
        Log.WrittenOnMainThread += NoteFailure;
        Guard.Run(
            this,
            self,
            static (stage, self) => stage.scripts.CallFunction("Melee.beginTogether", stage.Players, self)
        );
    }

    private void NoteFailure(LogEntry entry) =>
        hasFailed |= entry is { Level: LogLevel.Error, Exception: LuaException } && !LockstepManager.IsInStep;

    private void EndOpening()
    {
        isOpening = false;
        Log.WrittenOnMainThread -= NoteFailure;
        if (!hasFailed)
            return;
        Log.Warning($"We stay out of the fight at {address}, which didn't open as it should");
        guest.OrNone()?.Destroy();
        guest = null;
    }

    private void Show()
    {
        choice?.SetActive(false);
        play?.SetActive(true);
    }
}
