/*
 * Writes a scene's values to the camera it is given, each group only if its flag is set, so the
 * rest keeps what the camera had.
 */
using Engine;

/// <summary>A scene's overrides for its camera.</summary>
public class CameraSettings : Component
{
    public bool overrideFov;
    public float newFov = 45f;
    public bool overrideClipping;
    public float newNear = 0.3f;
    public float newFar = 10000f;
    public bool overrideStateNormal;
    public CameraPositioner.StateData newStateNormal = new();
    public bool overrideStateBattle;
    public CameraPositioner.StateData newStateBattle = new();

    public void Apply(Camera? cam)
    {
        if (!cam.IsAlive())
            return;
        if (overrideFov)
            cam.FieldOfView = newFov;
        if (overrideClipping)
            (cam.NearPlane, cam.FarPlane) = (newNear, newFar);
        if (cam.GetComponent<CameraPositioner>() is not { } positioner)
            return;
        // Copies the values, so the positioner shares no data with the scene. The angle doesn't
        // change here: the positioner reads this data when it next applies a state.
        if (overrideStateNormal)
            positioner.stateNormal.CopyFrom(newStateNormal);
        if (overrideStateBattle)
            positioner.stateBattle.CopyFrom(newStateBattle);
    }
}
