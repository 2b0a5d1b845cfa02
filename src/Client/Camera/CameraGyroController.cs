using Engine;

/// <summary>Turns the camera a little with the device.</summary>
public class CameraGyroController : Component { }
