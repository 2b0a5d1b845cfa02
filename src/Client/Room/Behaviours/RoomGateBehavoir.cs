using Engine;

/// <summary>
/// Opens or closes the gate on its object or below it. The gate is updated only by this behaviour, even before it
/// begins and after it ends, so each gate needs one.
/// </summary>
public class RoomGateBehavoir : RoomBehaviorRepeatable
{
    public enum GateAction
    {
        Open,
        Close,
    }

    private Gate? gate;

    public GateAction gateAction;

    /// <summary>Does the opposite at the end.</summary>
    public bool revertOnFinish;

    public override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        gate.OrNone()?.OnFixedUpdate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        gate = SceneObject.GetComponentInChildren<Gate>();
    }

    protected override void OnActivatedInternal()
    {
        if (gate == null)
            LogMissing("gate");
        Move(gateAction);
    }

    protected override void OnFinishedInternal()
    {
        if (revertOnFinish)
            Move(gateAction == GateAction.Close ? GateAction.Open : GateAction.Close);
    }

    private void Move(GateAction action)
    {
        if (action == GateAction.Close)
            gate.OrNone()?.Close();
        else
            gate.OrNone()?.Open();
    }
}
