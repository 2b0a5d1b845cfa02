using Engine;

/// <summary>Turns upright things towards whoever looks.</summary>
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
