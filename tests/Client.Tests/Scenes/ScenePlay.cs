using Engine;
using KvPackSystem;

/// <summary>Opens scenes of the packs and plays them with keys and the mouse.</summary>
internal static class ScenePlay
{
    private const int FramesPerSecond = 60;
    private const float Frame = 1f / FramesPerSecond;

    public static Scene Open(this World world, string scene)
    {
        DataTable.ClearAll();
        world.Device.Language = "en"; // Many tests compare texts.
        ClientStart.Prepare(world, scene);
        Demos.AddTo(world);
        ClientStart.OpenPacks(world);
        return world.LoadScene(scene);
    }

    /// <summary>Leaves the scene that was opened last, and comes back to it.</summary>
    /// <param name="script">What happens meanwhile.</param>
    public static void ComeAgain(this World world, string script = "")
    {
        Scene scene = world.Scenes[^1];
        world.Unload(scene);
        world.Step();
        LuaManager.Instance!.DoString(script, "test.lua");
        world.LoadScene(scene.Name);
        world.Step();
    }

    public static void Run(this World world, float seconds)
    {
        for (int frame = 0; frame < seconds * FramesPerSecond; frame++)
            world.Step();
    }

    public static void Tap(this World world, Key key, float frame = Frame)
    {
        world.Input.Press(key);
        world.Step(frame);
        world.Input.Release(key);
        world.Step(frame);
    }

    /// <summary>Clicks where a camera shows a place of the scene.</summary>
    public static void Click(this World world, Camera camera, Vector3 place, float frame = Frame)
    {
        Vector3 pixel = camera.WorldToScreen(place);
        world.Click(new Vector2(pixel.x, pixel.y), frame);
    }

    public static void Click(this World world, Vector2 pixel, float frame = Frame)
    {
        world.Input.MoveMouse(pixel);
        world.Tap(Key.Mouse0, frame);
    }
}
