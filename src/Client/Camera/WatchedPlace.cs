using Engine;

/// <summary>
/// Tells shaders where the one is whom the camera follows, and how much room he wants. Leaves before him open, grass around
/// him bends.
/// </summary>
public static class WatchedPlace
{
    private const string Name = "_Watched";

    /// <param name="room">In units; 0 clears nothing.</param>
    public static void Set(World world, Vector3 place, float room) =>
        world.RenderSettings.GlobalValues.SetVector(Name, new(place.x, place.y, place.z, room));

    public static void Clear(World world) => world.RenderSettings.GlobalValues.SetVector(Name, default);
}
