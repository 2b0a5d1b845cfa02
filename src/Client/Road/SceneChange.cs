using Engine;

/// <summary>Replaces one scene with another, after the caller, such as a button of the old one, is done.</summary>
public static class SceneChange
{
    public static void Restart(this Scene scene) => scene.ReplaceWith(scene.Name);

    public static void ReplaceWith(this Scene scene, string next)
    {
        World world = World.Current;
        world.Posted.Post(() =>
        {
            world.Unload(scene);
            world.LoadScene(next);
        });
    }
}
