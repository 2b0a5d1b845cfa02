using Engine;

public partial class AnimationBasedState
{
    private readonly StateCamera stateCamera = new();

    /// <summary>The template of a camera that shows the scene during the state.</summary>
    public SceneObject? customizedCamera;

    public SceneObject? camInstance => stateCamera.Instance;

    public void PlayCustomizedCamera() => stateCamera.Show(customizedCamera);

    public void StopCustomizedCamera() => stateCamera.End();
}
