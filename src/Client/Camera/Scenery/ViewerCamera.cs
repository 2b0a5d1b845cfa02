using Engine;

/// <summary>Finds the player's camera: the battle camera, or else one with the tag "MainCamera".</summary>
internal static class ViewerCamera
{
    private const string Tag = "MainCamera";

    public static bool Is(Camera camera) =>
        camera.IsRunning
        && (
            GameMainCamera.Instance.camera is { IsRunning: true } battle
                ? camera == battle
                : camera.SceneObject.Tag == Tag
        );

    /// <summary>Slow: searches all cameras of the world.</summary>
    public static Camera? Find(World world) => Array.Find(world.FindAll<Camera>(), Is);
}
