using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// Runs the simulation, which all players of a room share, step by step. What a player does becomes part of a frame; a
/// frame makes a step. Alone, the frames are made here; with others they come from the relay.
/// </summary>
public partial class LockstepManager : Component
{
    public enum State
    {
        None,
        NormalPlay,
        ReplayCatchingUp,
    }

    // One after another of these runs in a tick that finds too many frames.
    private static readonly LFloat longestTick = LFloat.one;

    private static ISimulatedRoom? room;

    private int pauseCnt;

    /// <summary>Frames come from the replay file; what the player does has no effect.</summary>
    public bool isReplay;

    /// <summary>Writes the replay file, from the next stage start on.</summary>
    public bool saveInputsToLog;

    /// <summary>Writes down after each step where everything is.</summary>
    public bool dumpObjs;

    // Nothing in the loop looks at these; scripts switch them.
    public bool debug;
    public bool debugRecive;

    /// <summary>Frames that came from others in this stage; they go back to their pool when it ends.</summary>
    public readonly List<LockstepFrame> allFrames = new(capacity: 3600);

    /// <summary>Frames to run.</summary>
    public readonly Queue<LockstepFrame> frames = new();

    public static LockstepManager? Instance => Living<LockstepManager>.Instance;

    /// <summary>The battle that the steps run. It sets itself, and takes itself out when it goes.</summary>
    public static ISimulatedRoom? Room
    {
        get => room is EngineObject { IsDestroyed: true } ? null : room;
        set => room = value;
    }

    public LFloat deltaTime => DeltaTime;

    /// <summary>The next frame to run.</summary>
    public int frameID { get; private set; }

    public State state { get; private set; } = State.NormalPlay;

    /// <summary>Between a stage's start and its end.</summary>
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

    /// <summary>At start-up.</summary>
    public void InitLockstep() => KvPhysicsManager.New();

    /// <summary>Begins a stage at frame 0, or goes on with one that was joined before.</summary>
    /// <exception cref="InvalidDataException">The replay file can't be used; nothing has begun.</exception>
    public void OnStageStart()
    {
        List<LockstepFrame> replay = isReplay ? ReadReplay() : [];
        bool goesOn = isStarted && frameID > 0 && RoomStatic.reConnectRoom;
        isStarted = running = true;
        pauseCnt = System.Math.Max(0, pauseCnt - 1);
        RoomStatic.miss = RoomStatic.dropAll = 0;
        isLocalPlaying = !(Room?.GetRealPlayerCount() > 1 || RoomStatic.connectReplicationRoomForDebug);
        if (isLocalPlaying)
            RoomStatic.mframeCount = 0;

        state = RoomStatic.reConnectRoom ? State.ReplayCatchingUp : State.NormalPlay;
        RoomStatic.reConnectRoom = false;
        if (!goesOn)
        {
            ForgetFrames();
            BeginDumpFiles();
            BeginRecording();
        }
        curFrame.AddPlayerInput(Room?.SelfPlayerID ?? 0);
        // Who joins again asks again, since the last inputs may have got lost with the connection.
        oldFrame.AddPlayerInput(Room?.SelfPlayerID ?? 0).inputs.Clear();

        // Who joins again fetches all that is missing, even if the relay has no further frame to push.
        if (isReplay || state == State.ReplayCatchingUp)
            frames.Clear();
        replay.ForEach(frames.Enqueue);
        BeginRoomTime();
    }

    /// <summary>Ends the stage; the next one begins from the same state on every client.</summary>
    public void OnStageCompleted()
    {
        RoomStatic.onBattleReady = 0;
        UtilEx.ResetRandom();
        isStarted = running = false;
        pauseCnt = 0;
        LeaveRelay();
        frames.Clear();
        foreach (LockstepFrame frame in allFrames)
            Release(frame);
        ForgetFrames();
        KvPhysicsManager.instance.Clear();
        EndRecording();
        CloseLogFile();
        EndRoomTime();
    }

    /// <summary>One tick of the loop: 50 ms of play, or more where there is something to catch up on.</summary>
    public void DoUpdate()
    {
        if (!isLocalPlaying && !isReplay)
            LookForGap();
        if (state == State.ReplayCatchingUp)
            CatchUp();
        else
            RunFrames(frames, RoomStatic.mframeCount, longestTick);
        RoomStatic.state = (int)state;
    }

    /// <summary>Milliseconds since 1970.</summary>
    public long NowUTCMillisecond() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public void LogFormat(bool show, string format, params object[] args)
    {
        if (show)
            Log.Info($"[{DateTime.Now.Millisecond}][lockstep][{frameID}]:{string.Format(format, args)}");
    }

    protected override void OnCreated()
    {
        Living<LockstepManager>.Instance = this;
        UtilEx.randomDump = this;
        saveInputsToLog &= !isReplay;
    }

    protected override void OnDestroyed()
    {
        if (isStarted)
            OnStageCompleted();
        CloseLogFile();
        if (UtilEx.randomDump == this)
            UtilEx.randomDump = null;
    }

    private void ForgetFrames()
    {
        frameID = 0;
        GameplayObject.globalObjID = 0;
        curRunning = false;
        unknownPlayers.Clear();
        allFrames.Clear();
        ForgetMissingFrames();
        curFrame.Clear();
        curFrame.bSend = false;
        oldFrame.Clear();
    }

    private static void Release(LockstepFrame frame)
    {
        foreach (LockstepFrame.PlayerInputs entry in frame.playerInputs)
            Korvane.ObjectPool<LockstepFrame.PlayerInputs>.Release(entry);
        Korvane.ObjectPool<LockstepFrame>.Release(frame);
    }
}
