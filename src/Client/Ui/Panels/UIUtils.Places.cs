using Engine;

// Where something shows for another camera than its own.
public static partial class UIUtils
{
    private static readonly Dictionary<int, Camera?> cachedCameras = [];

    public static bool IsUILayer(int layer) => layer == GameLayer.ID.UI;

    /// <summary>The camera that shows an object's layer.</summary>
    public static Camera? GetCamera(SceneObject obj)
    {
        if (!cachedCameras.GetValueOrDefault(obj.Layer).IsAlive())
            cachedCameras[obj.Layer] = obj.World.Ui.FindCamera(obj.Layer);
        return cachedCameras[obj.Layer];
    }

    public static void ClearCaches() => cachedCameras.Clear();

    /// <summary>Where on the plane an effect shows over a widget; among widgets, the widget's own place.</summary>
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

    /// <summary>Where the camera of another object has to see something, so that it shows where the target does.</summary>
    public static Vector3 CalcPosAtSameCameraSpace(Transform target, Transform reference) =>
        CalcPosAtSameCameraSpace(target, target.Position, reference);

    /// <summary>Where a point of the target shows, in the space of the same camera.</summary>
    internal static Vector3 CalcPosAtSameCameraSpace(Transform target, Vector3 point, Transform reference)
    {
        if (target.SceneObject.Layer == reference.SceneObject.Layer)
            return point;
        Camera? from = GetCamera(target.SceneObject);
        Camera? to = GetCamera(reference.SceneObject);
        return from == null || to == null || from == to ? point : to.ScreenToWorld(from.WorldToScreen(point));
    }
}
