using Engine;

/// <summary>Brings the camera that shows a figure in a panel, and puts it in its place among the cameras.</summary>
public class AvatarCameraDynamicLoader : GameObjectDynamicLoader
{
    public int cameraDepth = 7;

    public override void Load()
    {
        base.Load();
        SceneObject.GetComponentInChildren<Camera>()?.Depth = cameraDepth;
    }
}
