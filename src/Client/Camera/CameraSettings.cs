using Engine;

/// <summary>What one scene wants of its camera.</summary>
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

    public void Apply(Camera? cam) { }
}
