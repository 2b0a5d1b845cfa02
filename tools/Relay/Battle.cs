using System.Security.Cryptography;
using Engine;
using Lockstep;

namespace Relay;

/// <summary>
/// A battle on the relay: collects the players' inputs into frames, which are the same for all clients. Players may
/// join late, leave and rejoin.
/// </summary>
public sealed class Battle
{
    // The frames of one hour. After that all players are disconnected, and the next one to join begins another battle.
    private const int LongestBattle = 3600 * LockstepManager.StepsPerSecond;

    private static readonly TimeSpan frameTime = TimeSpan.FromSeconds(1) / LockstepManager.StepsPerSecond;
    private static readonly TimeSpan longestDelay = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan longestEmptiness = TimeSpan.FromSeconds(30);

    private readonly RelayServer server;
    private readonly int usualPlayerCount;
    private Seat[] seats;
    private string game = "";
    private string content = "";
    private readonly List<JsonObject> frames = [];
    private LockstepFrame next = new();
    private int id = RandomNumberGenerator.GetInt32(1, int.MaxValue);
    private long updatedAt;
    private TimeSpan due;
    private TimeSpan emptiness;

    // The key releases for a player who has left. Only movement ends this way; releasing a skill's key would cast it.
    private static readonly LockstepInput[] letGo =
    [
        new(BattleKeyType.Attack, BattleKeyState.KeyUp, default),
        new(BattleKeyType.Move, BattleKeyState.KeyUp, default),
        new(BattleKeyType.Skill, BattleKeyState.KeyNone, default),
    ];

    /// <summary>A player's slot. A client that knows its id gets the same slot when it rejoins.</summary>
    private sealed class Seat
    {
        public const int InUse = int.MaxValue;
        private const int NeverUsed = -1;

        public string Name { get; set; } = "";

        /// <summary>The player's name as last sent to the others; null for nobody.</summary>
        public string? KnownName { get; set; }
        public int Guid { get; set; }
        public Session? Session { get; set; }

        /// <summary>The frame in which the player left. The latest free slots are reused last, for a rejoin.</summary>
        public int LeftAfter { get; set; } = NeverUsed;
        public HeldReleases Releases { get; } = new();
        public bool IsTaken => Session is { IsOpen: true };
    }

    /// <param name="playerCount">The number of players if the game doesn't set one.</param>
    public Battle(RelayServer server, int playerCount)
    {
        this.server = server;
        usualPlayerCount = playerCount;
        seats = MakeSeats(playerCount);
        updatedAt = server.Time.GetTimestamp();
        server.Requests[RelayProtocol.EnterRoute] = Enter;
        server.Requests[RelayProtocol.UploadRoute] = TakeInputs;
        server.Requests[RelayProtocol.FetchRoute] = GiveFrames;
        server.Requests[RelayProtocol.HeartRoute] = (_, _) =>
            new() { ["sendTime"] = frames.Count * frameTime.Milliseconds };
    }

    public int FrameCount => frames.Count;

    /// <summary>Adds the frames that are due. No frames are added while no player is connected.</summary>
    public void Update()
    {
        // While the relay itself stands still, nobody can return.
        var passed = new TimeSpan(Math.Min(server.Time.GetElapsedTime(updatedAt).Ticks, longestDelay.Ticks));
        updatedAt = server.Time.GetTimestamp();
        if (seats.Any(seat => seat.IsTaken))
        {
            emptiness = default;
            due = new(Math.Min((due + passed).Ticks, longestDelay.Ticks));
            for (; due >= frameTime; due -= frameTime)
                MakeFrame();
        }
        else if ((emptiness += passed) > longestEmptiness && frames.Count > 0)
            BeginAnew();
    }

    public void MakeFrame()
    {
        NotePeople();
        next.frameID = frames.Count;
        JsonObject frame = next.ToJson();
        next = new();
        for (int i = 0; i < seats.Length; i++)
            TakeInputs(i + 1, seats[i].Releases.Take());
        frames.Add(frame);
        foreach (Seat seat in seats.Where(seat => seat.IsTaken))
            seat.Session!.Push(RelayProtocol.FrameRoute, frame);
        if (frames.Count == LongestBattle)
            BeginAnew();
    }

    private void BeginAnew()
    {
        Log.Info("The battle is over");
        frames.Clear();
        next = new();
        id = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        foreach (Seat seat in seats.Where(seat => seat.IsTaken))
            seat.Session!.Kick();
    }

    /// <summary>Notifies all when players join or leave, and stops the movement of those who left.</summary>
    private void NotePeople()
    {
        bool hasChanged = false;
        for (int i = 0; i < seats.Length; i++)
        {
            Seat seat = seats[i];
            if (!seat.IsTaken && seat.LeftAfter == Seat.InUse)
                seat.LeftAfter = frames.Count;
            string? name = seat.IsTaken ? seat.Name : null;
            if (name == seat.KnownName)
                continue;
            if (name == null)
                TakeInputs(i + 1, letGo);
            seat.KnownName = name;
            hasChanged = true;
        }
        if (!hasChanged)
            return;
        var people = new JsonArray(
            seats
                .Index()
                .Where(static place => place.Item.IsTaken)
                .Select(static place => new JsonObject { ["playerID"] = place.Index + 1, ["name"] = place.Item.Name })
        );
        foreach (Seat seat in seats.Where(static seat => seat.IsTaken))
            seat.Session!.Push(RelayProtocol.PeopleRoute, new() { ["people"] = people });
    }

    private static Seat[] MakeSeats(int count) => [.. Enumerable.Range(0, count).Select(static _ => new Seat())];

    private JsonObject Enter(Session session, JsonObject message)
    {
        (string wantedGame, string wantedContent) = (message.GetString("game"), message.GetString("content"));
        if (!seats.Any(static seat => seat.IsTaken))
        {
            // The battle waits for its players to return, but not if others want to play another one.
            if (frames.Count > 0 && (wantedGame, wantedContent) != (game, content))
                BeginAnew();
            if (frames.Count == 0)
                Prepare(wantedGame, wantedContent, message.GetIntLoosely("playerCount"));
        }
        if (wantedGame != game)
            return new() { ["code"] = RelayProtocol.OtherGame };
        if (wantedContent != content)
            return new() { ["code"] = RelayProtocol.OtherContent };
        if (FindSeat(session, message) is not { } seat)
            return new() { ["code"] = RelayProtocol.Full };
        // Nobody has two places over one connection.
        Array.Find(seats, each => each != seat && each.Session == session)?.Session = null;
        seat.Name = PeerName.Clean(message.GetString("name"));
        seat.KnownName = null; // Causes a notification to all players, so that the new one gets the list too.
        if (seat.Session != session)
            seat.Session?.Close(); // After a rejoin the old connection is obsolete.
        seat.Session = session;
        seat.LeftAfter = Seat.InUse;
        session.PlayerID = Array.IndexOf(seats, seat) + 1;
        Log.Info($"Player {session.PlayerID} has come in frame {frames.Count}");
        return new()
        {
            ["code"] = RelayProtocol.Welcome,
            ["battle"] = id,
            ["clientGuid"] = seat.Guid,
            ["playerID"] = session.PlayerID,
            ["playerCount"] = seats.Length,
        };
    }

    /// <summary>Sets what the first player of a battle wants.</summary>
    private void Prepare(string wantedGame, string wantedContent, int playerCount)
    {
        (game, content) = (wantedGame, wantedContent);
        seats = MakeSeats(playerCount is > 0 and <= RelayProtocol.MaxPlayers ? playerCount : usualPlayerCount);
    }

    /// <summary>
    /// Among those that suit the client the one that it has, here or from before, or else a free one: one that was never used,
    /// or the one that was left longest ago.
    /// </summary>
    private Seat? FindSeat(Session session, JsonObject message)
    {
        int guid = message.GetIntLoosely("clientGuid");
        int[] places = message.GetValueOrDefault("places") is JsonArray list ? [.. list.Select(Convert.ToInt32)] : [];
        Seat[] suiting = [.. seats.Where((_, index) => places.Length == 0 || places.Contains(index + 1))];
        Seat? own =
            Array.Find(suiting, seat => seat.Session == session)
            ?? Array.Find(suiting, seat => guid != 0 && seat.Guid == guid);
        if (own != null)
            return own;
        Seat? free = suiting.Where(static seat => !seat.IsTaken).MinBy(static seat => seat.LeftAfter);
        free?.Guid = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        return free;
    }

    private JsonObject? TakeInputs(Session session, JsonObject message)
    {
        if (session.PlayerID == 0 || message.GetInt("playerID") != session.PlayerID)
            throw new FormatException("a client can't play for another");
        List<LockstepInput> inputs = CommonExtern.ToList(
            (JsonArray)message["inputs"]!,
            input => LockstepInput.FromJson((JsonObject)input!)
        );
        if (inputs.Exists(input => !Enum.IsDefined(input.key) || input.key == BattleKeyType.KeyCount))
            throw new FormatException("there is no such key");
        TakeInputs(session.PlayerID, inputs);
        return null;
    }

    /// <summary>Adds inputs to the next frame; a release that arrives with its press waits one more.</summary>
    private void TakeInputs(int playerID, IReadOnlyList<LockstepInput> inputs)
    {
        foreach (LockstepInput input in inputs)
            seats[playerID - 1].Releases.Add(next.AddPlayerInput(playerID).inputs, input);
    }

    private JsonObject GiveFrames(Session session, JsonObject message)
    {
        int first = Math.Clamp(message.GetInt("frameID"), 0, frames.Count);
        int count = Math.Clamp(message.GetInt("length"), 0, Math.Min(RelayProtocol.LongestFetch, frames.Count - first));
        return new() { ["frames"] = new JsonArray(frames.GetRange(first, count)) };
    }
}
