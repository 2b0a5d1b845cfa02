using Engine;

/// <summary>Panels, their effects and their places on the screen.</summary>
public static class UIUtils
{
    private static readonly Dictionary<int, Camera?> cachedCameras = [];

    /// <summary>The names of an object and those above it, at most so many.</summary>
    public static string GetFullPath(SceneObject go, int limitedLayers = int.MaxValue)
    {
        string path = go.Name;
        for (Transform? above = go.Transform.Parent; above != null && limitedLayers > 1; above = above.Parent)
        {
            path = $"{above.SceneObject.Name}/{path}";
            limitedLayers--;
        }
        return path;
    }

    public static CharacterHeadInfo? GetLoadedCharacterHeadInfo(SceneObject go)
    {
        var info = go.GetComponent<CharacterHeadInfo>();
        info?.Load();
        return info;
    }

    /// <summary>Shows an effect over a widget.</summary>
    /// <param name="depth">How far from the camera.</param>
    public static void PlayUIFX(
        string fxName,
        int depth,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) => PlayUIFX(fxName, new Plane(Vector3.Back, new Vector3(0f, 0f, depth)), uiObj, follow, cb);

    public static void PlayUIFX(
        string fxName,
        Plane fxPlane,
        SceneObject? uiObj,
        bool follow,
        Action<SceneObject?>? cb = null
    ) { }

    public static void StopUIFX(SceneObject? fxInstance) => FXManager.Instance.Stop(fxInstance);

    /// <summary>Where on the plane an effect shows over a widget; among widgets, the widget's own place.</summary>
    public static bool TryGetFXPos(SceneObject fxObj, Plane fxPlane, SceneObject uiObj, out Vector3 pos)
    {
        pos = uiObj.Transform.Position;
        if (fxObj.Layer == GameLayer.ID.UI && uiObj.Layer == GameLayer.ID.UI)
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

    /// <summary>The camera that shows an object's layer.</summary>
    public static Camera? GetCamera(SceneObject obj)
    {
        if (!cachedCameras.GetValueOrDefault(obj.Layer).IsAlive())
            cachedCameras[obj.Layer] = obj.World.Ui.FindCamera(obj.Layer);
        return cachedCameras[obj.Layer];
    }

    public static void ClearCaches() => cachedCameras.Clear();

    /// <summary>Lays out the list that a widget belongs to.</summary>
    /// <param name="onReposition">Called after each laying out from now on, in place of whatever was before.</param>
    /// <returns>False for an object that isn't laid out.</returns>
    public static bool Reposition(SceneObject uiObj, Action? onReposition = null, bool immediately = false)
    {
        if ((uiObj.GetComponent<Table>() ?? (ChildLayout?)uiObj.GetComponent<Grid>()) is not { } layout)
            return false;
        layout.Finished = onReposition;
        if (immediately)
            layout.Reposition();
        else
            layout.RepositionLater();
        return true;
    }

    public static SceneObject? FindRootUI(string root, bool ignoreInactive = false, bool logErrorOnMiss = true) => null;

    public static SceneObject? FindUIObject(
        string root,
        string path,
        bool ignoreInactive = false,
        bool logErrorOnMiss = true
    ) => null;
}
