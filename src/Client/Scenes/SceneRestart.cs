using Engine;

public static class SceneRestart
{
    /// <summary>A fresh copy takes the scene's place, once whatever asks for it, such as a button of the scene, is done.</summary>
    public static void Restart(this Scene scene)
    {
        World world = World.Current;
        world.Posted.Post(() =>
        {
            world.Unload(scene);
            world.LoadScene(scene.Name);
        });
    }
}
