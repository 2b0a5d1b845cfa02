using Engine;

/// <summary>Rotates its object around the vertical axis to face the camera.</summary>
public class Billboard : Component, IDrawListener
{
    public void OnBeforeDraw(Camera camera)
    {
        if (GameMainCamera.Instance.camera is { SceneObject.ActiveInHierarchy: true } battle)
            camera = battle;
        Vector3 way = (camera.Transform.Position - Transform.Position).ClearY();
        if (way != Vector3.Zero)
            Transform.Rotation = Quaternion.LookRotation(way);
    }
}
