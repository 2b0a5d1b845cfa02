using Lockstep;

/// <summary>The battle as scripts see it.</summary>
public static partial class RoomStatic
{
    /// <summary>How many frames may wait before the loop hurries. Local play sets it to 0.</summary>
    public static int mframeCount;

    /// <summary>Plays through the relay even when alone.</summary>
    public static bool connectReplicationRoomForDebug;

    /// <summary>The next stage start joins a battle that already runs.</summary>
    public static bool reConnectRoom;

    /// <summary>The next frame to run.</summary>
    public static int frameID;

    /// <summary>Where catching up ends.</summary>
    public static int stopFrameID;

    /// <summary>A <see cref="LockstepManager.State"/>.</summary>
    public static int state;
    public static int onBattleReady;

    /// <summary>1 and 3 log each tick that finds few frames.</summary>
    public static int showReciveLog;

    /// <summary>What the last tick found: 0 more frames than may wait, 1 some, 2 none.</summary>
    public static int delayNetwork;

    /// <summary>Ticks of this stage without an excess of frames.</summary>
    public static int dropAll;

    /// <summary>Ticks without a frame that followed another one.</summary>
    public static int miss;

    /// <summary>Milliseconds to the relay and back.</summary>
    public static int GetPing() => LockstepManager.Instance?.pingTime ?? 0;

    public static void SetLockstepDebugInfo(
        bool bDump,
        bool dumpRndDetails = false,
        bool saveInputLog = false,
        bool showDebug = false,
        bool debugRecive = false
    )
    {
        if (LockstepManager.Instance is not { } manager)
            return;
        manager.dumpObjs = bDump;
        manager.dumpRndDetails = dumpRndDetails;
        manager.saveInputsToLog = saveInputLog;
        manager.debug = showDebug;
        manager.debugRecive = debugRecive;
    }
}
