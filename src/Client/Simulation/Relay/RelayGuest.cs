using Engine;
using Korlink;
using Lockstep;

/// <summary>Finds a place in a relay's battle, and back to it when the connection breaks.</summary>
public sealed class RelayGuest : Component, IQuitListener
{
    /// <summary>How many players fit into one battle.</summary>
    public const int MaxPlayers = 10;

    private const string EnterRoute = "replicator.replicationHandler.enterBattle";
    private const string PeopleRoute = "onPeopleChange";
    private const int Welcome = 200;
    private const int OtherGame = 409;
    private const int OtherContent = 412;
    private const string Search = "MELEE_SEARCH";
    private const float Pause = 1f;
    private const int MaxPauses = 10;

    // Some frames wait for the next ticks, so that a late one stops nobody.
    private const int Buffer = 1;

    private KorlinkClientManager net = null!;
    private KorlinkClient? client;
    private float pauseLeft;
    private int pausesLeft;
    private RelayPlace place = null!;
    private string notice = Search;

    /// <summary>Why the relay had no place for us the last time.</summary>
    private string refusal = "";
    private bool asksAgain;

    /// <summary>Where the relay is, such as "127.0.0.1:3010".</summary>
    public string address = "";

    /// <summary>What is played. A relay lets nobody in who wants another game.</summary>
    public string game = "";

    /// <summary>The name under which the other players see this one.</summary>
    public string playerName = "";

    /// <summary>How many places the game has; 0 leaves it to the relay.</summary>
    public int places;

    /// <summary>The places that the player would take; none for any.</summary>
    public int[] wantedPlaces = [];

    /// <summary>There is a place for us; frames come from now on.</summary>
    public event Action? Entered;

    public int PlayerID { get; private set; }
    public int PlayerCount { get; private set; }

    /// <summary>The number that the relay gave to its battle. With another number another battle has begun.</summary>
    public int Battle { get; private set; }

    /// <summary>Who plays at the moment, by place. Each change brings another list.</summary>
    public IReadOnlyDictionary<int, string> People { get; private set; } = new Dictionary<int, string>();

    public bool IsConnected => client != null && client == net.replicatorClient;

    /// <summary>The key of the text that tells the player why he waits; it takes the address. Empty while he plays.</summary>
    public string Notice => IsConnected ? "" : notice;

    /// <summary>The next start of a stage joins the relay's battle, wherever that is.</summary>
    public void TakeFrames()
    {
        LockstepManager loop = LockstepManager.Instance!;
        loop.UnregisterFrameReceiver();
        loop.RegisterFrameReceiver();
        // Whoever comes has missed something, if only a moment.
        RoomStatic.reConnectRoom = true;
        RoomStatic.mframeCount = Buffer;
        RoomStatic.connectReplicationRoomForDebug = PlayerCount == 1;
    }

    /// <summary>Whoever closes the window may come back with another one.</summary>
    void IQuitListener.OnQuit() => place.LetGo();

    protected override void OnCreated() => place = new(World.Preferences);

    protected override void OnStart() =>
        net = KorlinkClientManager.Instance ?? SceneObject.AddComponent<KorlinkClientManager>();

    protected override void OnFrame()
    {
        pauseLeft -= World.Clock.RealDelta;
        if (pauseLeft > 0f)
            return;
        pauseLeft = Pause;
        if (client == null)
            Connect();
        else if (IsConnected)
            LockstepManager.Instance?.SendHeart();
        else if (asksAgain)
            Enter();
        else if (client.IsSocketConnected && --pausesLeft < 0)
            client.disconnect();
    }

    /// <summary>Who plays alone afterwards needs no relay.</summary>
    protected override void OnDestroyed()
    {
        RoomStatic.reConnectRoom = RoomStatic.connectReplicationRoomForDebug = false;
        client?.disconnect();
        place.GiveUp();
    }

    private void Connect()
    {
        (pausesLeft, asksAgain) = (MaxPauses, false);
        client = net.NewClient(address, NetworkProtocol.Tcp, Greet);
    }

    private void Greet(int code)
    {
        if (code != 200)
        {
            client?.disconnect();
            client = null;
            notice = GamePaths.IsPublished ? "MELEE_NO_RELAY" : "MELEE_NOBODY";
            return;
        }
        client!.on(KorlinkClient.EVENT_DISCONNECT, 1, (_, _) => client = null);
        net.InitProtos(client, dict: false); // A relay knows nothing of the game's routes.
        net.RegisterNetEventRaw(client, PeopleRoute, TakePeople);
        net.Connect(client, _ => Enter());
    }

    private void Enter()
    {
        if (client == null)
            return;
        (pausesLeft, asksAgain) = (MaxPauses, false);
        var wish = new JsonObject
        {
            ["clientGuid"] = place.FindSecret(address, playerName, wantedPlaces),
            ["game"] = game,
            ["content"] = SharedContent.MakeDigest(World.Assets),
            ["name"] = playerName,
            ["playerCount"] = places,
            ["places"] = new JsonArray(wantedPlaces.Cast<object?>()),
        };
        net.RequestRaw(client, EnterRoute, wish, TakePlace);
    }

    private void TakePlace(object? answer, int milliseconds)
    {
        var offer = (JsonObject)answer!;
        switch (offer.GetInt("code"))
        {
            case Welcome:
                TakePlace(offer);
                break;
            case OtherGame:
                Wait("MELEE_OTHER_GAME", $"{address} has another game");
                break;
            case OtherContent:
                Wait(
                    "MELEE_OTHER_CONTENT",
                    $"The players at {address} have another version of the game's content: we couldn't see the same battle"
                );
                break;
            default:
                Wait(
                    wantedPlaces.Length == 0 ? "KICK_FULL" : "MELEE_FULL",
                    $"All places at {address} that suit us are taken"
                );
                break;
        }
    }

    private void TakePlace(JsonObject offer)
    {
        (int battle, int playerID) = (offer.GetInt("battle"), offer.GetInt("playerID"));
        int playerCount = offer.GetInt("playerCount");
        if (battle == 0 || playerCount > MaxPlayers || playerID < 1 || playerID > playerCount)
        {
            Wait(Search, $"The relay offers place {playerID} of {playerCount} in battle {battle}, which can't be");
            return;
        }
        (notice, refusal) = (Search, "");
        Battle = battle;
        PlayerID = playerID;
        PlayerCount = playerCount;
        int secret = offer.GetInt("clientGuid");
        place.Keep(address, playerName, playerID, secret);
        net.SetReplicatorClient(client, secret);
        Entered?.Invoke();
    }

    /// <summary>A place may become free, or another game begin.</summary>
    private void Wait(string reasonKey, string reason)
    {
        if (refusal != reason)
            Log.Warning(reason);
        (notice, refusal, asksAgain) = (reasonKey, reason, true);
    }

    private void TakePeople(object? message)
    {
        if (message is JsonObject news)
            People = news.NeedObjects("people", MaxPlayers)
                .ToDictionary(
                    static person => person.NeedInt("playerID"),
                    static person => PeerName.Clean(person.GetString("name"))
                );
    }
}
