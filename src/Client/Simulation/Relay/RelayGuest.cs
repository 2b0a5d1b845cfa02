using Engine;
using Korlink;
using Lockstep;

/// <summary>Joins a relay's battle, and reconnects to it when the connection is lost.</summary>
public sealed class RelayGuest : Component, IQuitListener
{
    private const string Search = "MELEE_SEARCH";

    /// <summary>Seconds between two looks at the connection.</summary>
    private const float LookInterval = 1f;

    /// <summary>After so many looks without an answer, the connection is closed and made anew.</summary>
    private const int MaxLooks = 10;

    /// <summary>After so many seconds without a frame, the player is told why the fight stands still.</summary>
    private const float LongestSilence = 2f;

    // Counts at most this much of a picture as silence: during a long one, nothing could be received.
    private const float LongestPicture = 0.5f;

    private readonly LagBuffer buffer = new();

    private KorlinkClientManager net = null!;
    private KorlinkClient? client;
    private float timeToLook;
    private int looksLeft;
    private float silence;
    private RelayPlace place = null!;
    private string notice = Search;

    /// <summary>Why the relay refused the last request, for the log.</summary>
    private string refusal = "";
    private bool asksAgain;

    public static RelayGuest? Instance => Living<RelayGuest>.Instance;

    /// <summary>The relay's address, such as "127.0.0.1:3010".</summary>
    public string address = "";

    /// <summary>The name of the game. The relay refuses players with another one.</summary>
    public string game = "";

    /// <summary>The player's name as typed, which is shown to others; empty for none.</summary>
    public string playerName = "";

    /// <summary>The number of player slots; 0 for the relay's default.</summary>
    public int places;

    /// <summary>The player slots that are acceptable; empty for any.</summary>
    public int[] wantedPlaces = [];

    /// <summary>Called when the relay has assigned a slot. Frames arrive from then on.</summary>
    public event Action? Entered;

    public int PlayerID { get; private set; }
    public int PlayerCount { get; private set; }

    /// <summary>The relay's number for the current battle. It changes when another battle begins.</summary>
    public int Battle { get; private set; }

    /// <summary>Whether the slot was the player's before, and nobody else's since.</summary>
    public bool HasReturned { get; private set; }

    /// <summary>The names of the current players by slot. Each change replaces the dictionary.</summary>
    public IReadOnlyDictionary<int, string> People { get; private set; } = new Dictionary<int, string>();

    public bool IsConnected => client != null && client == net.replicatorClient;

    /// <summary>
    /// The key of the text that explains why the player is waiting; its argument is the address. Empty while frames come.
    /// </summary>
    public string Notice =>
        !IsConnected ? notice
        : silence > LongestSilence ? "MELEE_SILENT"
        : "";

    /// <summary>Prepares the next stage start to join the relay's running battle.</summary>
    public void TakeFrames()
    {
        LockstepManager loop = LockstepManager.Instance!;
        loop.UnregisterFrameReceiver();
        loop.RegisterFrameReceiver();
        // Even a new player has missed at least a few frames.
        RoomStatic.reConnectRoom = true;
        LagBuffer.Begin();
        RoomStatic.connectReplicationRoomForDebug = PlayerCount == 1;
    }

    /// <summary>Releases the slot's entry, so that another window can reconnect with it.</summary>
    void IQuitListener.OnQuit() => place.LetGo();

    protected override void OnCreated()
    {
        Living<RelayGuest>.Instance = this;
        place = new(World.Preferences);
    }

    protected override void OnStart() =>
        net = KorlinkClientManager.Instance ?? SceneObject.AddComponent<KorlinkClientManager>();

    protected override void OnFrame()
    {
        silence += MathF.Min(World.Clock.RealDelta, LongestPicture);
        if (IsConnected && LockstepManager.Instance is { isStarted: true } loop)
            buffer.Update(loop, World.Clock.RealDelta);
        timeToLook -= World.Clock.RealDelta;
        if (timeToLook > 0f)
            return;
        timeToLook = LookInterval;
        if (client == null)
            Connect();
        else if (IsConnected)
            LockstepManager.Instance?.SendHeart();
        else if (asksAgain)
            Enter();
        else if (client.IsSocketConnected && --looksLeft < 0)
            GiveUp(client);
    }

    /// <summary>Resets the relay settings, since the next battle may be a local one.</summary>
    protected override void OnDestroyed()
    {
        RoomStatic.reConnectRoom = RoomStatic.connectReplicationRoomForDebug = false;
        client?.disconnect();
        place.GiveUp();
    }

    private void Connect()
    {
        (looksLeft, asksAgain) = (MaxLooks, false);
        client = net.NewClient(address, NetworkProtocol.Tcp, Greet);
    }

    private void Greet(int code)
    {
        if (code != KorlinkClientManager.Connected)
        {
            GiveUp(client);
            return;
        }
        KorlinkClient asked = client!;
        // Closes it as well, since a relay may push a message of that name over an open connection.
        asked.on(KorlinkClient.EVENT_DISCONNECT, 1, (_, _) => GiveUp(asked));
        net.InitProtos(asked, dict: false); // The relay expects routes as text, not as numbers.
        net.RegisterNetEventRaw(asked, RelayProtocol.PeopleRoute, TakePeople);
        net.RegisterNetEventRaw(asked, RelayProtocol.FrameRoute, _ => silence = 0f);
        net.Connect(asked, welcome => Begin(asked, (JsonObject)welcome!));
    }

    private void Begin(KorlinkClient asked, JsonObject welcome)
    {
        if (welcome.GetIntLoosely("code") == HandShakeService.NoAnswer)
            GiveUp(asked);
        else
            Enter();
    }

    /// <summary>
    /// Ends a connection; the next look makes a new one. A relay that hasn't given a place counts as missing.
    /// </summary>
    private void GiveUp(KorlinkClient? ended)
    {
        ended?.disconnect();
        if (client != ended)
            return;
        bool hadPlace = IsConnected;
        client = null;
        if (!hadPlace)
            notice = GamePaths.IsPublished ? "MELEE_NO_RELAY" : "MELEE_NOBODY";
    }

    private void Enter()
    {
        if (client == null)
            return;
        (looksLeft, asksAgain) = (MaxLooks, false);
        var wish = new JsonObject
        {
            ["clientGuid"] = place.FindSecret(address, playerName, wantedPlaces),
            ["game"] = game,
            ["content"] = SharedContent.MakeDigest(World.Assets),
            ["name"] = playerName,
            ["playerCount"] = places,
            ["places"] = new JsonArray(wantedPlaces.Cast<object?>()),
        };
        net.RequestRaw(client, RelayProtocol.EnterRoute, wish, TakePlace);
    }

    private void TakePlace(object? answer, int milliseconds)
    {
        if (IsDestroyed) // The player has chosen something else in this frame.
            return;
        var offer = (JsonObject)answer!;
        switch (offer.GetInt("code"))
        {
            case RelayProtocol.Welcome:
                TakePlace(offer);
                break;
            case RelayProtocol.OtherGame:
                Wait("MELEE_OTHER_GAME", $"{address} has another game");
                break;
            case RelayProtocol.OtherContent:
                Wait(
                    "MELEE_OTHER_CONTENT",
                    $"The players at {address} have another version of the game: we couldn't see the same battle"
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
        if (battle == 0 || playerCount > RelayProtocol.MaxPlayers || playerID < 1 || playerID > playerCount)
        {
            Wait(Search, $"The relay offers place {playerID} of {playerCount} in battle {battle}, which can't be");
            return;
        }
        (notice, refusal) = (Search, "");
        Battle = battle;
        PlayerID = playerID;
        PlayerCount = playerCount;
        int secret = offer.GetInt("clientGuid");
        HasReturned = secret == place.FindSecret(address, playerName, wantedPlaces);
        silence = 0f;
        place.Keep(address, playerName, playerID, secret);
        net.SetReplicatorClient(client, secret);
        Entered?.Invoke();
    }

    /// <summary>Requests a slot again later, since one may become free or another game may begin.</summary>
    private void Wait(string reasonKey, string reason)
    {
        if (refusal != reason)
            Log.Warning(reason);
        (notice, refusal, asksAgain) = (reasonKey, reason, true);
    }

    private void TakePeople(object? message)
    {
        if (message is JsonObject news)
            People = news.NeedObjects("people", RelayProtocol.MaxPlayers)
                .DistinctBy(static person => person.NeedInt("playerID"))
                .ToDictionary(
                    static person => person.NeedInt("playerID"),
                    static person => PeerName.Clean(person.GetString("name"))
                );
    }
}
