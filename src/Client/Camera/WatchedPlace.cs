using Engine;

/// <summary>
/// Passes the position of the camera's target to shaders, and the radius to clear around it: leaves in front of it
/// fade, grass around it bends.
/// </summary>
public static class WatchedPlace
{
    private const string Name = "_Watched";

    /// <param name="room">In units; 0 clears nothing.</param>
    public static void Set(World world, Vector3 place, float room) =>
        world.RenderSettings.GlobalValues.SetVector(Name, new(place.x, place.y, place.z, room));

    public static void Clear(World world) => world.RenderSettings.GlobalValues.SetVector(Name, default);
}
