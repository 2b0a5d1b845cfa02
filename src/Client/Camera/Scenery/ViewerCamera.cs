using Engine;

/// <summary>The camera that the player looks through: the battle's, else one with the tag "MainCamera".</summary>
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

    /// <summary>Looks through the whole scene.</summary>
    public static Camera? Find(World world) => Array.Find(world.FindAll<Camera>(), Is);
}
