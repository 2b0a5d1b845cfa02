using Engine;

// What is where on the screen.
public partial class GameMainCamera
{
    /// <summary>From the camera's view to a direction, both along the ground.</summary>
    public Quaternion GetFromToRotation(Vector3 to) =>
        camera is { } shown ? Quaternion.FromTo(shown.Transform.Forward.ClearY(), to.ClearY()) : Quaternion.Identity;

    public Vector3 GetScr4eenPos(Vector3 pos) => camera?.WorldToScreen(pos) ?? Vector3.Zero;

    /// <summary>The middle of the picture, as a place in the world at the camera itself.</summary>
    public Vector3 GetSccreenCenter() =>
        camera is { } shown
            ? shown.ScreenToWorld(new(shown.World.Screen.Width * 0.5f, shown.World.Screen.Height * 0.5f, 0f))
            : Vector3.Zero;
}
