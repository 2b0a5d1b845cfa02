/*
 * Looks up the viewer's camera once, at the start, and turns toward it in each frame. If none was
 * found then, or it is no longer alive, the rotation stays as it is.
 */
using Engine;

/// <summary>Rotates its object to face the scene's camera, around all axes.</summary>
public class CameraFacingBillboard : Component
{
    private Camera? cameraToLookAt;

    protected override void OnStart()
    {
        cameraToLookAt = ViewerCamera.Find(World);
        if (cameraToLookAt != null)
            Log.Info($"{SceneObject.Name} attach camera success!");
        else
            Log.Warning($"{SceneObject.Name} not attach camera!");
    }

    protected override void OnFrame()
    {
        if (cameraToLookAt.IsAlive())
            Transform.Rotation = Quaternion.LookRotation(cameraToLookAt.Transform.Position - Transform.Position);
    }
}
