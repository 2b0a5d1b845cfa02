using Engine;
using Lockstep.Math;
using Lua;

/// <summary>Asks the server what should appear at its place, perhaps again and again.</summary>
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

    public int commandID;
    public RepeatMode repeatMode;
    public CooldownMode cooldownMode;
    public LFloat repeatCooldownTime = 10;
    public bool canBeMapIndicated = true;

    /// <summary>Gets null where a command has no implementer.</summary>
    [NotData]
    public Action<IRoomCommandImplementer?>? onImplementerCreated { get; set; }

    [NotData]
    public Action? onFinished { get; set; }

    public bool isActivated { get; private set; }
    public bool isHandled { get; private set; }
    public bool isFinished { get; private set; }

    /// <summary>The server knows the handler by this name.</summary>
    public string handlerID => SceneObject.Name;

    public void OnFixedUpdate() { }

    public void RequestRoomCommand() { }

    public void OnReceiveRoomCommandData(TableHandle lt) { }

    public void Activate() { }

    public void Reactivate() { }

    public void Stop() { }

    public override bool IsAvaiable() => base.IsAvaiable() && !isFinished;
}
