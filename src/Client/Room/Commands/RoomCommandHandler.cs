using Engine;
using Lockstep;
using Lockstep.Math;
using Lua;

/// <summary>Requests a command from the server, which spawns something here, once or repeatedly.</summary>
public class RoomCommandHandler : AIMoveTargetBase
{
    public enum RepeatMode
    {
        NoRepeat,
        RepeatOnFinish,
        RepeatOnCooldown,
        RepeatOnFinishAndCooldown,
        RepeatOnFinishOrCooldown,
    }

    public enum CooldownMode
    {
        CooldownOnStart,
        CooldownOnFinish,
    }

    private readonly RoomCommandData command = new();
    private IRoomCommandImplementer? implementer;
    private bool isRequesting;
    private bool repeatable;
    private bool isInCooldown;
    private LFloat remainCooldownTime;

    public int commandID;
    public RepeatMode repeatMode;
    public CooldownMode cooldownMode;
    public LFloat repeatCooldownTime = 10;
    public bool canBeMapIndicated = true;

    /// <summary>Called with null if the command has no implementer.</summary>
    [NotData]
    public Action<IRoomCommandImplementer?>? onImplementerCreated { get; set; }

    [NotData]
    public Action? onFinished { get; set; }

    public bool isActivated { get; private set; }

    /// <summary>Whether the command was requested in this run.</summary>
    public bool isHandled { get; private set; }
    public bool isFinished { get; private set; }

    /// <summary>The handler's name in messages to the server.</summary>
    public string handlerID => SceneObject.Name;

    private bool IsDone => implementer == null || implementer.IsFinished();

    /// <summary>The handler's part of a simulated step.</summary>
    public void OnFixedUpdate()
    {
        if (!isActivated || isFinished)
            return;
        if (!isHandled)
            RequestRoomCommand();
        else if (!isRequesting)
            GoOn();
    }

    /// <summary>Requests the command. A previous implementer finishes its work without the handler.</summary>
    public void RequestRoomCommand()
    {
        isHandled = isRequesting = true;
        repeatable = isInCooldown = false;
        implementer = null;
        Room.current?.RequestRoomCommand(this);
    }

    /// <summary>Executes the server's answer, even if the handler has requested nothing or is finished.</summary>
    public void OnReceiveRoomCommandData(TableHandle lt)
    {
        command.From(lt);
        isRequesting = false;
        isActivated = isHandled = true;
        repeatable = command.repeatable;
        ResetCooldown(finished: false);
        implementer = RoomCommandImplementerManager.Instance?.AssignImplementer(command, this);
        Guard.Tell(onImplementerCreated, implementer);
    }

    /// <summary>Starts the cooldown, unless it is running or begins at another time.</summary>
    /// <param name="finished">Whether the command's work is done, or has just begun.</param>
    public void ResetCooldown(bool finished)
    {
        if (isInCooldown || finished != (cooldownMode == CooldownMode.CooldownOnFinish))
            return;
        isInCooldown = true;
        remainCooldownTime = repeatCooldownTime;
    }

    public bool CanRepeat()
    {
        // A cooldown that hasn't begun isn't over.
        bool isCool = isInCooldown && remainCooldownTime <= LFloat.zero;
        return repeatMode switch
        {
            RepeatMode.RepeatOnFinish => IsDone,
            RepeatMode.RepeatOnCooldown => isCool,
            RepeatMode.RepeatOnFinishAndCooldown => isCool && IsDone,
            RepeatMode.RepeatOnFinishOrCooldown => isCool || IsDone,
            _ => false,
        };
    }

    /// <summary>Requests the command in the next step, unless the handler is running or has run before.</summary>
    public void Activate()
    {
        if (!isActivated && !isFinished)
            ActivateInternal();
    }

    /// <summary>Like <see cref="Activate"/>, but also for a handler that has run before.</summary>
    public void Reactivate()
    {
        if (!isActivated || isFinished)
            ActivateInternal();
    }

    /// <summary>Requests the command in the next step in any case.</summary>
    public void ActivateInternal()
    {
        isActivated = true;
        isFinished = isHandled = false;
    }

    public void Stop()
    {
        if (!isActivated || isFinished)
            return;
        implementer?.Stop();
        Finish();
    }

    /// <summary>Ends the run; the implementer goes on without the handler.</summary>
    public void Finish()
    {
        implementer = null;
        isFinished = true;
        Guard.Tell(onFinished);
    }

    public override bool IsAvaiable() => base.IsAvaiable() && !isFinished;

    /// <summary>Called when a finished implementer is removed.</summary>
    internal void OnImplementerRemoved(IRoomCommandImplementer removed)
    {
        if (implementer == removed)
            implementer = null;
    }

    private void GoOn()
    {
        if (command.commandType == RoomCommandType.None)
        {
            Finish();
            return;
        }
        bool mayRepeat = repeatable && repeatMode != RepeatMode.NoRepeat;
        if (IsDone)
        {
            if (!mayRepeat)
            {
                Finish();
                return;
            }
            ResetCooldown(finished: true);
        }
        else if (!repeatable)
        {
            return;
        }
        if (isInCooldown && remainCooldownTime > LFloat.zero)
            remainCooldownTime -= LockstepManager.DeltaTime;
        if (CanRepeat())
            RequestRoomCommand();
    }
}
