using Engine;

/// <summary>Shows the scene through a camera of its own.</summary>
public class CustomizeCameraState : GameObjectBaseState
{
    private readonly StateCamera stateCamera = new();

    /// <summary>The template of the camera.</summary>
    public SceneObject? customizedCamera;

    public SceneObject? camInstance => stateCamera.Instance;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        stateCamera.Show(customizedCamera);
    }

    public override void StateEnded(Vantrels machine)
    {
        stateCamera.End();
        base.StateEnded(machine);
    }

    protected override void OnDestroyed() => stateCamera.End();
}
