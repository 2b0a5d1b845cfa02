using Engine;

/// <summary>Turns a panel that stands in the scene to whoever looks at it.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class BillboardUI : Component
{
    private Transform? camTr;

    /// <summary>Looks for the camera, once there is one.</summary>
    public bool GuranteeCamera()
    {
        if (!camTr.IsAlive())
            camTr = World.Ui.FindUiCamera(SceneObject.Layer)?.Transform;
        return camTr != null;
    }

    protected override void OnLateFrame()
    {
        if (!GuranteeCamera())
            return;
        Vector3 way = (Transform.Position - camTr!.Position).Normalized;
        Transform.LocalRotation = Quaternion.LookRotation(way, Vector3.Cross(way, Vector3.Right));
    }
}
