using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// Runs the simulation, which all players of a room share, in steps. Each step executes a frame with the players'
/// inputs. In local play, frames are created here; otherwise they come from the relay.
/// </summary>
public partial class LockstepManager : Component, IRandomDump
{
    public enum State
    {
        None,
        NormalPlay,
        ReplayCatchingUp,
    }

    /// <summary>How many steps make a second of play, on all clients and relays.</summary>
    public const int StepsPerSecond = 20;

    private static ISimulatedRoom? room;

    private readonly SimulatedStep step = new();
    private readonly InputCollector inputs = new();
    private readonly SignalQueue signals = new();
    private readonly StateDump dump = new();
    private readonly RelayLink relay;
    private readonly MissingFrames missing;
    private DebugFile? recording;
    private int pauses;

    /// <summary>The number of stages that have ended.</summary>
    internal int stage { get; private set; }

    /// <summary>Whether a simulated step is running. What happens then happens on every client of the room.</summary>
    public static bool IsInStep { get; private set; }

    /// <summary>Takes frames from the replay file and ignores the player's inputs.</summary>
    public bool isReplay;

    /// <summary>Writes a replay file, beginning with the next stage.</summary>
    public bool saveInputsToLog;

    /// <summary>
    /// The file to which battles are recorded and from which they are replayed. Scenes can't set it, or a downloaded one
    /// could overwrite any file of the player's.
    /// </summary>
    [NotData]
    public string replayFile = "lockstep_replay.txt";

    /// <summary>Writes the simulation's state to a file after each step. See <see cref="StateDump"/>.</summary>
    public bool dumpObjs;

    // Not used by the loop, but set by scripts.
    [Unread]
    public bool debug;

    [Unread]
    public bool debugRecive;

    /// <summary>The frames received from the relay in this stage. They return to their pool at its end.</summary>
    public readonly List<LockstepFrame> allFrames = new(capacity: 180 * StepsPerSecond);

    /// <summary>The frames that are waiting to be run.</summary>
    public readonly Queue<LockstepFrame> frames = new();

    /// <summary>Called after the step <see cref="frameID"/>. For tools that compare clients.</summary>
    internal static event Action? Stepped;

    static LockstepManager() => World.Changed += static () => room = null;

    public LockstepManager()
    {
        relay = new(this);
        missing = new(this, relay);
    }

    public static LockstepManager? Instance => Living<LockstepManager>.Instance;

    /// <summary>
    /// The battle that is simulated; see <see cref="BeginRoom(ISimulatedRoom)"/>. Scenes without a battle may set it
    /// directly.
    /// </summary>
    public static ISimulatedRoom? Room
    {
        get => room is EngineObject { IsDestroyed: true } ? null : room;
        set => room = value;
    }

    /// <summary>The length of a simulated step in seconds.</summary>
    public static LFloat DeltaTime => LFloat.FromRaw(LFloat.Precision / StepsPerSecond);

    /// <inheritdoc cref="RoomClock"/>
    public static LFloat Time => RoomClock.Time;

    public LFloat deltaTime => DeltaTime;

    /// <summary>Whether dumps contain the call stack of each random number.</summary>
    public bool dumpRndDetails { get; set; }

    /// <summary>The number of the next frame to run.</summary>
    public int frameID { get; private set; }

    public State state { get; private set; } = State.NormalPlay;

    /// <summary>Whether a stage is running.</summary>
    public bool isStarted { get; private set; }

    /// <summary>Whether the stage is loaded, so that steps can run.</summary>
    [NotData]
    public bool running { get; set; }

    /// <summary>Whether frames are created here instead of by the relay.</summary>
    public bool isLocalPlaying { get; private set; }

    /// <summary>
    /// Whether steps are paused. True adds a pause request and false removes one; no step runs while there are any.
    /// Objects loaded during a stage thus appear in the same step on every client.
    /// </summary>
    [NotData]
    public bool IsPaused
    {
        get => pauses > 0;
        set
        {
            if (isStarted)
                pauses = System.Math.Max(0, pauses + (value ? 1 : -1));
        }
    }

    /// <summary>Whether other clients simulate this battle, so that local events mustn't affect it.</summary>
    public static bool IsShared => Instance is { isStarted: true, isLocalPlaying: false };

    /// <summary>
    /// Whether the steps that run are over for the other players, since this one has joined late or had no connection.
    /// What happens in them is neither heard nor told, but what lasts is there afterwards.
    /// </summary>
    public static bool IsCatchingUp => Instance is { isBehind: true };

    /// <summary>Whether the battle has, or will have, several real players, or uses the relay anyway.</summary>
    internal static bool NeedsRelay => Room?.GetRealPlayerCount() > 1 || FrameSupply.AlwaysUsesRelay;

    /// <summary>How many frames the relay is ahead, as far as is known here.</summary>
    internal int FramesBehind => System.Math.Max(0, relay.NextPushed - frameID);

    /// <summary>The average round-trip time to the relay, in milliseconds.</summary>
    public int pingTime => relay.Ping.Average;

    /// <summary>Milliseconds since the relay created frame 0.</summary>
    public long realServerTime => relay.Ping.RelayTime;

    /// <summary>
    /// Called before a battle creates its first object. Resets random numbers and object ids, so that they don't depend
    /// on earlier battles, and lets only steps advance the clock, so that loading times don't count.
    /// </summary>
    public static void BeginRoom(ISimulatedRoom battle)
    {
        if (Instance is { isStarted: true } loop)
            loop.OnStageCompleted(); // The previous room's stage.
        room = battle;
        SimulationRandom.BeginRoom();
        SharedCause.ForgetAll();
        GameplayObject.globalObjID = 0;
        RoomClock.Begin();
    }

    /// <summary>Ends the battle's stage when its room is destroyed, unless another battle has already begun.</summary>
    public static void EndRoom(ISimulatedRoom battle)
    {
        if (room != battle)
            return;
        if (Instance is { isStarted: true } loop)
            loop.OnStageCompleted();
        SharedCause.ForgetAll();
        room = null;
        RoomClock.End();
    }

    /// <summary>Creates the collision world at start-up.</summary>
    public static void InitLockstep() => KvPhysicsManager.New();

    /// <summary>Starts a stage at frame 0, or continues the current one after a reconnection.</summary>
    /// <exception cref="InvalidDataException">The replay file can't be used. The stage wasn't started.</exception>
    public void OnStageStart()
    {
        List<LockstepFrame> replay = isReplay ? ReadReplay() : [];
        bool goesOn = isStarted && frameID > 0 && FrameSupply.JoinsRunningBattle;
        if (isStarted && !goesOn)
            SharedCause.EndStage(); // The signals that still wait are forgotten below.
        isStarted = running = true;
        pauses = System.Math.Max(0, pauses - 1);
        isLocalPlaying = !NeedsRelay;
        if (isLocalPlaying)
            FrameSupply.ForgetBuffer();
        FrameSupply.BeginStage();

        state = FrameSupply.JoinsRunningBattle ? State.ReplayCatchingUp : State.NormalPlay;
        isBehind = FrameSupply.JoinsRunningBattle;
        FrameSupply.JoinsRunningBattle = false;
        if (!goesOn)
        {
            ForgetFrames();
            dump.BeginStage();
            BeginRecording();
        }
        inputs.BeginStage(Room?.SelfPlayerID ?? 0);

        // A client that joins a running battle fetches all missing frames, even if the relay doesn't push any more.
        if (isReplay || state == State.ReplayCatchingUp)
            DropWaitingFrames();
        replay.ForEach(frames.Enqueue);
        // For another stage in the same room.
        if (!RoomClock.IsRunning)
            RoomClock.Begin();
        Room?.OnStageStarted();
    }

    /// <summary>Ends the stage and resets the state, so that the next one starts alike on every client.</summary>
    public void OnStageCompleted()
    {
        BetweenSteps.EndStage();
        SharedCause.EndStage();
        RoomStatic.onBattleReady = 0;
        if (room is not { IsBattle: false })
            SimulationRandom.Reset();
        isStarted = running = isBehind = false;
        pauses = 0;
        stage++;
        relay.Leave();
        frames.Clear();
        allFrames.ForEach(RelayLink.Release);
        ForgetFrames();
        GameplayObject.globalObjID = 0;
        KvPhysicsManager.instance.Clear();
        EndRecording();
        CloseLogFile();
        RoomClock.End();
    }

    /// <summary>Requests an input of the own player, in the next frame that can still contain it.</summary>
    public void AddInput(BattleKeyType key, BattleKeyState state, LVector3 dir)
    {
        inputs.Note(key, state);
        if (!isReplay && isStarted && this.state != State.ReplayCatchingUp)
            inputs.Add(new(key, state, dir), NextOpenFrame);
    }

    /// <summary>Sends the signal of a <see cref="SharedCause"/>.</summary>
    /// <param name="goesFirst">Sends it before all others that wait.</param>
    internal void Signal(LVector3 signal, bool goesFirst)
    {
        if (!isReplay)
            signals.Add(signal, goesFirst);
    }

    /// <summary>Sends a signal after all others that wait, if it hasn't been sent yet.</summary>
    internal void Postpone(LVector3 signal) => signals.Postpone(signal);

    /// <summary>Handles a signal from any client that a frame contained.</summary>
    internal void TakeSignal(LVector3 signal)
    {
        signals.Remove(signal);
        SharedCause.ComeTrue(signal);
    }

    /// <summary>Removes the own player's unsent taps. Called when a player's keys were cleared.</summary>
    internal void DropTaps(InputManager player)
    {
        if (Room is { } battle && battle.GetInputManager(battle.SelfPlayerID) == player)
            inputs.DropTaps();
    }

    /// <summary>Starts receiving the relay's frames.</summary>
    public void RegisterFrameReceiver() => relay.RegisterFrameReceiver();

    public void UnregisterFrameReceiver() => relay.UnregisterFrameReceiver();

    /// <summary>Measures the round-trip time to the relay. Should be called about once per second.</summary>
    public void SendHeart() => relay.SendHeart();

    /// <summary>
    /// Adds missing frames from a relay's reply to a request that was made elsewhere. Unlike own requests, this doesn't
    /// set the relay's start time.
    /// </summary>
    /// <exception cref="FormatException">The reply's format is wrong.</exception>
    public void fetchReplay(object? reply) =>
        missing.Take(
            reply,
            static json =>
            {
                var frame = new LockstepFrame();
                frame.FromJson(json);
                return frame;
            }
        );

    /// <inheritdoc cref="StateDump.Close"/>
    public void CloseLogFile() => dump.Close();

    /// <summary>Milliseconds since 1970.</summary>
    public long NowUTCMillisecond() => RelayPing.Now;

    public void LogFormat(bool show, string format, params object[] args)
    {
        if (show)
            Log.Info($"[{DateTime.Now.Millisecond}][lockstep][{frameID}]:{string.Format(format, args)}");
    }

    protected override void OnCreated()
    {
        Living<LockstepManager>.Instance = this;
        SimulationRandom.Dump = this;
        saveInputsToLog &= !isReplay;
    }

    protected override void OnDestroyed()
    {
        if (isStarted)
            OnStageCompleted();
        else
            RoomClock.End();
        CloseLogFile();
        if (SimulationRandom.Dump == this)
            SimulationRandom.Dump = null;
    }

    /// <summary>The next frame that can take inputs. With a relay, they need time to arrive there.</summary>
    private int NextOpenFrame => frameID + (curRunning ? 1 : 0) + (isLocalPlaying ? 0 : FrameSupply.Buffer + 1);

    /// <summary>Reads the replay and sets its random seed. Throws if it is too late for that.</summary>
    private List<LockstepFrame> ReadReplay()
    {
        List<LockstepFrame> replay = ReplayFile.Read(replayFile, out ulong seed);
        if (SimulationRandom.TryBeginWith(seed))
            return replay;
        throw new InvalidDataException(
            $"The battle of {replayFile} began with the seed {seed}, which has to be set before its room loads"
        );
    }

    private void BeginRecording()
    {
        EndRecording();
        if (saveInputsToLog && !isReplay)
            recording = new(replayFile);
    }

    /// <summary>Forgets the frames that are waiting to be run; the relay's return to their pool.</summary>
    internal void DropWaitingFrames()
    {
        // Those that were received in this stage are the last ones of all.
        int received = System.Math.Min(frames.Count, allFrames.Count);
        int kept = allFrames.Count - received;
        allFrames.GetRange(kept, received).ForEach(RelayLink.Release);
        allFrames.RemoveRange(kept, received);
        frames.Clear();
    }

    private void EndRecording()
    {
        recording?.Dispose();
        recording = null;
    }

    private void ForgetFrames()
    {
        frameID = 0;
        curRunning = false;
        step.BeginStage();
        allFrames.Clear();
        missing.BeginStage();
        inputs.Clear();
        signals.Clear();
    }
}
