using Engine;

/// <summary>Rotates a panel in the scene to face the UI camera.</summary>
[FrameOrder(FrameOrder.CameraFollowers)]
public class BillboardUI : Component
{
    private Transform? camTr;

    /// <summary>Finds the UI camera if necessary; false if there is none yet.</summary>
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
