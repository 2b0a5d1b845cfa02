using Engine;

/// <summary>
/// A door whose machine has the states "Opened" and "Closed", and perhaps "Opening" and "Closing" on the way. Only a
/// <see cref="RoomGateBehavoir"/> at it gives the machine its turns.
/// </summary>
public class Gate : Component, ITriggerListener
{
    private const string CommandType = "GateCommand";

    private Vantrels? fsm;

    /// <summary>Seconds until somebody who goes on running into the gate sees it again.</summary>
    private float nextTriggerTime;
    private Vector3 lastHitPos;

    public void OnFixedUpdate() => fsm.OrNone()?.OnFixedUpdate();

    public void Open()
    {
        if (IsInCloseStates())
            SendCustomRoomMessage("Opened");
    }

    public void Close()
    {
        if (IsInOpenStates())
            SendCustomRoomMessage("Closed");
    }

    public bool IsInCloseStates() => fsm.OrNone()?.currentState?.name is "Closed" or "Closing";

    public bool IsInOpenStates() => fsm.OrNone()?.currentState?.name is "Opened" or "Opening";

    /// <summary>Changes the gate here. Every client does that for itself, so nothing is sent.</summary>
    public void SendCustomRoomMessage(string stateName) => fsm.OrNone()?.ChangeActiveStateByName(stateName, null);

    /// <summary>Takes "name|state" for the gate of that name. Who wants to command gates by messages has to register it.</summary>
    public void OnReceiveCustomRoomMessage(CustomRoomMessage message)
    {
        if (
            message.type == CommandType
            && message.message.Split('|') is [var gate, var state]
            && gate == SceneObject.Name
        )
            SendCustomRoomMessage(state);
    }

    /// <summary>Shows that the player on this machine ran into the gate.</summary>
    public void GenerateEffect(Collider collider)
    {
        if (collider.GetComponent<Player>() is not { isSelf: true } player)
            return;
        GameGlobalSettings.PlayerOptions options = GameGlobalSettings.Instance?.playerOptions ?? new();
        nextTriggerTime = options.hitGateEffectPlayInterval;
        FXInfo effect = FXManager.Instance.ClaimFXInfo();
        effect.name = options.hitGateEffectName;
        FXManager.Instance.Play(
            effect,
            shown =>
            {
                shown.Transform.Position = player.Transform.Position;
                lastHitPos = collider.Transform.Position;
            }
        );
    }

    protected override void OnEnabled() => fsm = GetComponent<Vantrels>();

    void ITriggerListener.OnTriggerEnter(Collider other) => GenerateEffect(other);

    /// <summary>Whoever stands still sees nothing more.</summary>
    void ITriggerListener.OnTriggerStay(Collider other)
    {
        if (other.Transform.Position == lastHitPos)
            return;
        nextTriggerTime -= Clock.FixedDelta;
        if (nextTriggerTime <= 0f)
            GenerateEffect(other);
    }
}
