using Engine;

/// <summary>Puts one scene in the place of another, once whatever asks for it, such as a button of the scene, is done.</summary>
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
