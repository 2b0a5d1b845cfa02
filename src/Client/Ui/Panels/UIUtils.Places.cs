using Engine;

// Converting positions between cameras.
public static partial class UIUtils
{
    private static readonly Dictionary<int, Camera?> cachedCameras = [];

    static UIUtils() => World.Changed += cachedCameras.Clear;

    public static bool IsUILayer(int layer) => layer == GameLayer.ID.UI;

    /// <summary>The camera that shows an object's layer.</summary>
    public static Camera? GetCamera(SceneObject obj)
    {
        if (!cachedCameras.GetValueOrDefault(obj.Layer).IsAlive())
            cachedCameras[obj.Layer] = obj.World.Ui.FindCamera(obj.Layer);
        return cachedCameras[obj.Layer];
    }

    public static void ClearCaches() => cachedCameras.Clear();

    /// <summary>The position on the plane over a widget; for an effect among widgets, the widget's own one.</summary>
    public static bool TryGetFXPos(SceneObject fxObj, Plane fxPlane, SceneObject uiObj, out Vector3 pos)
    {
        pos = uiObj.Transform.Position;
        if (IsUILayer(fxObj.Layer) && IsUILayer(uiObj.Layer))
            return true;
        Camera? fxCamera = GetCamera(fxObj);
        Vector3? onScreen = GetCamera(uiObj)?.WorldToScreen(pos);
        pos = Vector3.Zero;
        if (fxCamera == null || onScreen is not { } pixel)
            return false;
        Ray ray = fxCamera.ScreenRay((Vector2)pixel);
        if (!fxPlane.Raycast(ray, out float distance))
            return false;
        pos = ray.PointAt(distance);
        return true;
    }

    /// <summary>The position that the reference's camera shows at the target's place on the screen.</summary>
    public static Vector3 CalcPosAtSameCameraSpace(Transform target, Transform reference) =>
        CalcPosAtSameCameraSpace(target, target.Position, reference);

    /// <summary>The position that the reference's camera shows at the point's place on the screen.</summary>
    internal static Vector3 CalcPosAtSameCameraSpace(Transform target, Vector3 point, Transform reference)
    {
        if (target.SceneObject.Layer == reference.SceneObject.Layer)
            return point;
        Camera? from = GetCamera(target.SceneObject);
        Camera? to = GetCamera(reference.SceneObject);
        return from == null || to == null || from == to ? point : to.ScreenToWorld(from.WorldToScreen(point));
    }
}
