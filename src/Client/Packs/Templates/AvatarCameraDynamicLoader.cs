using Engine;

/// <summary>Loads the camera that shows a character in a panel, and sets its depth among the cameras.</summary>
public class AvatarCameraDynamicLoader : GameObjectDynamicLoader
{
    public int cameraDepth = 7;

    public override void Load()
    {
        base.Load();
        SceneObject.GetComponentInChildren<Camera>()?.Depth = cameraDepth;
    }
}
