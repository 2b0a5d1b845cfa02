using Engine;

// The allowed angles in each state. The camera never rotates by itself: its angle is set in the scene.
public partial class CameraPositioner
{
    private readonly RangeData range = new();
    private State curState;

    /// <summary>The state to return to after the custom one.</summary>
    private State pendingState;
    private StateData? stateCustom;

    public void SwitchState(State newState)
    {
        if (stateCustom != null)
        {
            pendingState = newState;
        }
        else if (newState != curState)
        {
            curState = newState;
            Apply(DataOf(curState), smooth: true);
        }
    }

    public void StartCustomState(StateData? data)
    {
        if (data == null)
            return;
        if (stateCustom == null)
            pendingState = curState;
        stateCustom = data;
        Apply(data, smooth: true);
    }

    public void StopCustomState()
    {
        if (stateCustom == null)
            return;
        stateCustom = null;
        curState = pendingState;
        Apply(DataOf(curState), smooth: true);
    }

    /// <summary>Applies the current state's angle again, except during a custom state.</summary>
    public void RestoreState(bool smooth)
    {
        if (stateCustom == null)
            Apply(DataOf(curState), smooth);
    }

    // The game calls these at many moments, but this camera never rotates by itself.

    public void DoManRot(Vector2 delta) { }

    public void DoRunRot(float delta) { }

    public bool DoRunRotOppo(Transform target, Transform lookTarget, bool isDodging) => false;

    public void StartWinRot() { }

    public void StopWinRot() { }

    public void Restore() { }

    private StateData DataOf(State state) => state == State.Battle ? stateBattle : stateNormal;

    private void Apply(StateData data, bool smooth)
    {
        if (smooth && data.smoothTime > 0f)
            return;
        range.CopyFrom(data.range);
        float pitch = MathF.Max(range.rotXMin, MathF.Min(range.rotXInit, range.rotXMax));
        if (pitch == curRot.x)
            return;
        curRot = curRot with { x = pitch };
        dirty = true;
    }
}
