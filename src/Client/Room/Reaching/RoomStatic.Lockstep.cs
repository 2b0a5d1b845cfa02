using Lockstep;

/// <summary>Access to the battle for scripts.</summary>
public static partial class RoomStatic
{
    /// <summary>If 1, the figures in menus aren't updated.</summary>
    public static int onBattleReady;

    // Properties of the lockstep loop under the names that scripts use.

    /// <inheritdoc cref="FrameSupply.Buffer"/>
    public static int mframeCount
    {
        get => FrameSupply.Buffer;
        set => FrameSupply.ChooseBuffer(value);
    }

    /// <inheritdoc cref="FrameSupply.AlwaysUsesRelay"/>
    public static bool connectReplicationRoomForDebug
    {
        get => FrameSupply.AlwaysUsesRelay;
        set => FrameSupply.AlwaysUsesRelay = value;
    }

    /// <inheritdoc cref="FrameSupply.JoinsRunningBattle"/>
    public static bool reConnectRoom
    {
        get => FrameSupply.JoinsRunningBattle;
        set => FrameSupply.JoinsRunningBattle = value;
    }

    /// <inheritdoc cref="FrameSupply.LogMode"/>
    public static int showReciveLog
    {
        get => FrameSupply.LogMode;
        set => FrameSupply.LogMode = value;
    }

    // Scripts may assign the next two, but that has no effect.

    /// <inheritdoc cref="LockstepManager.frameID"/>
    public static int frameID
    {
        get => LockstepManager.Instance?.frameID ?? 0;
        set { }
    }

    /// <summary>A <see cref="LockstepManager.State"/>.</summary>
    public static int state
    {
        get => (int)(LockstepManager.Instance?.state ?? LockstepManager.State.None);
        set { }
    }

    /// <inheritdoc cref="FrameSupply.CatchUpEnd"/>
    public static int stopFrameID
    {
        get => FrameSupply.CatchUpEnd;
        set => FrameSupply.CatchUpEnd = value;
    }

    /// <summary>A <see cref="FrameSupply.Level"/>.</summary>
    public static int delayNetwork
    {
        get => (int)FrameSupply.Found;
        set => FrameSupply.Found = (FrameSupply.Level)value;
    }

    /// <inheritdoc cref="FrameSupply.SlowTicks"/>
    public static int dropAll
    {
        get => FrameSupply.SlowTicks;
        set => FrameSupply.SlowTicks = value;
    }

    /// <inheritdoc cref="FrameSupply.StarvedTicks"/>
    public static int miss
    {
        get => FrameSupply.StarvedTicks;
        set => FrameSupply.StarvedTicks = value;
    }

    /// <inheritdoc cref="LockstepManager.RunLastStep"/>
    public static void RunLastStep() => LockstepManager.Instance?.RunLastStep();

    /// <summary>The round-trip time to the relay, in milliseconds.</summary>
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
