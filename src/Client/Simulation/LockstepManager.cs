using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// Runs the simulation, which all players of a room share, step by step. What a player does becomes part of a frame; a
/// frame makes a step. Alone, the frames are made here; with others they come from the relay.
/// </summary>
public partial class LockstepManager : Component, IRandomDump
{
    public enum State
    {
        None,
        NormalPlay,
        ReplayCatchingUp,
    }

    private static ISimulatedRoom? room;

    private readonly SimulatedStep step = new();
    private readonly InputCollector inputs = new();
    private readonly SignalQueue signals = new();
    private readonly StateDump dump = new();
    private readonly RelayLink relay;
    private readonly MissingFrames missing;
    private DebugFile? recording;
    private int pauseCnt;

    /// <summary>Counts the stages that are over.</summary>
    internal int stage { get; private set; }

    /// <summary>Whether what happens now happens on every client of the room.</summary>
    public static bool IsInStep { get; private set; }

    /// <summary>Frames come from the replay file; what the player does has no effect.</summary>
    public bool isReplay;

    /// <summary>Writes the replay file, from the next stage start on.</summary>
    public bool saveInputsToLog;

    /// <summary>Where a battle is recorded and played from.</summary>
    public string replayFile = "lockstep_replay.txt";

    /// <summary>Writes down after each step where everything is.</summary>
    public bool dumpObjs;

    // Nothing in the loop looks at these; scripts switch them.
    [Unread]
    public bool debug;

    [Unread]
    public bool debugRecive;

    /// <summary>Frames that came from others in this stage; they go back to their pool when it ends.</summary>
    public readonly List<LockstepFrame> allFrames = new(capacity: 3600);

    /// <summary>The frames that wait to be run.</summary>
    public readonly Queue<LockstepFrame> frames = new();

    /// <summary>A step is over, that of <see cref="frameID"/>. For tools that compare clients.</summary>
    internal static event Action? Stepped;

    public LockstepManager()
    {
        relay = new(this);
        missing = new(this, relay);
    }

    public static LockstepManager? Instance => Living<LockstepManager>.Instance;

    /// <summary>The battle that the steps run; see <see cref="BeginRoom(ISimulatedRoom)"/>. A place without battles sets itself.</summary>
    public static ISimulatedRoom? Room
    {
        get => room is EngineObject { IsDestroyed: true } ? null : room;
        set => room = value;
    }

    /// <summary>Seconds that one simulated step lasts.</summary>
    public static LFloat DeltaTime => LFloat.FromRaw(500);

    /// <inheritdoc cref="RoomClock"/>
    public static LFloat Time => RoomClock.Time;

    public LFloat deltaTime => DeltaTime;

    /// <summary>Dumps also tell who drew each random number.</summary>
    public bool dumpRndDetails { get; set; }

    /// <summary>The number of the next frame to run.</summary>
    public int frameID { get; private set; }

    public State state { get; private set; } = State.NormalPlay;

    /// <summary>Whether a stage is on, from its start to its end.</summary>
    public bool isStarted { get; private set; }

    /// <summary>The stage is loaded and may go on.</summary>
    [NotData]
    public bool running { get; set; }

    /// <summary>Frames are made here, not by the relay.</summary>
    public bool isLocalPlaying { get; private set; }

    /// <summary>
    /// Setting it opens or ends one request; while any is open, no step runs. So what loads in the middle of a stage
    /// arrives in the same step on every client.
    /// </summary>
    [NotData]
    public bool IsPaused
    {
        get => pauseCnt > 0;
        set
        {
            if (isStarted)
                pauseCnt = System.Math.Max(0, pauseCnt + (value ? 1 : -1));
        }
    }

    /// <summary>Others simulate the same: what happens on this client alone must not reach the simulation.</summary>
    public static bool IsShared => Instance is { isStarted: true, isLocalPlaying: false };

    /// <summary>People play together here, or are about to.</summary>
    internal static bool NeedsRelay => Room?.GetRealPlayerCount() > 1 || FrameSupply.AlwaysUsesRelay;

    /// <summary>Milliseconds to the relay and back, on average.</summary>
    public int pingTime => relay.Ping.Average;

    /// <summary>Milliseconds since the relay made frame 0.</summary>
    public long realServerTime => relay.Ping.RelayTime;

    /// <summary>
    /// A battle begins to load and has made nothing yet: its clock, its chance and the numbers of its objects begin here, so
    /// that it doesn't matter how long a client loads, or what it did before.
    /// </summary>
    public static void BeginRoom(ISimulatedRoom battle)
    {
        if (Instance is { isStarted: true } loop)
            loop.OnStageCompleted(); // Of the room before.
        room = battle;
        SimulationRandom.BeginRoom();
        SharedCause.ForgetAll();
        GameplayObject.globalObjID = 0;
        RoomClock.Begin();
    }

    /// <summary>A battle goes with its stage, unless another one has taken its place.</summary>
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

    /// <summary>Makes the collision world, at start-up.</summary>
    public static void InitLockstep() => KvPhysicsManager.New();

    /// <summary>Begins a stage at frame 0, or goes on with one that was joined before.</summary>
    /// <exception cref="InvalidDataException">The replay file can't be used; nothing has begun.</exception>
    public void OnStageStart()
    {
        List<LockstepFrame> replay = isReplay ? ReadReplay() : [];
        bool goesOn = isStarted && frameID > 0 && FrameSupply.JoinsRunningBattle;
        isStarted = running = true;
        pauseCnt = System.Math.Max(0, pauseCnt - 1);
        isLocalPlaying = !NeedsRelay;
        if (isLocalPlaying)
            FrameSupply.Buffer = 0;
        FrameSupply.BeginStage();

        state = FrameSupply.JoinsRunningBattle ? State.ReplayCatchingUp : State.NormalPlay;
        FrameSupply.JoinsRunningBattle = false;
        if (!goesOn)
        {
            ForgetFrames();
            dump.BeginStage();
            BeginRecording();
        }
        inputs.BeginStage(Room?.SelfPlayerID ?? 0);

        // Who joins again fetches all that is missing, even if the relay has no further frame to push.
        if (isReplay || state == State.ReplayCatchingUp)
            frames.Clear();
        replay.ForEach(frames.Enqueue);
        // A further stage of the same room.
        if (!RoomClock.IsRunning)
            RoomClock.Begin();
        Room?.OnStageStarted();
    }

    /// <summary>Ends the stage; the next one begins from the same state on every client.</summary>
    public void OnStageCompleted()
    {
        BetweenSteps.EndStage();
        SharedCause.EndStage();
        RoomStatic.onBattleReady = 0;
        if (room is not { IsBattle: false })
            SimulationRandom.Reset();
        isStarted = running = false;
        pauseCnt = 0;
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

    /// <summary>Asks for an input of the own player in the next frame that can still take it.</summary>
    public void AddInput(BattleKeyType key, BattleKeyState state, LVector3 dir)
    {
        inputs.Note(key, state);
        if (!isReplay && isStarted && this.state != State.ReplayCatchingUp)
            inputs.Add(new(key, state, dir), NextOpenFrame);
    }

    /// <summary>Lets a <see cref="SharedCause"/> travel.</summary>
    internal void Signal(LVector3 signal)
    {
        if (!isReplay)
            signals.Add(signal);
    }

    /// <summary>A frame has brought one, of whomever.</summary>
    internal void TakeSignal(LVector3 signal)
    {
        signals.Remove(signal);
        SharedCause.ComeTrue(signal);
    }

    /// <summary>The player's keys were cleared: a tap that hasn't left yet doesn't count any more.</summary>
    internal void DropTaps(InputManager player)
    {
        if (Room is { } battle && battle.GetInputManager(battle.SelfPlayerID) == player)
            inputs.DropTaps();
    }

    /// <summary>Takes the relay's frames from now on.</summary>
    public void RegisterFrameReceiver() => relay.RegisterFrameReceiver();

    public void UnregisterFrameReceiver() => relay.UnregisterFrameReceiver();

    /// <summary>Measures the way to the relay. Once a second is enough.</summary>
    public void SendHeart() => relay.SendHeart();

    /// <summary>
    /// Takes missing frames out of a relay's reply to somebody else's request. The relay's time isn't measured by them.
    /// </summary>
    /// <exception cref="FormatException">The reply isn't as a relay's.</exception>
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

    /// <summary>A step that runs has taken its inputs, and others need time to get theirs.</summary>
    private int NextOpenFrame => frameID + (curRunning ? 1 : 0) + (isLocalPlaying ? 0 : FrameSupply.Buffer + 1);

    /// <summary>The room's chance has to be that of the battle, or it would see another one.</summary>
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
