using Engine;

/// <summary>
/// A gate whose state machine has the states "Opened" and "Closed", and optionally "Opening" and "Closing". The machine
/// is only updated if a <see cref="RoomGateBehavoir"/> belongs to the gate.
/// </summary>
public class Gate : Component, ITriggerListener
{
    private const string CommandType = "GateCommand";

    private Vantrels? fsm;

    /// <summary>Seconds until the effect is shown again for a player who keeps running into the gate.</summary>
    private float nextTriggerTime;
    private Vector3 lastHitPos;

    public void OnFixedUpdate() => fsm.OrNone()?.OnFixedUpdate();

    public void Open()
    {
        fsm.OrNone()?.ChangeInitState();
        if (IsInCloseStates())
            SendCustomRoomMessage("Opened");
    }

    public void Close()
    {
        fsm.OrNone()?.ChangeInitState();
        if (IsInOpenStates())
            SendCustomRoomMessage("Closed");
    }

    public bool IsInCloseStates() => fsm.OrNone()?.currentState?.name is "Closed" or "Closing";

    public bool IsInOpenStates() => fsm.OrNone()?.currentState?.name is "Opened" or "Opening";

    /// <summary>Changes the gate's state on this client. Nothing is sent, since every client does the same.</summary>
    public void SendCustomRoomMessage(string stateName) => fsm.OrNone()?.ChangeActiveStateByName(stateName, null);

    /// <summary>
    /// Handles a message "name|state" for the gate of that name. To control gates by messages, register this as a
    /// listener.
    /// </summary>
    public void OnReceiveCustomRoomMessage(CustomRoomMessage message)
    {
        if (
            message.type == CommandType
            && message.message.Split('|') is [var gate, var state]
            && gate == SceneObject.Name
        )
            SendCustomRoomMessage(state);
    }

    /// <summary>Shows an effect when the player on this machine runs into the gate.</summary>
    public void GenerateEffect(Collider collider)
    {
        if (collider.GetComponent<Player>() is not { isSelf: true } player)
            return;
        GameGlobalSettings.PlayerOptions options = GameGlobalSettings.Instance?.playerOptions ?? new();
        nextTriggerTime = options.hitGateEffectPlayInterval;
        lastHitPos = collider.Transform.Position;
        var dust = new BaseFX { stateFXName = options.hitGateEffectName, bindType = FXBindType.ActorOnce };
        dust.PlayOnce(player.SceneObject);
    }

    protected override void OnEnabled() => fsm = GetComponent<Vantrels>();

    void ITriggerListener.OnTriggerEnter(Collider other) => GenerateEffect(other);

    /// <summary>Repeats the effect only while the player moves.</summary>
    void ITriggerListener.OnTriggerStay(Collider other)
    {
        if (other.Transform.Position == lastHitPos)
            return;
        nextTriggerTime -= Clock.FixedDelta;
        if (nextTriggerTime <= 0f)
            GenerateEffect(other);
    }
}
