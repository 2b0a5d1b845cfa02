using Engine;

// Conversions between the world and the screen.
public partial class GameMainCamera
{
    /// <summary>The rotation from the camera's forward direction to another one, both on the ground plane.</summary>
    public Quaternion GetFromToRotation(Vector3 to) =>
        camera is { } shown ? Quaternion.FromTo(shown.Transform.Forward.ClearY(), to.ClearY()) : Quaternion.Identity;

    public Vector3 GetScr4eenPos(Vector3 pos) => camera?.WorldToScreen(pos) ?? Vector3.Zero;

    /// <summary>The world position of the screen's centre, at the camera itself.</summary>
    public Vector3 GetSccreenCenter() =>
        camera is { } shown
            ? shown.ScreenToWorld(new(shown.World.Screen.Width * 0.5f, shown.World.Screen.Height * 0.5f, 0f))
            : Vector3.Zero;
}
